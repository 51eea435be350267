#pragma once

#include "platform/scene/Component.h"

// The pause menu.
class EscapeMenuPanel : public Component {
public:
    virtual void Hide() = 0;
    virtual void SetupSaveLoadPages() = 0;
};
