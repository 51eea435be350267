#pragma once

#include "ui/framework/panels/CenterPanel.h"
#include "ui/hud/navigation/IToggledPanel.h"

#include <vector>

class CarouselComponent;
class Chart;
class GraphPanelData;
class Text;

// How one of the nation's numbers has changed, and from where on that is dangerous.
class GraphPanel : public CenterPanel, public INonOverlappablePanel, public IRecordPanel {
public:
    static void Describe(Description<GraphPanel>& description);

    // Begins with the last few changes, whatever was chosen before.
    void Setup(const Ref<GraphPanelData>& graphPanelData);

    const RecordKind& KindOfRecords() const override;
    void ShowRecord(const Ref<NarrativeRecord>& record) override;
    Ref<NarrativeRecord> ShownRecord() const override;

protected:
    void OnFirstFrame() override;

private:
    void OnFilterCarouselChanged(int filterIndex);

    Ref<Text> title;
    Ref<Text> subtitle;
    Ref<Chart> chart;
    Ref<CarouselComponent> filterCarousel;
    Ref<GraphPanelData> currentGraphPanelData;
};
