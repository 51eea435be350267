#include "war/tiles/WarTileColors.h"

#include "core/GameManager.h"
#include "platform/graphics/MeshRenderer.h"
#include "platform/scene/Description.h"
#include "platform/tween/DecorationTime.h"
#include "war/WarManagers.h"
#include "war/battles/WarBattle.h"
#include "war/battles/WarBattleManager.h"
#include "war/operations/WarFlowManager.h"
#include "war/tiles/PlayerTileActions.h"
#include "war/tiles/WarTileManager.h"
#include "war/units/WarTokenManager.h"

#include <glm/common.hpp>
#include <glm/vec3.hpp>

#include <algorithm>
#include <cmath>
#include <numbers>

static const ComponentClass<WarTileColors> registration;

namespace {

constexpr const char* tileColourReference = "_Tile_Colour";
constexpr const char* outlineToggleReference = "_Outline_Toggle";
constexpr const char* outlineColourReference = "_Outline_Colour";
constexpr const char* outlineGradientToggleReference = "_Outline_Gradient_Toggle";
constexpr const char* outlineGradientPulseToggleReference = "_Outline_Gradient_Pulse_Toggle";
constexpr const char* gradientToggleReference = "_Gradient_Toggle";
constexpr const char* gradientIsTransparentReference = "_Gradient_Is_Transparent";
constexpr const char* gradientColourReference = "_Gradient_Colour";
constexpr const char* gradientPulseToggleReference = "_Gradient_Pulse_Toggle";
constexpr const char* highlightToggleReference = "_Highlight_Toggle";
constexpr const char* patternToggleReference = "_Pattern_Toggle";
constexpr const char* patternColourReference = "_Pattern_Colour";
constexpr const char* patternLinesReference = "_Pattern_Lines";

constexpr const char* washShader = "warWash";

float Pulse() {
    return static_cast<float>(0.7 + 0.3 * std::sin(DecorationTime::Seconds() * std::numbers::pi));
}

bool IsOutOfReach(const WarTile& tile) {
    const Ref<WarToken>& selected = Units().GetSelectedWarToken();
    return selected && selected->IsNavalUnit() && tile.IsClosedTo(WarAllegiance::Player);
}

bool IsBesideAntiAir(const WarTile& tile, WarAllegiance side) {
    return std::ranges::any_of(tile.GetAdjacentTiles(1), [&](const Ref<WarTile>& other) {
        return other->IsAntiAirTile() && other->IsHeldBy(side);
    });
}

bool IsProtected(const WarTile& tile) {
    return tile.IsAntiAirTile() || IsBesideAntiAir(tile, WarAllegiance::Enemy);
}

bool IsClosedToMarines(const WarTile& tile) {
    return tile.IsLand() && tile.IsNavalInvasionBlocked();
}

// The sheet multiplies, so that ink stays as dark below a wash: this is what the colour takes from the light
// of its paper.
glm::vec3 TakenBy(const Color& color) {
    const glm::vec3 paper(0.83f, 0.81f, 0.73f); // between land and water
    return glm::max(color.a * (1.0f - glm::vec3(color) / paper), 0.0f);
}

void SetWash(Material& tile, const Color& color, bool isHatched) {
    tile.SetShader(washShader);
    tile.order = 0;
    tile.SetColor("_Wash", Color(glm::vec4(TakenBy(color), isHatched ? 1.0f : 0.0f)));
}

} // namespace

// --- what the scene says

void WarTileColors::WarTileBackgroundColor::Describe(Description<WarTileBackgroundColor>& description) {
    using Self = WarTileBackgroundColor;
    description.Fields<&Self::tileColor, &Self::gradientToggle, &Self::gradientIsTransparent,
                       &Self::gradientColor, &Self::gradientPulseToggle>();
}

void WarTileColors::WarTileOutlineColor::Describe(Description<WarTileOutlineColor>& description) {
    using Self = WarTileOutlineColor;
    description.Fields<&Self::outlineColor, &Self::outlineToggle, &Self::outlineGradientToggle,
                       &Self::outlineGradientPulseToggle>();
}

void WarTileColors::WarTilePatternColor::Describe(Description<WarTilePatternColor>& description) {
    description.Fields<&WarTilePatternColor::patternToggle, &WarTilePatternColor::patternColor,
                       &WarTilePatternColor::patternLines>();
}

void WarTileColors::Describe(Description<WarTileColors>& description) {
    using Self = WarTileColors;
    description.Fields<
        &Self::defaultBackgroundColor, &Self::notInteractableBackgroundColor,
        &Self::deploymentBackgroundColor, &Self::refundableBackgroundColor, &Self::friendlyBackgroundColor,
        &Self::enemyBackgroundColor, &Self::emptySeaBackgroundColor, &Self::battleBackgroundColor,
        &Self::selectedBackgroundColor, &Self::defaultOutlineColor, &Self::selectedOutlineColor,
        &Self::highlightedOutlineColor, &Self::statEffectHighlightedOutlineColor, &Self::battleOutlineColor,
        &Self::bombOutlineColor, &Self::protectedOutlineColor, &Self::friendlyProtectedOutlineColor,
        &Self::defaultPatternColor, &Self::redPatternColor, &Self::battlePatternColor>();
}

