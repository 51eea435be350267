#pragma once

#include "platform/scene/Component.h"

#include <cstddef>
#include <string>

// The base of what looks or reads otherwise in each story: it holds a list with one entry for every pack.
//
// Once it was switched on it follows the current pack for good, so a hidden one is right when it is shown.
class StoryPackHandler : public Component {
public:
    void Setup();

protected:
    void OnSwitchedOn() override;
    void OnFirstFrame() override;

    virtual bool HasTarget() const = 0;
    virtual std::size_t EntryCount() const = 0;
    virtual void Use(std::size_t entry) = 0;
    // "Color": as it is called in messages.
    virtual std::string KindOfEntry() const = 0;

private:
    void Complain(const std::string& problem) const;
};
