#pragma once

#include "platform/scene/Component.h"
#include "platform/scene/Sequence.h"

#include <string>
#include <vector>

class Button;
class CodexEntryData;
class Image;
class PortraitPanel;
class ScrollView;
class Text;
class TokenData;

// One article of the codex, with the way back to those read before it.
class CodexEntryPage : public Component {
public:
    static void Describe(Description<CodexEntryPage>& description);

    void Setup(const Ref<CodexEntryData>& entry, bool addToNavigation);
    // None while the contents are in view.
    const Ref<CodexEntryData>& GetCodexEntryData() const { return currentCodexEntryData; }
    void Leave() { currentCodexEntryData = nullptr; }

    void OnBackClick() { GoBy(-1); }
    void OnForwardClick() { GoBy(1); }
    void OnGoToLocationClick();

    // The place that the article is about can be shown, but not while an operation of the war is fought.
    void SetGoToLocationButtonState();
    bool IsGoToLocationButtonOn() const;

private:
    void ShowWords(const CodexEntryData& entry);
    void ShowPicture(const CodexEntryData& entry);
    void Remember(const Ref<CodexEntryData>& entry);
    void GoBy(int steps);
    void SetNavigationButtonStates();
    Sequence ScrollToTop();

    Ref<Text> runningHead;
    Ref<Text> topic;
    Ref<Text> title;
    Ref<Text> description;
    Ref<SceneObject> codexEntryImageContainer;
    Ref<Image> codexImage;
    Ref<PortraitPanel> portraitPanel;
    Ref<SceneObject> goToLocationContainer;
    Ref<ScrollView> scrollRect;
    Ref<Button> backButton;
    Ref<Button> forwardButton;
    int maxNavigationCount = 10;

    Ref<CodexEntryData> currentCodexEntryData;
    std::vector<Ref<CodexEntryData>> navigation;
    int currentNavigationIndex = 0;
};