// --- showing it

void WarTileColors::OnFrame() {
    if (GameManager::IsPaused() || !GameManager::IsInWarOperation())
        return;
    for (const Ref<WarTile>& tile : Map().GetEnabledTiles())
        if (const Ref<MeshRenderer> renderer = tile->Object().Get<MeshRenderer>();
            renderer && tile->IsThere())
            SetTileColor(*renderer, tile->GetCurrentToken(), *tile);
}

void WarTileColors::SetTileColor(MeshRenderer& renderer, const Ref<WarToken>& tokenOnTile,
                                 const WarTile& tile) const {
    const WarTileBackgroundColor& background = GetTileBackgroundColor(tokenOnTile, tile);
    const WarTileOutlineColor& outline = GetTileOutlineColor(tokenOnTile, tile);
    const WarTilePatternColor& pattern = GetTilePatternColor(tokenOnTile, tile);
    // The enemy's ground is hatched, also where nothing is to be told: it reads in grey.
    const bool isHatched =
        pattern.patternToggle && (&pattern != &defaultPatternColor || tile.IsHeldBy(WarAllegiance::Enemy));
    const bool isMarked = background.gradientToggle || outline.outlineToggle || tile.IsHoveringOverTile() ||
                          (isHatched && &pattern != &defaultPatternColor);
    Material& material = renderer.GetMaterial();
    renderer.SetEnabled(isMarked);
    if (!isMarked)
        return SetWash(material, background.tileColor, isHatched);

    const bool isPulsing = background.gradientPulseToggle || outline.outlineGradientPulseToggle;
    material.SetShader("warTile");
    material.order = 1;
    material.SetColor(tileColourReference, background.tileColor);
    material.SetNumber(outlineToggleReference, outline.outlineToggle);
    material.SetColor(outlineColourReference, outline.outlineColor);
    material.SetNumber(outlineGradientToggleReference, outline.outlineGradientToggle);
    material.SetNumber(outlineGradientPulseToggleReference, outline.outlineGradientPulseToggle);
    material.SetNumber(gradientToggleReference, background.gradientToggle);
    material.SetNumber(gradientIsTransparentReference, background.gradientIsTransparent);
    material.SetColor(gradientColourReference, background.gradientColor);
    material.SetNumber(gradientPulseToggleReference, background.gradientPulseToggle);
    material.SetNumber(patternToggleReference, isHatched);
    material.SetColor(patternColourReference, pattern.patternColor);
    material.SetNumber(patternLinesReference, pattern.patternLines);
    material.SetNumber(highlightToggleReference, tile.IsHoveringOverTile());
    material.SetNumber("_Pulse", isPulsing ? Pulse() : 1.0f);
}

// --- what the map's sheet shows

bool WarTileColors::IsWash(const Material& tile) {
    return tile.Shader() == washShader;
}

void WarTileColors::SetHatching(Material& sheet) const {
    sheet.SetColor(patternColourReference,
                   Color(glm::vec4(2.0f * TakenBy(defaultPatternColor.patternColor), 1.0f)));
    sheet.SetNumber(patternLinesReference, defaultPatternColor.patternLines);
}

// --- what a tile looks like: the first rule that holds decides

const WarTileColors::WarTileBackgroundColor&
WarTileColors::GetTileBackgroundColor(const Ref<WarToken>& token, const WarTile& tile) const {
    if (tile.IsLocked())
        return notInteractableBackgroundColor;
    if (token && token->IsEnemys() && tile.isShowingUnitStats)
        return enemyBackgroundColor;
    const auto aimed = [&](bool isTarget, const WarTileBackgroundColor& color) -> const auto& {
        return isTarget ? color : notInteractableBackgroundColor;
    };
    if (Units().IsInBombingMode())
        return aimed(PlayerTileActions::CanBomb(tile), enemyBackgroundColor);
    if (Units().IsInAirSupportMode())
        return aimed(token && token->IsAirSupportableByPlayer(), friendlyBackgroundColor);
    if (Units().IsInParatrooperMode())
        return aimed(tile.CanPlayerDeployParatrooper(), deploymentBackgroundColor);
    if (Units().IsInNavalInvasionMode())
        return aimed(tile.CanPlayerDeployMarine(), deploymentBackgroundColor);
    if (!War().IsDeploying())
        return BackgroundInPlay(token, tile);
    if (!token)
        return aimed(tile.IsSelectedDeploymentUnitDeployableToTile(), deploymentBackgroundColor);
    return aimed(token->IsRefundable(), refundableBackgroundColor);
}

