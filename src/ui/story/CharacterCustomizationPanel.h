#pragma once

#include "platform/scene/Sequence.h"
#include "ui/framework/panels/PopupPanel.h"

#include <vector>

class CenterPanelAnimation;
class CharacterCustomizationPanelData;
class Image;
class InputBlockerPanel;
class PortraitPanel;
class TemplateCustomizationOption;
class Text;

// Lets the player choose how the president looks, before the first turn.
//
// A choice counts at once: it is a variable of the story. A conversation or a decision may follow; until that
// has ended, the panel opens again with the next start.
class CharacterCustomizationPanel : public PopupPanel, public INonHideablePanel {
public:
    static void Describe(Description<CharacterCustomizationPanel>& description);

    void Setup(const Ref<CharacterCustomizationPanelData>& characterCustomizationPanelData);
    // An owner with its method, or an owner with a function.
    template <typename... Listener>
    void RegisterToOnCharacterCustomizationFinished(Listener... listener) {
        onCharacterCustomizationFinished.Add(listener...);
    }

    // It ends with its own button only.
    void OnCloseButtonClick() override {}

    // As the character looks now.
    void DrawPortrait() const;

    // Wired to the buttons.
    void OnRandomize();
    void OnFinish();

protected:
    void Move(bool isIn) override;

private:
    CenterPanelAnimation& Animation() const;
    void FillTexts() const;
    Sequence Finish();

    Ref<Text> panelTitle;
    Ref<Text> panelSubtitle;
    Ref<Text> characterName;
    Ref<Text> characterTitle;
    Ref<Text> characterInfoTitle_1;
    Ref<Text> characterInfoSubtitle_1;
    Ref<Text> characterInfoTitle_2;
    Ref<Text> characterInfoSubtitle_2;
    Ref<Image> characterInfoMiscImage;
    Ref<PortraitPanel> portraitPanel;
    Ref<TemplateCustomizationOption> templateCustomizationOption;
    Ref<SceneObject> customizationOptionHolder;
    Ref<InputBlockerPanel> inputBlockerPanel;

    Event<> onCharacterCustomizationFinished;
    std::vector<Ref<TemplateCustomizationOption>> instantiatedCustomizationOptions;
    Ref<CharacterCustomizationPanelData> currentCharacterCustomizationPanelData;
    bool isFinishing = false;
};
