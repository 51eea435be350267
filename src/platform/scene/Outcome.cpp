#include "platform/scene/Outcome.h"

#include "platform/scene/Console.h"

#include <utility>
#include <vector>

namespace {

std::vector<std::shared_ptr<Outcome>> failures;

} // namespace

void Outcome::Fail(std::exception_ptr failure) {
    error = std::move(failure);
    failures.push_back(shared_from_this());
}

void Outcome::Collect() {
    isCollected = true;
    if (error)
        std::rethrow_exception(error);
}

void Outcome::ReportUncollected() {
    for (const auto& failure : std::exchange(failures, {}))
        if (!failure->isCollected)
            Console::Exception(failure->error);
}
