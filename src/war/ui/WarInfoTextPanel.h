#pragma once

#include "war/ui/WarEdgePanel.h"

#include <string>

class Text;

// A note beside the button that ends the turn: why it waits, or why nothing else is left to do.
class WarInfoTextPanel : public WarEdgePanel {
public:
    static void Describe(Description<WarInfoTextPanel>& description);
    void Setup(const std::string& text);

private:
    Ref<Text> infoText;
};
