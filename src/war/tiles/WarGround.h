#pragma once

#include "platform/scene/Component.h"

#include <cstdint>
#include <memory>

class RenderTarget;

// Paints the washes of all tiles on the sheet of the war map.
//
// They are gathered in a picture, which the sheet's shader looks up beside the drawing. Without a graphics
// card tiles that are drawn over the sheet would take a third of a frame: only those remain of which there is
// more to be told.
class WarGround : public Component {
public:
    static void Describe(Description<WarGround>&) {}

protected:
    void OnSwitchedOn() override;
    void OnSwitchedOff() override;

private:
    void Paint();

    std::unique_ptr<RenderTarget> washes;
    std::uint64_t sightNumber = 0; // of what they show
};
