#include "war/ui/WarTokenStatusEffectsPanel.h"

#include "core/startup/Managers.h"
#include "core/util/SContentCreator.h"
#include "platform/scene/Description.h"
#include "platform/scene/Texts.h"
#include "ui/framework/Panels.h"
#include "war/WarFlowManager.h"
#include "war/WarKindNames.h"
#include "war/WarToken.h"
#include "war/ui/TemplateTokenStatusEffect.h"

#include <algorithm>

static const ComponentClass<WarTokenStatusEffectsPanel> registration("WarTokenStatusEffectsPanel");
static const PanelClass<WarTokenStatusEffectsPanel> slot;

void WarTokenStatusEffectsPanel::WarTokenStatusEffect::Describe(
    Description<WarTokenStatusEffect>& description) {
    description.Inherits<WarMark>().Field("type", &WarTokenStatusEffect::type);
}

void WarTokenStatusEffectsPanel::Describe(Description<WarTokenStatusEffectsPanel>& description) {
    description.Field("warTokenStatusEffects", &WarTokenStatusEffectsPanel::warTokenStatusEffects)
        .Field("templateTokenStatusEffect", &WarTokenStatusEffectsPanel::templateTokenStatusEffect)
        .Field("container", &WarTokenStatusEffectsPanel::container);
}

Ref<TemplateTokenStatusEffect> WarTokenStatusEffectsPanel::FindRowOf(const Ref<WarToken>& unit) const {
    const auto row = std::ranges::find(instantiatedWarTokenStatusEffects, unit,
                                       [](const auto& each) { return each->GetWarToken(); });
    return row == instantiatedWarTokenStatusEffects.end() ? nullptr : *row;
}

void WarTokenStatusEffectsPanel::Add(const Ref<WarToken>& unit, WarTokenStatusEffectType effect) {
    const auto known = std::ranges::find(warTokenStatusEffects, effect, &WarTokenStatusEffect::type);
    if (known == warTokenStatusEffects.end())
        return;
    Ref<TemplateTokenStatusEffect> row = FindRowOf(unit);
    if (!row) {
        row = &SContentCreator::GetInstance(*templateTokenStatusEffect, *container,
                                            instantiatedWarTokenStatusEffects);
        row->Setup(unit);
    }
    WarMark mark = *known;
    if (effect == WarTokenStatusEffectType::AirSupported)
        ReplaceAll(mark.text, "{0}",
                   std::to_string(Managers::Instance()->WarFlowManager()->GetPlayerAirSupportValue()));
    row->Add(effect, mark);
}

void WarTokenStatusEffectsPanel::Remove(const Ref<WarToken>& unit, WarTokenStatusEffectType effect) {
    const Ref<TemplateTokenStatusEffect> row = FindRowOf(unit);
    if (!row)
        return;
    row->Remove(effect);
    if (!row->HasMarks())
        RemoveAllForToken(unit);
}

void WarTokenStatusEffectsPanel::RemoveAllForToken(const Ref<WarToken>& unit) {
    SContentCreator::RemoveOrDestroyInstance(FindRowOf(unit), *container, instantiatedWarTokenStatusEffects,
                                             true);
}

void WarTokenStatusEffectsPanel::RemoveAllInstances() {
    SContentCreator::RemoveAllInstances(*container, instantiatedWarTokenStatusEffects, true);
}
