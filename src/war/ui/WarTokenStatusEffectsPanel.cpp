#include "war/ui/WarTokenStatusEffectsPanel.h"

#include "platform/assets/Assets.h"
#include "platform/graphics/Texture.h"
#include "platform/scene/Description.h"
#include "platform/scene/Texts.h"
#include "ui/framework/panels/Panels.h"
#include "util/SContentCreator.h"
#include "war/WarManagers.h"
#include "war/operations/WarFlowManager.h"
#include "war/ui/TemplateTokenStatusEffect.h"
#include "war/units/WarToken.h"

#include <algorithm>
#include <utility>

static const ComponentClass<WarTokenStatusEffectsPanel> registration;
static const PanelClass<WarTokenStatusEffectsPanel> slot;

static constexpr int mostPerFrame = 2; // a turn changes many units at once

void WarTokenStatusEffectsPanel::WarTokenStatusEffect::Describe(
    Description<WarTokenStatusEffect>& description) {
    description.Inherits<WarMark>().Fields<&WarTokenStatusEffect::type>();
}

void WarTokenStatusEffectsPanel::Describe(Description<WarTokenStatusEffectsPanel>& description) {
    description.Fields<&WarTokenStatusEffectsPanel::warTokenStatusEffects,
                       &WarTokenStatusEffectsPanel::templateTokenStatusEffect,
                       &WarTokenStatusEffectsPanel::container>();
}

void WarTokenStatusEffectsPanel::OnWarFragmentStart() {
    ReleaseIcons();
    for (const WarTokenStatusEffect& effect : warTokenStatusEffects)
        if (const Ref<Texture> icon = Assets::Load<Texture>(effect.icon))
            icons.push_back(icon);
}

void WarTokenStatusEffectsPanel::OnWarFragmentEnd() {
    RemoveAllInstances();
    ReleaseIcons();
}

void WarTokenStatusEffectsPanel::ReleaseIcons() {
    for (const Ref<Texture>& icon : std::exchange(icons, {}))
        Assets::Release(icon);
}

Ref<TemplateTokenStatusEffect> WarTokenStatusEffectsPanel::FindRowOf(const Ref<WarToken>& unit) const {
    const auto row = std::ranges::find(instantiatedWarTokenStatusEffects, unit,
                                       [](const auto& each) { return each->GetWarToken(); });
    return row == instantiatedWarTokenStatusEffects.end() ? nullptr : *row;
}

void WarTokenStatusEffectsPanel::Refresh(const Ref<WarToken>& unit) {
    if (std::ranges::count(changedUnits, unit) == 0)
        changedUnits.push_back(unit);
}

void WarTokenStatusEffectsPanel::OnLateFrame() {
    for (int i = 0; i < mostPerFrame && !changedUnits.empty(); ++i) {
        if (const Ref<WarToken> unit = changedUnits.front())
            ShowEffects(unit);
        changedUnits.pop_front();
    }
}

void WarTokenStatusEffectsPanel::ShowEffects(const Ref<WarToken>& unit) {
    const std::vector<WarMark> effects = EffectsOf(*unit);
    Ref<TemplateTokenStatusEffect> row = FindRowOf(unit);
    if (effects.empty()) {
        SContentCreator::RemoveOrDestroyInstance(row, *container, instantiatedWarTokenStatusEffects);
        return;
    }
    if (!row)
        row = &SContentCreator::GetInstance(*templateTokenStatusEffect, *container,
                                            instantiatedWarTokenStatusEffects);
    row->Setup(unit);
    row->Show(effects);
}

std::vector<WarMark> WarTokenStatusEffectsPanel::EffectsOf(const WarToken& unit) const {
    std::vector<WarMark> effects;
    for (const WarTokenStatusEffectType effect : unit.StatusEffects()) {
        const auto known = std::ranges::find(warTokenStatusEffects, effect, &WarTokenStatusEffect::type);
        if (known == warTokenStatusEffects.end())
            continue;
        effects.push_back(*known);
        if (effect == WarTokenStatusEffectType::AirSupported)
            ReplaceAll(effects.back().text, "{0}", std::to_string(War().GetPlayerAirSupportValue()));
    }
    return effects;
}

void WarTokenStatusEffectsPanel::Explain(const Ref<WarToken>& unit, WarTokenStatusEffectType effect) const {
    const auto& effects = unit->StatusEffects();
    if (const Ref<TemplateTokenStatusEffect> row = FindRowOf(unit))
        row->Explain(static_cast<std::size_t>(std::ranges::find(effects, effect) - effects.begin()));
}

void WarTokenStatusEffectsPanel::RemoveAllInstances() {
    SContentCreator::RemoveAllInstances(*container, instantiatedWarTokenStatusEffects, true);
    changedUnits.clear();
}
