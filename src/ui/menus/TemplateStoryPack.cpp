#include "ui/menus/TemplateStoryPack.h"

#include "narrative/records/flow/StoryPackData.h"
#include "platform/scene/Description.h"
#include "platform/tween/Tween.h"
#include "platform/ui/Image.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/ScrollView.h"
#include "platform/ui/Text.h"
#include "platform/ui/Toggle.h"
#include "ui/framework/looks/StoryPicture.h"
#include "ui/framework/panels/Panels.h"
#include "ui/menus/StorySelectionPanel.h"

static const ComponentClass<TemplateStoryPack> registration;

void TemplateStoryPack::Describe(Description<TemplateStoryPack>& description) {
    using Self = TemplateStoryPack;
    description
        .Fields<&Self::toggle, &Self::card, &Self::icon, &Self::nameText, &Self::doneIndicatorRect,
                &Self::comingSoonIndicatorRect, &Self::newReleaseIndicatorRect, &Self::countryAreas,
                &Self::countryColors, &Self::animationSettings>()
        .Operations<&Self::OnValueChanged>();
}

void TemplateStoryPack::Setup(const Ref<StoryPackData>& storyPack) {
    storyPackData = storyPack;
    const StoryPackProperties& told = storyPack->storyPackProperties;
    nameText->SetText(told.countryName);
    Paint();
    icon->SetPicturePath(StoryPicture::PathOf(storyPack->IsComingSoon() ? told.lockedStoryPackImage
                                                                        : told.unlockedStoryPackImage));

    const bool isFinished = storyPack->IsFinished();
    const bool isComingSoon = !isFinished && storyPack->IsComingSoon();
    isNewRelease = !isFinished && !isComingSoon && storyPack->IsNewRelease();
    doneIndicatorRect->SetActive(isFinished);
    comingSoonIndicatorRect->SetActive(isComingSoon);
    newReleaseIndicatorRect->SetActive(isNewRelease);
}

void TemplateStoryPack::Paint() {
    const auto index =
        static_cast<std::size_t>(storyPackData->storyPackConfigurationProperties.storyPackIndex);
    if (index < countryColors.size())
        for (const Ref<Graphic>& area : countryAreas)
            area->SetColor(countryColors[index]);
}

void TemplateStoryPack::SetToggleState(bool state) {
    if (toggle->Value() == state)
        OnValueChanged(state);
    else
        toggle->SetValue(state);
}

Ref<Selectable> TemplateStoryPack::Control() const {
    return toggle;
}

void TemplateStoryPack::BringIntoView() {
    constexpr float growth = 40.0f; // with its shadow
    const RectTransform& place = RectTransform::Of(Object());
    Rectangle area = place.Area();
    area.low.y -= growth;
    area.high.y += growth;
    Object().GetInParents<ScrollView>()->ShowArea(place, area);
}

void TemplateStoryPack::OnValueChanged(bool state) {
    if (!storyPackData)
        return;
    Tween::Scale(card, glm::vec3(state ? 1.2f : 1.0f), animationSettings);
    newReleaseIndicatorRect->SetActive(isNewRelease && !state);
    if (!state)
        return;
    BringIntoView();
    Panels::Instance()->StorySelectionPanel()->SelectStoryPack(storyPackData);
}
