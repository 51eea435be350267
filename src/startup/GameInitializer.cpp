#include "startup/GameInitializer.h"

#include "platform/scene/Description.h"
#include "platform/scene/Scenes.h"
#include "platform/ui/Image.h"
#include "util/Platform.h"

static const ComponentClass<GameInitializer> registration("GameInitializer");

void GameInitializer::Describe(Description<GameInitializer>& description) {
    description.Field("sceneAssetReference", &GameInitializer::sceneAssetReference)
        .Field("launchImage", &GameInitializer::launchImage)
        .Field("defaultLaunchSprite", &GameInitializer::defaultLaunchSprite)
        .Field("mobileLaunchSprite", &GameInitializer::mobileLaunchSprite);
}

void GameInitializer::OnCreated() {
    launchImage->SetPicturePath(Platform::IsMobile() ? mobileLaunchSprite : defaultLaunchSprite);
}

void GameInitializer::OnFirstFrame() {
    Scenes::Load(sceneAssetReference.path);
}
