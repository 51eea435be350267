#pragma once

#include "narrative/records/AppBundleProperties.h"
#include "narrative/records/NarrativeRecord.h"
#include "narrative/records/TagsProperties.h"
#include "narrative/records/flow/StoryFragmentProperties.h"
#include "narrative/records/map/AssignedTokenProperties.h"

#include <string>
#include <utility>

// What a step offers to play on a map token: a conversation, a decision, a bill or a war fragment.
class StoryFragmentData : public NarrativeRecord {
public:
    // Its condition holds. One that is done stays enabled, whatever the condition says later.
    bool IsEnabled() const;
    // Its token shows neither a mark nor a button for it.
    virtual bool StartsByItself() const { return false; }

    bool IsDone() const { return storyFragmentProperties.isDone; }
    void SetIsDone(bool isDone) { Store(storyFragmentProperties.isDone, isDone); }
    const std::string& StoryFragmentCondition() const {
        return storyFragmentProperties.storyFragmentCondition;
    }
    void SetStoryFragmentCondition(std::string condition) {
        Store(storyFragmentProperties.storyFragmentCondition, std::move(condition));
    }

    AssignedTokenProperties assignedTokenProperties;
    StoryFragmentProperties storyFragmentProperties;
    AppBundleProperties appBundleProperties;
    TagsProperties tagsProperties;
};
