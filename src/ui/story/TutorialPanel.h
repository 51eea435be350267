#pragma once

#include "platform/scene/Component.h"

#include <string>

// Explains the game in pages.
class TutorialPanel : public Component {
public:
    virtual void Setup(const std::string& nameInDatabase) = 0;

    std::string warTutorialNameInDatabase;
};
