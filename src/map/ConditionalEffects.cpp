#include "map/ConditionalEffects.h"

#include "narrative/ArticyDataManager.h"
#include "narrative/records/ConditionalTokenStatusEffectGroupData.h"
#include "narrative/records/FindRecord.h"
#include "narrative/scripting/ArticyLuaHelper.h"

void ConditionalEffects::Evaluate(const std::vector<std::string>& groupNames, const Set& set) {
    const auto groups = ArticyDataManager::ConditionalTokenStatusEffectGroupData();
    for (const std::string& name : groupNames) {
        const Ref<ConditionalTokenStatusEffectGroupData> group = FindRecord(groups, name);
        if (!group)
            continue;
        for (const auto& pair : group->conditionalTokenStatusEffectGroupProperties.statusEffectConditions)
            if (!pair.condition.empty() && !pair.statusEffect.empty())
                set(pair.statusEffect, ArticyLuaHelper::IsTrue(pair.condition));
    }
}
