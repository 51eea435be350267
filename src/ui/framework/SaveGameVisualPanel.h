#pragma once

#include "platform/scene/Component.h"

// The sign that the game is being saved.
class SaveGameVisualPanel : public Component {
public:
    virtual void Show() = 0;
};
