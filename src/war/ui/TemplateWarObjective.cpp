#include "war/ui/TemplateWarObjective.h"

#include "platform/scene/Description.h"
#include "platform/ui/CanvasGroup.h"
#include "war/WarTile.h"
#include "war/ui/TemplateWarMark.h"

#include <algorithm>

static const ComponentClass<TemplateWarObjective> registration("TemplateWarObjective");

using Entry = std::pair<Ref<Referable>, Ref<TemplateWarMark>>;

void TemplateWarObjective::Describe(Description<TemplateWarObjective>& description) {
    description.Inherits<WarMarkRow>().Field("canvasGroup", &TemplateWarObjective::canvasGroup);
}

void TemplateWarObjective::Add(const Ref<Referable>& objective, const WarMark& mark) {
    if (std::ranges::find(objectives, objective, &Entry::first) == objectives.end())
        objectives.emplace_back(objective, AddMark(mark, true));
}

void TemplateWarObjective::Remove(const Ref<Referable>& objective) {
    const auto entry = std::ranges::find(objectives, objective, &Entry::first);
    if (entry == objectives.end())
        return;
    RemoveMark(entry->second);
    objectives.erase(entry);
}

void TemplateWarObjective::SetVisible(bool state) {
    canvasGroup->SetOpacity(state ? 1.0f : 0.0f);
    canvasGroup->SetBlocksRaycasts(state);
}

std::optional<glm::vec3> TemplateWarObjective::PlaceOnMap() const {
    return PlaceOf(currentWarTile);
}
