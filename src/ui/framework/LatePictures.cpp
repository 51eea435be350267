#include "ui/framework/LatePictures.h"

#include "platform/graphics/Renderer.h"
#include "platform/scene/Description.h"
#include "platform/scene/Time.h"
#include "platform/tween/Tween.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/Image.h"

#include <utility>

static const ComponentClass<LatePictures> registration("LatePictures");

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
    for (const Ref<Image>& image : images)
        image->SetEnabled(false);
    fading.Stop();
    fading = FadeIn(std::move(images));
}

Sequence LatePictures::FadeIn(std::vector<Ref<Image>> images) {
    constexpr double secondsToMoveIn = 0.4;
    const double start = Time::Seconds();
    const Ref<CanvasGroup> group = Object().Get<CanvasGroup>();
    Object().SetActive(false);
    // A few at a time: the panel needs the cores, too, its first frames most of all.
    const std::size_t atATime = 1 + images.size() / 5;
    for (std::size_t i = 0; i < images.size(); ++i) {
        if (i % atATime == 0)
            co_await Seconds(0.05);
        if (images[i])
            Renderer::Current().Prepare(*images[i]->Picture());
    }
    co_await Seconds(secondsToMoveIn - (Time::Seconds() - start));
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
