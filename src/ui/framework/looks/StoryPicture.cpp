#include "ui/framework/looks/StoryPicture.h"

#include "platform/scene/SceneObject.h"
#include "platform/ui/Image.h"
#include "util/AssetLoader.h"

AssetPath StoryPicture::PathOf(const std::string& nameInRecord) {
    return AssetLoader::PathOf(nameInRecord, AssetLoader::FileExtension::PNG);
}

void StoryPicture::Show(const Ref<Image>& image, const AssetPath& picture) {
    image->SetPicturePath(picture);
    image->Object().SetActive(static_cast<bool>(image->Picture()));
}
