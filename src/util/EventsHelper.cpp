#include "util/EventsHelper.h"

#include "platform/scene/Console.h"
#include "util/Log.h"

void EventsHelper::LogFailure(const std::exception_ptr& failure) {
    Log::Error("<color=red>Exception in Handler: " + DescribeError(failure) + "</color>", "EventsHelper",
               "InvokeWithExceptionHandling", __LINE__);
}
