#pragma once

#include "platform/ui/LayoutGroup.h"

#include <utility>

// Spreads children of any height over columns of one width, as a newspaper does with its articles: the first
// ones begin a column each, every other one goes to the shortest.
class BalancedLayout : public LayoutGroup {
public:
    static void Describe(Description<BalancedLayout>& description);

    float MinimumWidth() const override { return 0.0f; }
    float PreferredWidth() const override;
    float HeightFor(float width) const override;
    void PlaceChildren(glm::vec2 size) const override;

private:
    std::vector<RectTransform*> Articles() const;
    int ColumnCount(float width) const;
    float ColumnWidth(float width) const;
    // The column and the top of each child, and below them the height of the longest column.
    std::pair<std::vector<glm::vec2>, float> Spread(const std::vector<RectTransform*>& children,
                                                    float width) const;

    Ref<RectTransform> line; // a child between two columns; it goes where there is only one
    int columns = 2;
    float narrowest = 0.0f; // a column may be: where there is less room, there are fewer
};
