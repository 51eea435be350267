#include "war/ui/TemplateTokenStatusEffect.h"

#include "platform/scene/Description.h"
#include "war/WarTile.h"
#include "war/WarToken.h"
#include "war/ui/TemplateWarMark.h"

#include <algorithm>

static const ComponentClass<TemplateTokenStatusEffect> registration("TemplateTokenStatusEffect");

using Entry = std::pair<WarTokenStatusEffectType, Ref<TemplateWarMark>>;

void TemplateTokenStatusEffect::Describe(Description<TemplateTokenStatusEffect>& description) {
    description.Inherits<WarMarkRow>();
}

void TemplateTokenStatusEffect::Add(WarTokenStatusEffectType effect, const WarMark& mark) {
    if (std::ranges::find(effects, effect, &Entry::first) == effects.end())
        effects.emplace_back(effect, AddMark(mark, currentWarToken->IsPlayers()));
}

void TemplateTokenStatusEffect::Remove(WarTokenStatusEffectType effect) {
    const auto entry = std::ranges::find(effects, effect, &Entry::first);
    if (entry == effects.end())
        return;
    RemoveMark(entry->second);
    effects.erase(entry);
}

std::optional<glm::vec3> TemplateTokenStatusEffect::PlaceOnMap() const {
    return PlaceOf(currentWarToken);
}

std::vector<Ref<WarTile>> TemplateTokenStatusEffect::TilesConcerned() const {
    return {currentWarToken->GetCurrentWarTile()};
}
