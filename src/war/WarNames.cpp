#include "war/WarNames.h"

#include "platform/scene/Scenes.h"
#include "war/tiles/WarTile.h"
#include "war/units/WarUnitTypeData.h"

std::vector<std::string> WarNames::Tiles() {
    std::vector<std::string> names;
    for (const WarTile* tile : Scenes::FindAll<WarTile>())
        names.emplace_back(tile->TileName());
    return names;
}

std::vector<std::string> WarNames::Towns() {
    std::vector<std::string> names;
    for (const Ref<WarUnitTypeData>& type : WarUnitTypeData::All())
        if (type->IsCity())
            names.push_back(type->unitName);
    return names;
}

std::vector<std::string> WarNames::KindsOfUnits() {
    std::vector<std::string> names;
    for (const Ref<WarUnitTypeData>& type : WarUnitTypeData::All())
        names.emplace_back(type->TypeWithoutGroup());
    return names;
}

std::vector<std::string> WarNames::Sides() {
    return {"Player", "Enemy"};
}

std::vector<std::string> WarNames::Effects() {
    std::vector<std::string> names;
    for (const std::string_view name : EnumNamesOf<WarTokenStatusEffectType>())
        if (!name.empty())
            names.emplace_back(name);
    return names;
}
