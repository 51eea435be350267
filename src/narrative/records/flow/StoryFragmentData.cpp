#include "narrative/records/flow/StoryFragmentData.h"

#include "narrative/scripting/ArticyLuaHelper.h"

bool StoryFragmentData::IsEnabled() const {
    return IsDone() || ArticyLuaHelper::IsTrue(StoryFragmentCondition());
}
