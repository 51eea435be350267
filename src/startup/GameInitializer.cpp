#include "startup/GameInitializer.h"

#include "platform/scene/Description.h"
#include "platform/scene/Scenes.h"
#include "platform/ui/Image.h"
#include "util/Platform.h"

static const ComponentClass<GameInitializer> registration;

void GameInitializer::Describe(Description<GameInitializer>& description) {
    using Self = GameInitializer;
    description.Fields<&Self::sceneAssetReference, &Self::launchImage, &Self::defaultLaunchSprite,
                       &Self::mobileLaunchSprite>();
}

void GameInitializer::OnCreated() {
    launchImage->SetPicturePath(Platform::IsMobile() ? mobileLaunchSprite : defaultLaunchSprite);
}

void GameInitializer::OnFirstFrame() {
    Scenes::Load(sceneAssetReference.path);
}