const WarTileColors::WarTileBackgroundColor& WarTileColors::BackgroundInPlay(const Ref<WarToken>& token,
                                                                             const WarTile& tile) const {
    const Ref<WarToken>& selected = Units().GetSelectedWarToken();
    if (tile.IsHeldBy(WarAllegiance::EmptySea))
        return emptySeaBackgroundColor;
    if (IsOutOfReach(tile))
        return notInteractableBackgroundColor;
    if (selected && selected == token && !selected->IsMovementLocked())
        return selectedBackgroundColor;
    if (token && token->IsMainUnitInBattle())
        return battleBackgroundColor;
    if (selected && token && token->IsEnemys() && !token->IsNavalUnit() &&
        selected->GetCurrentWarTile()->IsNextTo(tile))
        return enemyBackgroundColor;
    return tile.IsHeldBy(WarAllegiance::Player) ? friendlyBackgroundColor : defaultBackgroundColor;
}

const WarTileColors::WarTileOutlineColor& WarTileColors::GetTileOutlineColor(const Ref<WarToken>& token,
                                                                             const WarTile& tile) const {
    const Ref<WarToken>& selected = Units().GetSelectedWarToken();
    const Ref<WarBattle>& hovered = Battles().GetHoveredBattle();
    if (tile.IsLocked())
        return defaultOutlineColor;
    if (tile.isHoveringOverTileStatEffect)
        return statEffectHighlightedOutlineColor;
    const WarTileOutlineColor* ofMode = OutlineOfMode(token, tile);
    const bool isClosed = ofMode == &protectedOutlineColor; // pointing at it opens nothing
    if (!isClosed && ((tile.IsHoveringOverTile() && token && token->IsSelectable()) ||
                      (hovered && hovered->IsTileMainBelligerentTile(tile))))
        return highlightedOutlineColor;
    if (ofMode)
        return *ofMode;
    if (const WarTileOutlineColor* ofDeployment = OutlineOfDeployment(token, tile))
        return *ofDeployment;
    if (IsOutOfReach(tile))
        return protectedOutlineColor;
    if (selected && selected == token)
        return selectedOutlineColor;
    if (selected && selected->IsTileMovable(tile))
        return highlightedOutlineColor;
    return token && token->IsMainUnitInBattle() ? battleOutlineColor : defaultOutlineColor;
}

const WarTileColors::WarTileOutlineColor* WarTileColors::OutlineOfMode(const Ref<WarToken>& token,
                                                                       const WarTile& tile) const {
    const WarTokenManager& units = Units();
    if (units.IsInParatrooperMode() || units.IsInBombingMode()) {
        if (IsProtected(tile))
            return &protectedOutlineColor;
        if (IsBesideAntiAir(tile, WarAllegiance::Player))
            return &friendlyProtectedOutlineColor;
    }
    if (units.IsInParatrooperMode() && tile.CanPlayerDeployParatrooper())
        return &highlightedOutlineColor;
    if (units.IsInNavalInvasionMode()) {
        if (IsClosedToMarines(tile))
            return &protectedOutlineColor;
        if (tile.CanPlayerDeployMarine())
            return &highlightedOutlineColor;
    }
    if (PlayerTileActions::CanBomb(tile))
        return &bombOutlineColor;
    if (units.IsInAirSupportMode() && token && token->IsPlayers()) {
        if (IsBesideAntiAir(tile, WarAllegiance::Enemy))
            return &protectedOutlineColor;
        if (token->IsAirSupportableByPlayer())
            return &friendlyProtectedOutlineColor;
    }
    return nullptr;
}

const WarTileColors::WarTileOutlineColor* WarTileColors::OutlineOfDeployment(const Ref<WarToken>& token,
                                                                             const WarTile& tile) const {
    if (!War().IsDeploying() || !tile.IsSelectedDeploymentUnitDeployableToTile())
        return nullptr;
    if (token)
        return &protectedOutlineColor;
    return tile.IsHoveringOverTile() ? &highlightedOutlineColor : &defaultOutlineColor;
}

const WarTileColors::WarTilePatternColor& WarTileColors::GetTilePatternColor(const Ref<WarToken>& token,
                                                                             const WarTile& tile) const {
    const WarTokenManager& units = Units();
    const Ref<WarBattle>& hovered = Battles().GetHoveredBattle();
    if ((units.IsInParatrooperMode() || units.IsInBombingMode()) && IsProtected(tile))
        return redPatternColor;
    if (units.IsInNavalInvasionMode() && IsClosedToMarines(tile))
        return redPatternColor;
    if (units.IsInAirSupportMode() && token && token->IsPlayers() &&
        IsBesideAntiAir(tile, WarAllegiance::Enemy))
        return defaultPatternColor;
    if (IsOutOfReach(tile))
        return redPatternColor;
    return hovered && hovered->IsTileInBattle(tile) ? battlePatternColor : defaultPatternColor;
}
