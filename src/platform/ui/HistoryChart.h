#pragma once

#include "platform/ui/Chart.h"

#include <optional>

// How one number has changed: a line with a dot for each value, and the last value written beside its dot.
//
// A second series is a limit, of which the first point counts: a dashed line with its value at the end. Of
// the categories, which stand below, as many show as fit; the last one always.
class HistoryChart : public Chart {
public:
    static void Describe(Description<HistoryChart>& description);

    void Redraw() override;
    void DrawInk(InkShapes& shapes) const override;
    void PlaceChildren(glm::vec2 size) const override;
    float HeightFor(float) const override { return 0.0f; }

private:
    // Counted down from the upper left corner.
    struct Plot {
        float left, right; // of the rules
        float top, bottom;
        float lowest, highest;

        float Down(float value) const {
            return bottom - (value - lowest) / (highest - lowest) * (bottom - top);
        }
    };

    const std::vector<float>& Points() const;
    std::optional<float> Limit() const;
    void FindRules();
    Plot PlotIn(glm::vec2 size) const;
    float Across(const Plot& plot, std::size_t point) const;
    void PlaceNames(const Plot& plot) const;
    void PlaceLastValue(const Plot& plot) const;
    bool IsWrittenAt(float down) const;

    Ref<Text> lastValue;
    Ref<Text> limitValue;
    Color limitColor{0.639f, 0.204f, 0.122f};
    std::vector<float> rules; // round numbers, of which the first and the last enclose everything
    Texts numbers;            // of the rules
    Texts names;              // of the categories
};
