#pragma once

class Component;
struct PointerEvent;

// Whether a click on something that stands on the map is meant for it: no panel lies on top, it doesn't end a
// drag of the map, and it isn't the right button, which drags, too.
class MapClick {
public:
    static bool IsMeantFor(const Component& part, const PointerEvent& event);
};
