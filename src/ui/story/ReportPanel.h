#pragma once

#include "platform/graphics/Color.h"
#include "platform/scene/FieldSource.h"
#include "platform/ui/LayoutGroup.h"
#include "ui/framework/panels/CenterPanel.h"
#include "ui/framework/panels/PanelButtons.h"

#include <string>
#include <vector>

class Graphic;
class Image;
class ReportData;
class Text;

// A report from a place on the map. To open one is to have read it: it no longer waits, and lies in the
// journal.
class ReportPanel : public CenterPanel, public IPanelWithHyperlinks {
public:
    // How the letters of one kind of place look.
    struct ReportPanelVisuals {
        static void Describe(Description<ReportPanelVisuals>& description);

        AssetPath header;
        Placement headerAlignment = Placement::Left;
        Color background;
        AssetPath footer;
    };

    static void Describe(Description<ReportPanel>& description);

    // With the way to all others that wait now.
    void SetupDefault(const Ref<ReportData>& report);
    // Alone, as the journal opens it.
    void SetupWithoutCycling(const Ref<ReportData>& report);
    // Goes round in both directions, and the map's camera with it.
    void CycleReport(int direction);
    // To its end, then to the next that still waits, and out: nothing is filed unseen, and none is forgotten.
    void ReadOn();
    Ref<RectTransform> GetContainerRect() const override { return container; }

protected:
    void OnCreated() override;

private:
    void Setup(const Ref<ReportData>& report);
    void ShowSender(const std::string& tokenNameInDatabase);
    void SetupPanelVisuals(std::size_t kindOfPlace);
    void ShowPageCount();
    void OnPanelContentCycleForward() { CycleIfFree(1); }
    void OnPanelContentCycleBackward() { CycleIfFree(-1); }
    void CycleIfFree(int direction);

    Ref<RectTransform> container;
    Ref<Image> headerLogo;
    Ref<LayoutGroup> headerLayoutGroup;
    Ref<SceneObject> headerBalance; // as wide as the close button, where the header stands in the middle
    Ref<Graphic> background;
    Ref<Graphic> upperEdge; // of the text: it fades into the background
    Ref<Graphic> lowerEdge;
    Ref<Image> footerImage;
    // Of cities, countries and events.
    std::vector<ReportPanelVisuals> kastmoorPanelVisualsList;
    std::vector<ReportPanelVisuals> vexlaPanelVisualsList;
    Ref<SceneObject> archivedLogo;
    Ref<SceneObject> cycleButtonsContainer;
    Ref<Text> pageCount;
    Ref<Text> reportTitleText;
    Ref<Text> tokenNameText;
    Ref<Text> reportDescriptionText;
    Ref<Text> doneText;

    Ref<ReportData> currentReportData;
    std::vector<Ref<ReportData>> availableReports; // to cycle through
    PanelButtons buttons;
};
