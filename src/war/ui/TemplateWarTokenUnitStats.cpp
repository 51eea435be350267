#include "war/ui/TemplateWarTokenUnitStats.h"

#include "platform/scene/Description.h"
#include "platform/tween/Tween.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/Text.h"
#include "war/tiles/WarTile.h"
#include "war/ui/WarNumber.h"
#include "war/units/WarToken.h"
#include "war/units/WarUnitTypeData.h"

#include <utility>

static const ComponentClass<TemplateWarTokenUnitStats> registration;

void TemplateWarTokenUnitStats::Describe(Description<TemplateWarTokenUnitStats>& description) {
    using Self = TemplateWarTokenUnitStats;
    description.Fields<&Self::attackValue, &Self::defenceValue, &Self::organizationValue, &Self::supportValue,
                       &Self::canvasGroup, &Self::playerHighlight, &Self::enemyHighlight,
                       &Self::animationSettings>();
}

void TemplateWarTokenUnitStats::OnSwitchedOff() {
    MarkTile(nullptr);
}

// --- its numbers

void TemplateWarTokenUnitStats::Setup() {
    currentWarToken = nullptr;
    for (const Ref<Text>& value : {attackValue, defenceValue, organizationValue, supportValue})
        value->SetText("");
}

void TemplateWarTokenUnitStats::Setup(const WarUnitTypeData& unitType) {
    currentWarToken = nullptr;
    WarNumber::Show(*attackValue, unitType.attack, 0);
    WarNumber::Show(*defenceValue, unitType.defence, 0);
    WarNumber::Show(*organizationValue, unitType.organization, 0);
    supportValue->SetText(SupportOf(unitType));
}

void TemplateWarTokenUnitStats::Setup(const Ref<WarToken>& unit) {
    currentWarToken = unit;
    mustFill = true;
}

void TemplateWarTokenUnitStats::Fill() {
    const Ref<WarToken>& unit = currentWarToken;
    WarNumber::Show(*attackValue, unit->GetCurrentAttack(), UnitValues::ModifierOf(*unit, UnitValue::Attack));
    WarNumber::Show(*defenceValue, unit->GetCurrentDefence(),
                    UnitValues::ModifierOf(*unit, UnitValue::Defence));
    WarNumber::Show(*organizationValue, unit->GetRemainingOrganization(), 0);
    supportValue->SetText(SupportOf(*unit));
    playerHighlight->SetActive(unit->IsPlayers());
    enemyHighlight->SetActive(!unit->IsPlayers());
}

// Ships support on land and at sea.
std::string TemplateWarTokenUnitStats::SupportOf(const WarToken& unit) {
    const auto value = [&unit](UnitValue kind) {
        return WarNumber::Colored(UnitValues::Of(unit, kind), UnitValues::ModifierOf(unit, kind));
    };
    const std::string onLand = value(UnitValue::LandSupport);
    return unit.IsNavalUnit() ? onLand + "/" + value(UnitValue::NavalSupport) : onLand;
}

std::string TemplateWarTokenUnitStats::SupportOf(const WarUnitTypeData& unitType) {
    const std::string onLand = std::to_string(unitType.landSupport);
    return unitType.IsNavalUnit() ? onLand + "/" + std::to_string(unitType.navalSupport) : onLand;
}

// --- on the map

void TemplateWarTokenUnitStats::SetShowing(bool state) {
    MarkTile(state ? currentWarToken->GetCurrentWarTile() : nullptr);
    if (state && std::exchange(mustFill, false))
        Fill();
    if (state == std::exchange(isShowing, state))
        return;
    Tween::Fade(canvasGroup, state ? 1.0f : 0.0f, animationSettings);
}

void TemplateWarTokenUnitStats::MarkTile(const Ref<WarTile>& tile) {
    if (tile == markedTile)
        return;
    if (markedTile)
        markedTile->isShowingUnitStats = false;
    markedTile = tile;
    if (markedTile)
        markedTile->isShowingUnitStats = true;
}

std::optional<glm::vec3> TemplateWarTokenUnitStats::PlaceOnMap() const {
    return PlaceOf(currentWarToken);
}
