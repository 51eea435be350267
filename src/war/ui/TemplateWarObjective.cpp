#include "war/ui/TemplateWarObjective.h"

#include "platform/scene/Description.h"
#include "platform/ui/CanvasGroup.h"
#include "war/tiles/WarTile.h"
#include "war/ui/TemplateWarMark.h"

#include <algorithm>

static const ComponentClass<TemplateWarObjective> registration;

using Entry = std::pair<Ref<Referable>, WarMark>;

void TemplateWarObjective::Describe(Description<TemplateWarObjective>& description) {
    description.Inherits<WarMarkRow>().Fields<&TemplateWarObjective::canvasGroup>();
}

void TemplateWarObjective::Add(const Ref<Referable>& objective, const WarMark& mark) {
    if (std::ranges::find(objectives, objective, &Entry::first) != objectives.end())
        return;
    objectives.emplace_back(objective, mark);
    Show();
}

void TemplateWarObjective::Remove(const Ref<Referable>& objective) {
    if (std::erase_if(objectives, [&](const Entry& entry) { return entry.first == objective; }) > 0)
        Show();
}

void TemplateWarObjective::Show() {
    std::vector<WarMark> marks;
    std::ranges::transform(objectives, std::back_inserter(marks), &Entry::second);
    ShowMarks(marks, true);
}

void TemplateWarObjective::SetVisible(bool state) {
    canvasGroup->SetOpacity(state ? 1.0f : 0.0f);
    canvasGroup->SetBlocksRaycasts(state);
}

std::optional<glm::vec3> TemplateWarObjective::PlaceOnMap() const {
    return PlaceOf(currentWarTile);
}
