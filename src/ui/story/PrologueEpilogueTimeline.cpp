#include "ui/story/PrologueEpilogueTimeline.h"

#include "core/audio/AudioManager.h"
#include "core/settings/LocalPlayerSettings.h"
#include "narrative/ArticyDataManager.h"
#include "narrative/records/flow/StoryPackData.h"
#include "narrative/records/flow/TimelineData.h"
#include "narrative/records/flow/TimelineElementData.h"
#include "platform/scene/Description.h"
#include "platform/tween/Tween.h"
#include "platform/ui/RectTransform.h"
#include "saves/PrologueSettings.h"
#include "ui/story/PrologueEpiloguePanel.h"
#include "ui/story/TemplateTimelineElement.h"
#include "util/Log.h"
#include "util/Managers.h"
#include "util/SContentCreator.h"

#include <algorithm>

static const ComponentClass<PrologueEpilogueTimeline> registration;

static constexpr float margin = 48.0f; // above the first year and below the last

void PrologueEpilogueTimeline::Describe(Description<PrologueEpilogueTimeline>& description) {
    using Self = PrologueEpilogueTimeline;
    description.Fields<&Self::panel, &Self::scrollRect, &Self::templateTimelineElement,
                       &Self::timelineElementHolder, &Self::animationSettings>();
}

void PrologueEpilogueTimeline::Setup() {
    SceneObject& holder = timelineElementHolder->Object();
    SContentCreator::RemoveAllInstances(holder, instantiatedTimelineElements);
    const std::vector<Ref<TimelineData>>& timelines = ArticyDataManager::TimelineData();
    if (timelines.empty()) {
        Log::Error("Cant find timeline data for story pack with name:" +
                   ArticyDataManager::CurrentStoryPackData()->nameInDatabase);
        return;
    }
    std::vector<Ref<TimelineElementData>> records;
    for (const std::string& name : timelines.front()->timelineProperties.timelineElements)
        if (const Ref<TimelineElementData> record = ArticyDataManager::Find<TimelineElementData>(name))
            records.push_back(record);
    for (const Ref<TimelineElementData>& record : records) {
        TemplateTimelineElement& element =
            SContentCreator::GetInstance(*templateTimelineElement, holder, instantiatedTimelineElements);
        element.Setup(record, record == records.back());
    }
    holder.SetActive(!records.empty());
    const bool isPrologue = panel->State() == PrologueEpiloguePanel::PrologueEpilogueState::Prologue;
    const int stored = isPrologue ? LocalPlayerSettings::GetInt(PrologueSettings::timeline, -1) : 0;
    // The story may have fewer years than when it was left.
    const int last = static_cast<int>(instantiatedTimelineElements.size()) - 1;
    currentTimelineIndex = std::max(0, std::min(stored, last));
    SetElementStates();
    MakeRoom();
}

void PrologueEpilogueTimeline::SetElementStates() {
    using State = TemplateTimelineElement::TimelineElementState;
    int index = 0;
    for (const Ref<TemplateTimelineElement>& element : instantiatedTimelineElements) {
        const int ahead = index++ - currentTimelineIndex;
        element->SetTimelineElementState(ahead == 0  ? State::Highlighted
                                         : ahead < 0 ? State::Enabled
                                                     : State::Disabled);
    }
}

void PrologueEpilogueTimeline::AdvanceTimeline() {
    if (currentTimelineIndex + 1 >= static_cast<int>(instantiatedTimelineElements.size()))
        return;
    ++currentTimelineIndex;
    SetElementStates();
    if (panel->State() == PrologueEpiloguePanel::PrologueEpilogueState::Prologue) {
        LocalPlayerSettings::SetInt(PrologueSettings::timeline, currentTimelineIndex);
        LocalPlayerSettings::Save();
    }
    Managers::Instance()->AudioManager()->PlayUISFX(AudioManager::UISFXTrackName::Timeline);
    MakeRoom();
}

// Once the current year has unfolded its text. The earliest texts make room for it; only where the years
// alone are too many do these leave the screen.
Sequence PrologueEpilogueTimeline::MakeRoom() {
    co_await Seconds(animationSettings.duration);
    float missing = timelineElementHolder->Height() + 2.0f * margin - scrollRect->Height();
    for (int i = 0; i < currentTimelineIndex && missing > 0.0f; ++i)
        missing -= instantiatedTimelineElements[static_cast<std::size_t>(i)]->Fold();
    Tween::SlideY(timelineElementHolder, std::max(missing, 0.0f) - margin, animationSettings);
}
