#include "war/lines/WarLines.h"

#include "core/GameManager.h"
#include "platform/scene/Description.h"
#include "util/Managers.h"
#include "war/lines/TemplateMapLine.h"
#include "war/lines/WarNavalBlockadeManager.h"
#include "war/lines/WarSupplyLineManager.h"
#include "war/operations/WarFlowManager.h"

#include <algorithm>

static const ComponentClass<WarLines> registration;

void WarLines::Describe(Description<WarLines>& description) {
    description.Fields<&WarLines::templateMapLine>();
}

void WarLines::OnCreated() {
    GameManager::OnReady(this, &WarLines::FollowWar);
}

void WarLines::FollowWar() {
    const Ref<Managers> managers = Managers::Instance();
    managers->WarSupplyLineManager()->onSetup.Add(this, &WarLines::DrawAll);
    managers->WarSupplyLineManager()->onSupplyLineChanged.Add(this, &WarLines::Redraw);
    managers->WarNavalBlockadeManager()->onSetup.Add(this, &WarLines::DrawAll);
    managers->WarNavalBlockadeManager()->onNavalBlockadesChanged.Add(this, &WarLines::DrawBlockades);
    managers->WarFlowManager()->onEndWarFragment.Add(this, &WarLines::Clear);
}

void WarLines::Clear() {
    for (const auto& lines : {supplyLines, blockades})
        for (const Ref<TemplateMapLine>& line : lines)
            line->Object().Destroy();
    supplyLines.clear();
    blockades.clear();
}

TemplateMapLine& WarLines::AddTo(std::vector<Ref<TemplateMapLine>>& lines) {
    SceneObject& line = templateMapLine->Object().Copy(&Object());
    line.SetActive(true);
    lines.emplace_back(line.Get<TemplateMapLine>());
    return *lines.back();
}

void WarLines::DrawAll() {
    Clear();
    for (const Ref<WarSupplyLine>& line : Managers::Instance()->WarSupplyLineManager()->SupplyLines())
        AddTo(supplyLines).Setup(line);
    for (const Ref<WarNavalBlockade>& blockade :
         Managers::Instance()->WarNavalBlockadeManager()->ActiveNavalBlockades())
        AddTo(blockades).Setup(blockade);
}

void WarLines::DrawBlockades() {
    const auto& active = Managers::Instance()->WarNavalBlockadeManager()->ActiveNavalBlockades();
    if (active.size() != blockades.size())
        return DrawAll();
    for (std::size_t i = 0; i < blockades.size(); ++i)
        blockades[i]->Setup(active[i]);
}

void WarLines::Redraw(const Ref<WarSupplyLine>& supplyLine) {
    const auto drawn = std::ranges::find_if(supplyLines, [&](const Ref<TemplateMapLine>& line) {
        return line->GetCurrentSupplyLine() == supplyLine;
    });
    if (drawn != supplyLines.end())
        (*drawn)->Setup(supplyLine);
}
