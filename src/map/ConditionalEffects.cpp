#include "map/ConditionalEffects.h"

#include "narrative/ArticyDataManager.h"
#include "narrative/records/map/ConditionalTokenStatusEffectGroupData.h"
#include "narrative/scripting/ArticyLuaHelper.h"

void ConditionalEffects::Evaluate(const std::vector<std::string>& groupNames, const Set& set) {
    for (const std::string& name : groupNames) {
        const Ref<ConditionalTokenStatusEffectGroupData> group =
            ArticyDataManager::Find<ConditionalTokenStatusEffectGroupData>(name);
        if (!group)
            continue;
        for (const auto& pair : group->conditionalTokenStatusEffectGroupProperties.statusEffectConditions)
            if (!pair.condition.empty() && !pair.statusEffect.empty())
                set(pair.statusEffect, ArticyLuaHelper::IsTrue(pair.condition));
    }
}
