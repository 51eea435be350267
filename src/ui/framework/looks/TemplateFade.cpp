#include "ui/framework/looks/TemplateFade.h"

#include "platform/scene/Description.h"
#include "platform/tween/Tween.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "ui/framework/looks/FadePanel.h"
#include "ui/framework/looks/StoryPicture.h"
#include "ui/framework/texts/StoryText.h"

static const ComponentClass<TemplateFade> registration;

void TemplateFade::Describe(Description<TemplateFade>& description) {
    using Self = TemplateFade;
    description
        .Fields<&Self::title, &Self::pictureTitle, &Self::backgroundImage, &Self::drawing, &Self::loadingText,
                &Self::loadingPlate, &Self::fadeCanvasGroup, &Self::fadeAnimationSettings,
                &Self::titleTextAnimationSettings, &Self::loadingTextAnimationSettings>();
}

void TemplateFade::Setup(const std::string& titleText, const AssetPath& picture) {
    StoryPicture::Show(backgroundImage, picture);
    const bool hasPicture = backgroundImage->Object().IsActive();
    StoryText::Show(title, hasPicture ? "" : titleText);
    StoryText::Show(pictureTitle, titleText);
    drawing->SetActive(!hasPicture);
    loadingPlate->SetActive(hasPicture);
    loadingText->SetOpacity(0.25f);
    Show();
}

// The end of a turn stops all other movements while this one covers them.
void TemplateFade::Show() {
    AnimationSettings fade = fadeAnimationSettings;
    fade.delay = 0.0f;
    Tween::Fade(fadeCanvasGroup, 1.0f, fade).Lasting();
    Tween::Fade(Ref<Graphic>(loadingText), 1.0f, loadingTextAnimationSettings)
        .LoopForever(LoopKind::BackAndForth)
        .Lasting();
    for (const Ref<Text>& text : {title, pictureTitle})
        Tween::Fade(Ref<Graphic>(text), 1.0f, titleTextAnimationSettings)
            .Loop(2, LoopKind::BackAndForth)
            .Lasting();
}

void TemplateFade::Hide() {
    AnimationSettings fade = fadeAnimationSettings;
    fade.delay = GetDelayTime();
    Tween::Fade(fadeCanvasGroup, 0.0f, fade).Lasting().Then([self = Ref<TemplateFade>(this)] {
        if (const Ref<FadePanel> panel = FadePanel::Instance())
            panel->DestroyFadeInstance(self);
    });
}
