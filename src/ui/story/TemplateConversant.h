#pragma once

#include "platform/scene/Component.h"
#include "platform/tween/AnimationSettings.h"
#include "platform/ui/PointerHandlers.h"

#include <limits>

class Canvas;
class CanvasGroup;
class CharacterData;
class Image;
class PortraitPanel;
class Text;

// The portrait of one character in a conversation, with name and office below.
//
// In a crowd only who speaks is named, and who is pointed at, who then lies over the neighbours.
class TemplateConversant : public Component, public HoverHandler, public SelectionHandler {
public:
    static void Describe(Description<TemplateConversant>& description);

    void Setup(const Ref<CharacterData>& characterData);
    void Show();
    void Hide();
    void ActivateConversant();
    void DeactivateConversant() { Show(); }
    void SetCrowded(bool value);
    void SetWidest(float width);
    float GetHideAnimationTime() const { return hideSettings.duration; }
    const Ref<CharacterData>& GetCharacterData() const { return currentCharacterData; }

    // Opens what the codex says of the character.
    void OnClick();
    void OnPointerEnter(const PointerEvent& event) override;
    void OnPointerExit(const PointerEvent& event) override;
    void OnSelect() override;
    void OnDeselect() override;

private:
    void ShowPortrait();
    void Resize(float newSize);
    float HeightOfNames(float cardWidth) const;
    void SetPointedAt(bool value);

    Ref<Image> conversantImage;
    Ref<PortraitPanel> portraitPanel; // instead, for the player's own characters
    Ref<SceneObject> portraitContainer;
    Ref<CanvasGroup> canvasGroup;
    Ref<Canvas> canvas;
    Ref<SceneObject> speakerMark; // around the one who speaks
    float defaultSize = 100.0f;   // of the picture, which is a square
    float activatedSize = 200.0f;
    Ref<SceneObject> names;
    Ref<Text> tooltipTitle;
    Ref<Text> tooltipSubtitle;
    AnimationSettings showSettings;
    AnimationSettings hideSettings;

    Ref<CharacterData> currentCharacterData;
    float size = 0.0f;
    float widest = std::numeric_limits<float>::infinity(); // what there is room for
    bool isCrowded = false;
    bool isPointedAt = false;
};
