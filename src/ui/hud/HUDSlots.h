#pragma once

#include "platform/scene/Component.h"

#include <string>
#include <vector>

class TemplateHUDStat;
class TemplateHUDTextStat;

// A row for each statistic that the story shows: a number, or a word.
class HUDSlots : public Component {
public:
    static void Describe(Description<HUDSlots>& description);

    // By the names of the statistics. What is none gets no row.
    void Setup(const std::vector<std::string>& slotNames);
    void Refresh();
    bool IsEmpty() const { return statRows.empty() && textStatRows.empty(); }

private:
    void AddRow(const std::string& slotName);

    Ref<TemplateHUDStat> templateHUDStat;
    Ref<TemplateHUDTextStat> templateHUDTextStat;
    std::vector<Ref<TemplateHUDStat>> statRows;
    std::vector<Ref<TemplateHUDTextStat>> textStatRows;
};
