#pragma once

#include "platform/assets/DataAsset.h"
#include "platform/graphics/Color.h"
#include "platform/scene/FieldSource.h"

#include <glm/vec3.hpp>

#include <string>

// What a collected item looks like, on the map and when it is held in the hand.
class SceneCollectionItemData : public DataAsset<SceneCollectionItemData> {
public:
    static void Describe(Description<SceneCollectionItemData>& description) {
        description.Fields<&SceneCollectionItemData::collectionItemNameInDatabase,
                           &SceneCollectionItemData::mesh, &SceneCollectionItemData::color,
                           &SceneCollectionItemData::picture, &SceneCollectionItemData::position,
                           &SceneCollectionItemData::rotation, &SceneCollectionItemData::scale>();
    }

    std::string collectionItemNameInDatabase;
    AssetPath mesh;
    Color color;
    AssetPath picture;
    glm::vec3 position{0.0f}; // in the hand, whose radius is 1; on the map the scene says it
    glm::vec3 rotation{0.0f};
    glm::vec3 scale{1.0f};
};
