#include "ui/framework/looks/LatePictures.h"

#include "platform/graphics/Renderer.h"
#include "platform/scene/Description.h"
#include "platform/tween/Tween.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/Image.h"

#include <utility>

static const ComponentClass<LatePictures> registration;

void LatePictures::Describe(Description<LatePictures>&) {}

void LatePictures::Refresh() {
    std::vector<long long> wanted;
    std::vector<Ref<Image>> images;
    for (Image* image : Object().GetInChildren<Image>()) {
        if (!image->Picture())
            continue;
        wanted.push_back(image->Picture()->Content());
        images.push_back(image);
    }
    if (wanted == contents)
        return;
    contents = std::move(wanted);
    for (const Ref<Image>& image : images) {
        Renderer::Current().Prepare(*image->Picture());
        image->SetEnabled(false);
    }
    fading.Stop();
    fading = FadeIn(std::move(images));
}

Sequence LatePictures::FadeIn(std::vector<Ref<Image>> images) {
    constexpr double secondsToUnpack = 0.4;
    const Ref<CanvasGroup> group = Object().Get<CanvasGroup>();
    Object().SetActive(false);
    co_await Seconds(secondsToUnpack);
    group->SetOpacity(0.0f);
    Object().SetActive(true);
    Tween::Fade(group, 1.0f, AnimationSettings{0.2f});
    // The graphics card gets one a frame.
    for (const Ref<Image>& image : images) {
        if (image)
            image->SetEnabled(true);
        co_await NextFrame();
    }
}
