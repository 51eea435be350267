#pragma once

#include "platform/scene/Component.h"

#include <vector>

class TemplateWarPip;

// A row of marks that counts: the moves that are left, the turns that have come.
class WarPips : public Component {
public:
    static void Describe(Description<WarPips>& description);
    // The first ones are full.
    void Show(int count, int filledCount);

private:
    Ref<TemplateWarPip> templatePip;
    std::vector<Ref<TemplateWarPip>> pips;
};
