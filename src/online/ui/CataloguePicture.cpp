#include "online/ui/CataloguePicture.h"

#include "platform/scene/Description.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/Image.h"
#include "util/AssetLoader.h"

#include <utility>

static const ComponentClass<CataloguePicture> registration;

void CataloguePicture::Describe(Description<CataloguePicture>&) {}

std::function<void(Ref<Texture>)> CataloguePicture::Expect() {
    return [self = Ref<CataloguePicture>(this), id = ++requestId](const Ref<Texture>& picture) {
        if (self && self->requestId == id)
            self->Show(picture);
        else if (picture)
            AssetLoader::Release(picture);
    };
}

void CataloguePicture::Show(const Ref<Texture>& picture) {
    Image& image = *Object().Get<Image>();
    image.SetPicture(picture);
    image.SetEnabled(static_cast<bool>(picture));
    if (const Ref<Texture> before = std::exchange(shown, picture))
        AssetLoader::Release(before);
}

void CataloguePicture::OnDestroyed() {
    if (shown)
        AssetLoader::Release(shown);
}
