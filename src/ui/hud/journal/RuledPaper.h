#pragma once

#include "platform/ui/Graphic.h"

class Text;

// A page of a notebook: a rule under each line of its texts, and a margin.
//
// All texts on it have the style of the one that is named, so that they stand on the rules in every font and
// size.
class RuledPaper : public Graphic {
public:
    static void Describe(Description<RuledPaper>& description);

    void Draw(Renderer& renderer, const Brush& brush) const override;

private:
    // From the top of the page.
    float FirstRule() const;
    float Distance() const;

    Ref<Text> text;
    Color marginColor;
    float margin = 72.0f; // from the left, drawn twice
};
