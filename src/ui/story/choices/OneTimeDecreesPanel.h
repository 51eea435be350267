#pragma once

#include "ui/story/choices/ChoicesPanel.h"

#include <string>

class CanvasGroup;
class DecreeData;
class DecreeDetailsPage;
class DecreeListPage;
class OneTimeDecreesPanelData;
class PageCounters;
class Text;

// A folder from which the president signs a few decrees, at one moment of the story. Each counts at once.
class OneTimeDecreesPanel : public ChoicesPanel {
public:
    static void Describe(Description<OneTimeDecreesPanel>& description);

    void Setup(const Ref<OneTimeDecreesPanelData>& oneTimeDecreesPanelData);
    void OnFinishButtonClick();

    // --- script functions

    void ShowOneTimeDecreesPanel(const std::string& nameInDatabase);
    // Without a panel, once the story goes on.
    static void EnactDecree(const std::string& nameInDatabase);

protected:
    void OnCreated() override;
    void Open() override;
    void OnChosen() override;

private:
    struct Folder : Choices {
        Ref<OneTimeDecreesPanelData> data;
        int enactedDecreeCount = 0;
    };

    Ref<Folder> CurrentFolder() const;
    void ShowDecreeList();
    void ShowDecreeDetails(Ref<DecreeData> decreeData);
    void ShowCount();
    void OnSignConfirmed(Ref<DecreeData> signedDecreeData);

    Ref<Text> title;
    Ref<Text> description;
    Ref<CanvasGroup> decreesListContainerCanvasGroup;
    Ref<DecreeListPage> decreeListPage;
    Ref<DecreeDetailsPage> decreeDetailsPage;
    Ref<PageCounters> pageCounters;
    Ref<SceneObject> finishButton;
};
