#pragma once

#include "platform/scene/Component.h"

// The main menu with its pages.
class MainMenuPanel : public Component {
public:
    // Opens the story selection instead when the saves ask for it.
    virtual void Setup() = 0;
    virtual void UpdateOptionValues() = 0;
};
