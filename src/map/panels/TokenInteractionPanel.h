#pragma once

#include "platform/scene/Component.h"
#include "platform/scene/Sequence.h"
#include "platform/tween/AnimationSettings.h"
#include "ui/framework/panels/PanelButtons.h"
#include "ui/framework/panels/PanelInterfaces.h"

#include <vector>

class CanvasGroup;
class Image;
class NotificationIcon;
class RectTransform;
class ScrollView;
class TemplateInteractionButton;
class Text;
class Token;
class TokenData;

// Opens beside the picked token: a row for every story fragment and report that waits there, and the way to
// the token's facts.
class TokenInteractionPanel : public Component,
                              public IUIPanel,
                              public ICountryMapPart,
                              public ICameraBlocker,
                              public IFocusablePanel {
public:
    static void Describe(Description<TokenInteractionPanel>& description);

    // Fills it anew and shows it.
    void Setup(const Ref<Token>& token);
    void Show() override;
    void Hide() override;
    bool IsShowing() const override { return isShowing; }

    // Wired to the button.
    void OpenTokenInformation();
    // To the next or the previous token in order.
    void CycleTokenInteraction(int direction);

protected:
    void OnCreated() override;
    void OnSwitchedOn() override;
    void OnSwitchedOff() override;

private:
    void FollowSteps();
    void OnCurrentStepEvaluated();
    void OnPanelContentCycleForward() { CycleIfFree(1); }
    void OnPanelContentCycleBackward() { CycleIfFree(-1); }
    void CycleIfFree(int direction);

    void FillHeader();
    void FillRows();
    void FitRows();
    Sequence ScrollToTop();
    Sequence Open();
    void Place();
    void ChooseSide();
    void KeepInView();
    RectTransform& Rect() const;

    Ref<RectTransform> choicesContainerRect;
    Ref<ScrollView> scrollRect;
    Ref<Text> titleText;
    Ref<Text> subtitleText;
    Ref<SceneObject> tokenInformationButton;
    Ref<Text> tokenInformationButtonText;
    Ref<NotificationIcon> tokenInfoButtonNotificationIcon;
    Ref<CanvasGroup> canvasGroup;
    AnimationSettings showSettings;
    AnimationSettings hideSettings;
    Ref<SceneObject> contentHolder;
    Ref<TemplateInteractionButton> templateInteractionButton;
    std::vector<Ref<TemplateInteractionButton>> instantiatedInteractionButtons;
    // The rows that are seen without scrolling, and how high they make the panel.
    float startingPanelHeight = 124.0f;
    float panelHeightInterval = 84.0f;
    int maxNumOfButtonsBeforeScroll = 2;

    Ref<Token> currentToken;
    Ref<TokenData> currentTokenData;
    std::vector<Ref<TokenData>> orderedTokenData;
    bool isShowing = false;
    Sequence opening;
    PanelButtons buttons;
};
