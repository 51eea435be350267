#include "war/ui/TemplateTokenStatusEffect.h"

#include "platform/scene/Description.h"
#include "war/tiles/WarTile.h"
#include "war/units/WarToken.h"

static const ComponentClass<TemplateTokenStatusEffect> registration;

void TemplateTokenStatusEffect::Describe(Description<TemplateTokenStatusEffect>& description) {
    description.Inherits<WarMarkRow>();
}

void TemplateTokenStatusEffect::Show(const std::vector<WarMark>& effects) {
    ShowMarks(effects, currentWarToken->IsPlayers());
}

std::optional<glm::vec3> TemplateTokenStatusEffect::PlaceOnMap() const {
    return PlaceOf(currentWarToken);
}

std::vector<Ref<WarTile>> TemplateTokenStatusEffect::TilesConcerned() const {
    return {currentWarToken->GetCurrentWarTile()};
}
