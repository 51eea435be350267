#include "ui/story/TemplateTimelineElement.h"

#include "narrative/records/flow/TimelineElementData.h"
#include "online/cloud/RemoteConfigData.h"
#include "platform/scene/Description.h"
#include "platform/tween/Tween.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/Graphic.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/Text.h"
#include "ui/framework/texts/StringExtensions.h"

static const ComponentClass<TemplateTimelineElement> registration;

void TemplateTimelineElement::Describe(Description<TemplateTimelineElement>& description) {
    using Self = TemplateTimelineElement;
    description.Fields<&Self::year, &Self::description, &Self::timelineDetails, &Self::dotContainer,
                       &Self::dot, &Self::border, &Self::line, &Self::xpRewardContainer, &Self::xpRewardText,
                       &Self::highlightedColor, &Self::lightenedColor, &Self::darkenedColor,
                       &Self::highlightedSize, &Self::defaultSize, &Self::animationSettings>();
}

void TemplateTimelineElement::Setup(const Ref<TimelineElementData>& timelineElementData, bool isLast) {
    year->SetText(timelineElementData->timelineElementProperties.year);
    description->SetText(
        StringExtensions::ToVariableFormatted(timelineElementData->timelineElementProperties.description));
    isUnfolded = false;
    timelineDetails->SetOpacity(0.0f);
    RectTransform::Of(timelineDetails->Object()).SetPreferredSize({RectTransform::unset, 0.0f});
    line->Object().SetActive(!isLast);
}

void TemplateTimelineElement::SetTimelineElementState(TimelineElementState state) {
    const bool isCurrent = state == TimelineElementState::Highlighted;
    const bool isAhead = state == TimelineElementState::Disabled;
    const Color& color = isCurrent ? highlightedColor : isAhead ? darkenedColor : lightenedColor;
    Tween::Recolor(border, color, animationSettings);
    Tween::Recolor(dot, isAhead ? color.WithAlpha(0.0f) : color, animationSettings);
    Tween::Recolor(Ref<Graphic>(year), color, animationSettings);
    Tween::Recolor(line, state == TimelineElementState::Enabled ? lightenedColor : darkenedColor,
                   animationSettings);
    Tween::SizeDelta(dotContainer, glm::vec2(isCurrent ? highlightedSize : defaultSize), animationSettings);
    if (!isAhead && !isUnfolded)
        Unfold();
    ShowReward(isAhead);
}

void TemplateTimelineElement::Unfold() {
    isUnfolded = true;
    ShowDetails(0.0f, 1.0f);
}

float TemplateTimelineElement::Fold() {
    const float height = RectTransform::Of(timelineDetails->Object()).Height();
    if (height > 0.0f)
        ShowDetails(1.0f, 0.0f);
    return height;
}

void TemplateTimelineElement::ShowDetails(float from, float to) {
    Tween::Fade(timelineDetails, to, animationSettings);
    const Ref<RectTransform> room = &RectTransform::Of(timelineDetails->Object());
    // Measured anew each time: the player's size of texts may come to it on the way.
    Tween::Value(this, "room", from, to, animationSettings, [room, text = description](float share) {
        if (room && text)
            room->SetPreferredSize({RectTransform::unset, share * text->HeightFor(room->Width())});
    });
}

void TemplateTimelineElement::ShowReward(bool isAhead) {
    const int reward = RemoteConfigData::Profiles().prologueTimelineExperienceReward;
    xpRewardContainer->SetActive(isAhead && reward > 0);
    xpRewardText->SetText("+" + std::to_string(reward));
}
