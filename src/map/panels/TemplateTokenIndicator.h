#pragma once

#include "map/panels/TokenIndicatorPanel.h"
#include "platform/graphics/Color.h"
#include "platform/graphics/Rectangle.h"
#include "platform/scene/Component.h"
#include "platform/scene/FieldSource.h"
#include "platform/scene/Sequence.h"
#include "platform/tween/AnimationSettings.h"

class CanvasGroup;
class Image;
class OpenMap;
class RectTransform;
class Text;

// The mark of one token: a badge over it, or an arrow at the edge of the screen that points to it and leads
// there.
class TemplateTokenIndicator : public Component {
public:
    using TokenIndicator = TokenIndicatorPanel::TokenIndicator;

    static void Describe(Description<TemplateTokenIndicator>& description);

    void Setup(const TokenIndicator& tokenIndicator);
    void Show();
    void Hide();
    const TokenIndicator& GetCurrentTokenIndicator() const { return currentTokenIndicator; }
    bool IsBadgeAt(glm::vec2 place) const;
    // Wired to the arrow.
    void OnOffScreenIndicatorClick();

    // Where the arrow stands, seen from the middle of the screen as the token is.
    static glm::vec2 FindEdgePlace(glm::vec2 tokenFromMiddle, glm::vec2 screenSize, glm::vec2 margins);
    // The arrow's place, or one further away from a token that it would lie on.
    static glm::vec2 ClearOf(glm::vec2 token, glm::vec2 arrow, float distance);

protected:
    void OnCreated() override;
    void OnSwitchedOn() override;
    void OnSwitchedOff() override;

private:
    void Place();
    glm::vec2 FindStart(glm::vec2 token, const Rectangle& free, float size) const;
    glm::vec2 FindArrowPlace(glm::vec2 token, const OpenMap& map) const;
    void PlaceArrow(glm::vec2 token, const OpenMap& map);
    glm::vec2 SeenPlaceOf(const Token& token) const;
    glm::vec2 ClearOfTokens(glm::vec2 arrow, float distance) const;
    glm::vec2 ClearOfArrows(glm::vec2 arrow, float size, float step) const;
    void SwitchTo(const Ref<RectTransform>& wanted);
    Sequence Exchange(Ref<RectTransform> from, Ref<RectTransform> to);
    RectTransform& Rect() const;

    float barHeight = 0.0f; // at the screen's top
    glm::vec2 corner{0.0f}; // the lower ones are taken: no arrow stands there
    float storyFragmentIndicatorSize = 100.0f;
    float reportIndicatorSize = 80.0f;
    float offScreenIndicatorSize = 60.0f;
    float offscreenStoryFragmentIndicatorSize = 1.2f; // times the size
    float offscreenReportIndicatorSize = 1.0f;
    float scaleMultiplier = 1.25f; // of all of them, on phones
    Color storyFragmentColor;
    Color reportColor;
    AssetPath storyFragmentIcon;
    AssetPath tokenUpdateIcon;
    AnimationSettings showSettings;
    AnimationSettings hideSettings;

    Ref<CanvasGroup> canvasGroup;
    Ref<RectTransform> onScreenRectTransform;
    Ref<RectTransform> offScreenRectTransform;
    Ref<RectTransform> buttonRect;
    Ref<RectTransform> uprightRect; // what doesn't turn with the arrow
    Ref<Image> onScreenImage;
    Ref<Image> offScreenButtonIconImage;
    Ref<Text> countText;
    Ref<Text> tooltipText;

    TokenIndicator currentTokenIndicator;
    bool isShowing = false;
    float xOffset = 0.0f; // beside the token, in world units
    float yOffset = 0.03f;
    Sequence switching;
};
