#pragma once

#include "platform/scene/Component.h"
#include "platform/scene/Sequence.h"
#include "platform/tween/AnimationSettings.h"

#include <vector>

class PrologueEpiloguePanel;
class RectTransform;
class TemplateTimelineElement;

// The years before a story, beside its prologue. Scripts move it on, one year at a time.
class PrologueEpilogueTimeline : public Component {
public:
    static void Describe(Description<PrologueEpilogueTimeline>& description);

    // A prologue that is resumed finds its year again.
    void Setup();
    void AdvanceTimeline();

private:
    void SetElementStates();
    // Brings the current year to the middle of what can be seen.
    Sequence MakeRoom();

    Ref<PrologueEpiloguePanel> panel;
    Ref<RectTransform> scrollRect;
    Ref<TemplateTimelineElement> templateTimelineElement;
    Ref<RectTransform> timelineElementHolder;
    AnimationSettings animationSettings;
    std::vector<Ref<TemplateTimelineElement>> instantiatedTimelineElements;
    int currentTimelineIndex = 0;
};
