#pragma once

#include <exception>
#include <memory>

// How a piece of work that nobody may be waiting for has ended.
//
// An error waits until the end of the frame for somebody to collect it; then it goes to the console.
class Outcome : public std::enable_shared_from_this<Outcome> {
public:
    void Fail(std::exception_ptr failure);
    // Throws the error, if there is one, which then counts as dealt with.
    void Collect();

    static void ReportUncollected();

private:
    std::exception_ptr error;
    bool isCollected = false;
};
