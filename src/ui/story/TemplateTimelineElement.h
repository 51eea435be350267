#pragma once

#include "platform/graphics/Color.h"
#include "platform/scene/Component.h"
#include "platform/tween/AnimationSettings.h"

class CanvasGroup;
class Graphic;
class RectTransform;
class Text;
class TimelineElementData;

// One year of the timeline: a mark that is joined to the next one, and what happened, which unfolds once the
// story gets there.
class TemplateTimelineElement : public Component {
public:
    enum class TimelineElementState { Disabled = 0, Enabled = 1, Highlighted = 2 }; // ahead, passed, current

    static void Describe(Description<TemplateTimelineElement>& description);

    void Setup(const Ref<TimelineElementData>& timelineElementData, bool isLast);
    void SetTimelineElementState(TimelineElementState state);
    // Only the year stays. Returns the height that comes free.
    float Fold();

private:
    void Unfold();
    void ShowDetails(float from, float to);
    void ShowReward(bool isAhead);

    Ref<Text> year;
    Ref<Text> description;
    Ref<CanvasGroup> timelineDetails;
    Ref<RectTransform> dotContainer;
    Ref<Graphic> dot;
    Ref<Graphic> border;
    Ref<Graphic> line;
    Ref<SceneObject> xpRewardContainer;
    Ref<Text> xpRewardText;
    Color highlightedColor;
    Color lightenedColor;
    Color darkenedColor;
    float highlightedSize = 48.0f;
    float defaultSize = 28.0f;
    AnimationSettings animationSettings;
    bool isUnfolded = false; // or was, and made room for later ones
};
