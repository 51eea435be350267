#include "ui/hud/HUDSlots.h"

#include "narrative/ArticyDataManager.h"
#include "narrative/records/hud/HUDStatData.h"
#include "narrative/records/hud/HUDTextStatData.h"
#include "platform/scene/Description.h"
#include "ui/hud/TemplateHUDStat.h"
#include "ui/hud/TemplateHUDTextStat.h"
#include "util/SContentCreator.h"

static const ComponentClass<HUDSlots> registration;

void HUDSlots::Describe(Description<HUDSlots>& description) {
    description.Fields<&HUDSlots::templateHUDStat, &HUDSlots::templateHUDTextStat>();
}

void HUDSlots::Setup(const std::vector<std::string>& slotNames) {
    SContentCreator::RemoveAllInstances(Object(), statRows, true);
    SContentCreator::RemoveAllInstances(Object(), textStatRows, true);
    for (const std::string& slotName : slotNames)
        AddRow(slotName);
}

void HUDSlots::AddRow(const std::string& slotName) {
    if (const Ref<HUDStatData> stat = ArticyDataManager::Find<HUDStatData>(slotName)) {
        TemplateHUDStat& row = SContentCreator::GetInstance(*templateHUDStat, Object(), statRows);
        row.Setup(stat);
        return;
    }
    if (const Ref<HUDTextStatData> stat = ArticyDataManager::Find<HUDTextStatData>(slotName)) {
        TemplateHUDTextStat& row = SContentCreator::GetInstance(*templateHUDTextStat, Object(), textStatRows);
        row.Setup(stat);
    }
}

void HUDSlots::Refresh() {
    for (const Ref<TemplateHUDStat>& row : statRows)
        row->Setup();
    for (const Ref<TemplateHUDTextStat>& row : textStatRows)
        row->Setup();
}
