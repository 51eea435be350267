#pragma once

#include "platform/ui/LayoutGroup.h"

// Children side by side, each as high as it asks for, or all as high as the row. A row that wraps goes on in
// another line where they have no room.
class RowLayout : public LayoutGroup {
public:
    static void Describe(Description<RowLayout>& description);

    float MinimumWidth() const override;
    float PreferredWidth() const override;
    float HeightFor(float width) const override;
    void PlaceChildren(glm::vec2 size) const override;

private:
    using Line = std::vector<RectTransform*>;

    std::vector<Line> LinesIn(float room) const;
    float LineHeight(const Line& line, float room) const;
    void PlaceLine(const Line& line, float top, glm::vec2 inside) const;
    // Answers the room that is left over.
    float FindWidths(const std::vector<RectTransform*>& children, float room,
                     std::vector<Share>& widths) const;

    bool fillsHeight = false;
    bool hasEqualWidths = false;
    bool wraps = false;
};
