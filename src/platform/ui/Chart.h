#pragma once

#include "platform/graphics/Color.h"
#include "platform/ui/LayoutGroup.h"

#include <string>
#include <vector>

class InkShapes;
class Text;

// One line of a chart, or one of its bars.
struct ChartSeries {
    std::string name;
    std::vector<float> points;
};

// Figures as they are printed in a yearbook: ink on the sheet's own paper, words and numbers at the lines
// themselves instead of a legend. A `ChartInk` beside it draws the lines.
//
// `label` and `value` are inactive texts below it, which are copied for names and numbers.
class Chart : public LayoutGroup {
public:
    static void Describe(Description<Chart>& description);

    std::vector<std::string> categories;
    std::vector<ChartSeries> series;
    // Shows what stands in these.
    virtual void Redraw() = 0;

    // In a space with Y up that begins at the upper left corner.
    virtual void DrawInk(InkShapes& shapes) const = 0;

    float MinimumWidth() const override { return 0.0f; }
    float PreferredWidth() const override { return 0.0f; }

protected:
    using Texts = std::vector<Ref<Text>>;

    // As many as there are words, with those that were there before.
    void Write(Texts& texts, const Ref<Text>& pattern, const std::vector<std::string>& words);
    static float WidestOf(const Texts& texts);
    glm::vec2 Size() const;

    Ref<Text> label;
    Ref<Text> value;
    Color ink{0.122f, 0.106f, 0.086f};
    Color rule{0.725f, 0.671f, 0.565f};
    Color paper{0.969f, 0.945f, 0.890f}; // on which it is printed
};
