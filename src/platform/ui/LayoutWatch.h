#pragma once

#include "platform/ui/Layout.h"

// Tells a component that follows the layout in every frame when there is something to follow. Most lie in
// panels that are closed.
class LayoutWatch {
public:
    // Since this was last asked: any rectangle, anywhere. What is only turned or scaled doesn't count.
    bool HasChanged() {
        const bool hasChanged = seen != Layout::ChangeCount();
        seen = Layout::ChangeCount();
        return hasChanged;
    }

private:
    long long seen = -1;
};
