#pragma once

#include "war/units/TrainingStock.h"

class TemplateHUDStat;

// The yard's table of what units are trained from: each kind is a statistic, without what is set aside.
class TrainingResources {
public:
    // Where the story has no statistic for a kind, nothing costs that.
    void Setup(const std::vector<std::string>& variables, const std::vector<Ref<TemplateHUDStat>>& stats);
    void Refresh(); // from the story
    void SetAsideFor(const std::vector<Ref<WarUnitTypeData>>& units);
    void Spend();

    const TrainingStock& Stock() const { return stock; }
    // With their icons; what is missing is marked.
    std::string CostsOf(const WarUnitTypeData& unitType) const;

private:
    struct Row {
        std::string icon;
        Ref<TemplateHUDStat> stat;
    };

    void ShowAvailable();

    TrainingStock stock;
    std::vector<Row> rows; // of the stock's kinds
};
