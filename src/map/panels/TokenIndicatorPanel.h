#pragma once

#include "platform/scene/Component.h"
#include "platform/scene/Sequence.h"
#include "platform/tween/AnimationSettings.h"

#include <string>
#include <vector>

class CanvasGroup;
class TemplateTokenIndicator;
class Token;

// Marks the tokens that have something for the player in this step; those off the screen by an arrow at its
// edge. The gamepad goes from one to the next.
class TokenIndicatorPanel : public Component {
public:
    enum class TokenIndicatorType { StoryFragment = 0, TokenUpdate = 1 };

    struct TokenIndicator {
        Ref<Token> token;
        TokenIndicatorType type = TokenIndicatorType::StoryFragment;
        int count = 0; // of what waits there
    };

    static void Describe(Description<TokenIndicatorPanel>& description);

    // Rebuilds them in the next frame.
    void Setup();
    void Show();
    void Hide();
    bool IsShowing() const { return isShowing; }

    void ShowTokenIndicator(const Ref<Token>& token);
    void HideTokenIndicator(const Ref<Token>& token);

    // Whose badge lies there, in pixels of the screen.
    Ref<Token> FindAt(glm::vec2 place) const;
    const std::vector<TokenIndicator>& GetTokenIndicators() const { return tokenIndicators; }
    int GetTokenIndicatorIndex() const { return tokenIndicatorIndex; }
    void SetTokenIndicatorIndex(int index) { tokenIndicatorIndex = index; }

protected:
    void OnSwitchedOn() override;
    void OnSwitchedOff() override;

private:
    void FollowSteps();
    Sequence Rebuild();
    void FindIndicators();
    void AddIndicator(const std::string& tokenName, TokenIndicatorType type);
    Ref<TemplateTokenIndicator> FindIndicatorOf(const Ref<Token>& token) const;

    Ref<CanvasGroup> canvasGroup;
    AnimationSettings showSettings;
    AnimationSettings hideSettings;
    Ref<SceneObject> contentHolder;
    Ref<TemplateTokenIndicator> templateTokenIndicator;
    std::vector<Ref<TemplateTokenIndicator>> instantiatedTokenIndicators;
    std::vector<TokenIndicator> tokenIndicators;
    int tokenIndicatorIndex = 0;
    bool isShowing = false;
    Sequence rebuilding;
};
