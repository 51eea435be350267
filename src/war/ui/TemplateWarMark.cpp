#include "war/ui/TemplateWarMark.h"

#include "platform/scene/Description.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "ui/framework/HoverNote.h"
#include "war/WarTile.h"
#include "war/ui/WarMark.h"
#include "war/ui/WarMarkRow.h"

static const ComponentClass<TemplateWarMark> registration("TemplateWarMark");

void TemplateWarMark::Describe(Description<TemplateWarMark>& description) {
    description.Field("playerBackground", &TemplateWarMark::playerBackground)
        .Field("enemyBackground", &TemplateWarMark::enemyBackground)
        .Field("icon", &TemplateWarMark::icon)
        .Field("tooltipTitle", &TemplateWarMark::tooltipTitle)
        .Field("tooltipSubtitle", &TemplateWarMark::tooltipSubtitle);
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

// It may come back as another one, whose note nobody has asked for.
void TemplateWarMark::OnSwitchedOff() {
    Light(false);
    if (HoverNote* note = Object().Get<HoverNote>())
        note->Hide();
}

void TemplateWarMark::Light(bool isOn) {
    for (const Ref<WarTile>& tile : litTiles)
        if (tile)
            tile->isHoveringOverTileStatEffect = false;
    litTiles = isOn && row ? row->TilesConcerned() : std::vector<Ref<WarTile>>();
    for (const Ref<WarTile>& tile : litTiles)
        tile->isHoveringOverTileStatEffect = true;
}
