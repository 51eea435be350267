#include "ui/framework/looks/FadePanel.h"

#include "platform/scene/Description.h"
#include "ui/framework/looks/TemplateFade.h"
#include "util/SContentCreator.h"

static const ComponentClass<FadePanel> registration;

void FadePanel::Describe(Description<FadePanel>& description) {
    description.Fields<&FadePanel::templateFade, &FadePanel::fadeContainer>();
}

void FadePanel::Setup(const std::string& titleText, const AssetPath& picture, bool autoHide) {
    TemplateFade& fade = SContentCreator::GetInstance(*templateFade, *fadeContainer, instantiatedFades);
    fade.Setup(titleText, picture);
    if (autoHide)
        HideAfterFade(&fade);
}

Sequence FadePanel::HideAfterFade(Ref<TemplateFade> fade) {
    co_await Seconds(GetFadeTime());
    if (fade)
        fade->Hide();
}

float FadePanel::GetFadeTime() const {
    return templateFade->GetFadeTime();
}

void FadePanel::Hide() {
    for (const Ref<TemplateFade>& fade : std::vector(instantiatedFades))
        fade->Hide();
}

void FadePanel::DestroyFadeInstance(const Ref<TemplateFade>& instance) {
    SContentCreator::RemoveOrDestroyInstance(instance, *fadeContainer, instantiatedFades, true);
}
