#pragma once

#include "platform/scene/Component.h"
#include "platform/scene/FieldSource.h"

class Image;

// Shows the launch picture in the boot scene and loads the first scene of the game.
class GameInitializer : public Component {
public:
    static void Describe(Description<GameInitializer>& description);

protected:
    void OnCreated() override;
    void OnFirstFrame() override;

private:
    AssetPath sceneAssetReference;
    Ref<Image> launchImage;
    AssetPath defaultLaunchSprite;
    AssetPath mobileLaunchSprite;
};
