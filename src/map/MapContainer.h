#pragma once

#include "platform/scene/Component.h"
#include "platform/scene/Sequence.h"

#include <functional>

class MapConfiguration;

// Holds one map of the scene and builds it only while it is to be seen.
class MapContainer : public Component {
public:
    using Callback = std::function<void()>;

    static void Describe(Description<MapContainer>& description);

    // The callback runs once the map stands; nothing happens when it was loaded before.
    void Load(Callback callback = {});
    void Unload(Callback callback = {});

    const Ref<MapConfiguration>& GetMapConfiguration() const { return mapConfiguration; }
    bool IsDoneLoading() const { return !loading.IsRunning(); }

private:
    Sequence Build(Callback callback);

    Ref<MapConfiguration> mapConfiguration;
    Ref<SceneObject> mapInstance;
    bool isLoaded = false;
    Sequence loading;
};
