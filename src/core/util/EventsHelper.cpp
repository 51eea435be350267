#include "core/util/EventsHelper.h"

#include "core/util/Log.h"
#include "platform/scene/Console.h"

void EventsHelper::LogFailure(const std::exception_ptr& failure) {
    Log::Error("<color=red>Exception in Handler: " + DescribeError(failure) + "</color>", "EventsHelper",
               "InvokeWithExceptionHandling", __LINE__);
}
