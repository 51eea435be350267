#include "war/ui/TemplateWarMark.h"

#include "core/GameManager.h"
#include "platform/scene/Description.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "ui/framework/panels/Panels.h"
#include "util/Managers.h"
#include "war/tiles/WarTile.h"
#include "war/tiles/WarTileRaycaster.h"
#include "war/ui/WarMark.h"
#include "war/ui/WarMarkRow.h"

static const ComponentClass<TemplateWarMark> registration;

void TemplateWarMark::Describe(Description<TemplateWarMark>& description) {
    using Self = TemplateWarMark;
    description.Inherits<HoverNote>()
        .Fields<&Self::playerBackground, &Self::enemyBackground, &Self::icon, &Self::tooltipTitle,
                &Self::tooltipSubtitle>();
}

void TemplateWarMark::Setup(const WarMark& mark, const WarMarkRow& owner, bool isPlayers) {
    row = &owner;
    playerBackground->SetActive(isPlayers);
    enemyBackground->SetActive(!isPlayers);
    icon->SetPicturePath(mark.icon);
    tooltipTitle->SetText(mark.name);
    tooltipSubtitle->SetText(mark.text);
    tooltipSubtitle->Object().SetActive(!mark.text.empty());
}

// An order that can be given there is named in the same place. And when a fight puts a mark under the mouse,
// which rests where the order was given, its note would hide what comes of it. A gamepad's cursor means the
// unit, and not what lies on it.
void TemplateWarMark::OnPointerEnter(const PointerEvent& event) {
    const bool isAsked = event.movement != glm::vec2(0.0f) &&
                         !Panels::Instance()->IsShowing<WarActionHoverPanel>() &&
                         !(GameManager::IsCurrentInputGamepad() && row->LiesOnUnit());
    if (event.isTouch || isAsked)
        HoverNote::OnPointerEnter(event);
}

// The tile is meant on which it lies.
void TemplateWarMark::OnPointerClick(const PointerEvent& event) {
    Managers::Instance()->WarTileRaycaster()->OnPointerClick(event);
}

void TemplateWarMark::Light(bool isOn) {
    for (const Ref<WarTile>& tile : litTiles)
        if (tile)
            tile->isHoveringOverTileStatEffect = false;
    litTiles = isOn && row ? row->TilesConcerned() : std::vector<Ref<WarTile>>();
    for (const Ref<WarTile>& tile : litTiles)
        tile->isHoveringOverTileStatEffect = true;
}
