#pragma once

#include "war/ui/WarEdgePanel.h"

#include <string>

class Text;
class WarPips;

// The banner that tells the phase and the turn.
class WarTurnPanel : public WarEdgePanel {
public:
    static void Describe(Description<WarTurnPanel>& description);
    void Setup(const std::string& title, int turn);

private:
    Ref<Text> titleText;
    Ref<WarPips> turnFills; // one for each turn of a phase
};
