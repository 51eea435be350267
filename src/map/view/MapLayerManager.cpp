#include "map/view/MapLayerManager.h"

#include "map/view/MapLayer.h"
#include "map/view/MapOverlayRaycaster.h"
#include "narrative/ArticyDataManager.h"
#include "narrative/records/map/MapLayerData.h"
#include "narrative/scripting/ArticyLuaHelper.h"
#include "platform/scene/Description.h"
#include "platform/scene/Scenes.h"
#include "util/Managers.h"

static const ComponentClass<MapLayerManager> registration;
static const ManagerClass<MapLayerManager> slot;

void MapLayerManager::Describe(Description<MapLayerManager>&) {}

void MapLayerManager::Refresh() {
    if (const Ref<MapLayerManager> layers = Managers::Instance()->MapLayerManager())
        layers->Setup();
}

void MapLayerManager::Setup() {
    mapLayers.clear();
    for (MapLayer* layer : Scenes::FindAll<MapLayer>())
        mapLayers.push_back(layer);
    for (const Ref<MapLayer>& layer : mapLayers) {
        const Ref<MapLayerData> record =
            ArticyDataManager::Find<MapLayerData>(layer->GetMapLayerNameInDatabase());
        if (!record)
            continue;
        const std::string& condition = record->mapLayerProperties.condition;
        layer->SetMapLayerState(!condition.empty() && ArticyLuaHelper::IsTrue(condition));
    }
    if (const Ref<MapOverlayRaycaster> regions = Managers::Instance()->MapOverlayRaycaster()) {
        regions->ResetHoverColor();
        regions->ResetMapOverlay();
    }
}
