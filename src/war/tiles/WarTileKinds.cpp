#include "war/tiles/WarTileKinds.h"

#include "platform/assets/Assets.h"

void WarTileKinds::Kind::Describe(Description<Kind>& description) {
    description.Fields<&Kind::name, &Kind::tileType, &Kind::groundType, &Kind::isShoreTile>();
}

void WarTileKinds::Describe(Description<WarTileKinds>& description) {
    description.Fields<&WarTileKinds::tiles>();
}

WarTileKinds::Kind WarTileKinds::Of(std::string_view tileName) {
    if (const Ref<WarTileKinds> known = Assets::Load<WarTileKinds>(address))
        for (const Kind& kind : known->tiles)
            if (kind.name == tileName)
                return kind;
    return {};
}
