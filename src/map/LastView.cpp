#include "map/LastView.h"

#include "map/MapManager.h"
#include "platform/graphics/Screen.h"
#include "platform/scene/Description.h"
#include "platform/ui/Image.h"

static const ComponentClass<LastView> registration;

void LastView::Describe(Description<LastView>& description) {
    description.Fields<&LastView::hideSettings>();
}

void LastView::Keep() {
    const Ref<Texture> picture = Screen::TakeCameraPicture();
    if (!picture)
        return;
    fading.Stop();
    Object().Get<Image>()->SetPicture(picture);
    Object().Get<Image>()->SetOpacity(1.0f);
    Object().SetActive(true);
    givingWay.Stop();
    givingWay = GiveWay();
}

Sequence LastView::GiveWay() {
    co_await NextFrame(); // the other map is only asked for in this one
    co_await Until(&MapManager::IsMapShown);
    fading = Tween::Fade(Object().Get<Image>(), 0.0f, hideSettings);
    co_await Seconds(hideSettings.duration);
    Object().Get<Image>()->SetPicture(nullptr);
    Object().SetActive(false);
}
