#pragma once

#include "ui/framework/panels/LetterPanel.h"

// Greets the player once, and says what an account is good for.
class WelcomePanel : public LetterPanel {
public:
    static void Describe(Description<WelcomePanel>& description);

    void OnLoginClick();
};
