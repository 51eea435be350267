#include "war/ui/WarBattlePanel.h"

#include "platform/graphics/Camera.h"
#include "platform/scene/Description.h"
#include "platform/ui/RectTransform.h"
#include "ui/framework/panels/Panels.h"
#include "util/SContentCreator.h"
#include "war/WarManagers.h"
#include "war/battles/WarBattle.h"
#include "war/operations/WarFlowManager.h"
#include "war/tiles/WarTile.h"
#include "war/ui/TemplateBattle.h"
#include "war/ui/WarObjectivePanel.h"
#include "war/units/WarToken.h"

#include <algorithm>
#include <utility>

static const ComponentClass<WarBattlePanel> registration;
static const PanelClass<WarBattlePanel> slot;

void WarBattlePanel::Describe(Description<WarBattlePanel>& description) {
    description.Fields<&WarBattlePanel::templateBattle, &WarBattlePanel::container>();
}

// The card of the first battle.
void WarBattlePanel::OnWarFragmentStart() {
    std::vector<Ref<TemplateBattle>> unused;
    SContentCreator::SetCount(1, *templateBattle, *container, unused);
    SContentCreator::SetCount(0, *templateBattle, *container, unused);
}

Ref<TemplateBattle> WarBattlePanel::FindCardOf(const Ref<WarBattle>& battle) const {
    const auto card = std::ranges::find(instantiatedBattles, battle,
                                        [](const auto& each) { return each->GetCurrentBattle(); });
    return card == instantiatedBattles.end() ? nullptr : *card;
}

void WarBattlePanel::Setup(const Ref<WarBattle>& battle) {
    TemplateBattle& card = SContentCreator::GetInstance(*templateBattle, *container, instantiatedBattles);
    card.Setup(battle);
    card.Hide();
    if (const Ref<WarObjectivePanel> objectives = Panels::Instance()->WarObjectivePanel())
        objectives->Hide(battle->defender->GetCurrentWarTile());
}

void WarBattlePanel::RemoveBattle(const Ref<WarBattle>& battle) {
    const Ref<TemplateBattle> card = FindCardOf(battle);
    if (!card)
        return;
    const Ref<WarObjectivePanel> objectives = Panels::Instance()->WarObjectivePanel();
    if (objectives && battle->defender)
        objectives->Show(battle->defender->GetCurrentWarTile());
    RemoveCard(card);
}

void WarBattlePanel::RemoveCard(const Ref<TemplateBattle>& card) {
    card->RemoveSupporters();
    SContentCreator::RemoveOrDestroyInstance(card, *container, instantiatedBattles);
}

void WarBattlePanel::RemoveAllBattles() {
    for (const Ref<TemplateBattle>& card : std::vector(instantiatedBattles))
        RemoveCard(card);
}

void WarBattlePanel::OnLateFrame() {
    for (const Ref<TemplateBattle>& card : std::vector(instantiatedBattles))
        if (card->IsPast())
            RemoveCard(card);
    if (std::exchange(mustUpdate, false))
        for (const Ref<TemplateBattle>& card : instantiatedBattles)
            card->Setup(card->GetCurrentBattle());
    if (!instantiatedBattles.empty() && Camera::Main())
        Arrange();
}

void WarBattlePanel::Arrange() {
    const float zoom = Camera::Main()->OrthographicSize();
    const bool isEnemysTurn = War().IsDisplayingEnemyMoves();
    const bool isOutdated = zoom != arrangedZoom || isEnemysTurn != wasEnemysTurn;
    arrangedZoom = zoom;
    wasEnemysTurn = isEnemysTurn;
    std::vector<Rectangle> taken;
    for (const Ref<TemplateBattle>& card : instantiatedBattles) {
        if (isOutdated || !card->HasPlace())
            card->FindPlace(taken);
        taken.push_back(card->GetArea());
        card->HideUnderBars();
    }
}

void WarBattlePanel::ShowBattle(const Ref<WarBattle>& battle) {
    HideAllBattles();
    if (const Ref<TemplateBattle> card = FindCardOf(battle))
        card->Show();
}

void WarBattlePanel::HideAllBattles() {
    for (const Ref<TemplateBattle>& card : instantiatedBattles)
        card->Hide();
}

bool WarBattlePanel::IsCardAbove(const WarTile& tile) const {
    const Ref<TemplateBattle> card = FindCardOf(tile.GetCurrentBattle());
    const std::optional<glm::vec3> place = card ? card->PlaceOnMap() : std::nullopt;
    return place && Camera::Main()->ToScreen(*place).y > Camera::Main()->ToScreen(tile.GetTilePosition()).y;
}

std::optional<float> WarBattlePanel::EdgeIn(const Rectangle& area) const {
    std::optional<float> lowest;
    for (const Ref<TemplateBattle>& card : instantiatedBattles) {
        const Rectangle covered = RectTransform::Of(card->Object()).WorldArea();
        if (card->HasPlace() && !area.Common(covered).IsEmpty())
            lowest = std::min(covered.low.y, lowest.value_or(covered.low.y));
    }
    return lowest;
}
