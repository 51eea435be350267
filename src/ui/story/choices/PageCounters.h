#pragma once

#include "platform/scene/Component.h"

#include <vector>

class Graphic;

// A row of small rings, one for each page or signature: those that are done are filled.
class PageCounters : public Component {
public:
    static void Describe(Description<PageCounters>& description);

    void Setup(int count);
    void Fill(int count);

private:
    Ref<Graphic> templatePageCounter; // its first child is the filling
    std::vector<Ref<Graphic>> instantiatedPageCounters;
};
