#include "platform/ui/ChartInk.h"

#include "platform/graphics/InkShapes.h"
#include "platform/scene/Description.h"
#include "platform/ui/Chart.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/Surroundings.h"

#include <glm/geometric.hpp>

static const ComponentClass<ChartInk> registration;

void ChartInk::Describe(Description<ChartInk>& description) {
    description.Inherits<Graphic>();
}

void ChartInk::Draw(Renderer& renderer, const Brush& given) const {
    const Chart* chart = Object().Get<Chart>();
    const float scale = glm::length(given.place[0]);
    if (!chart || scale <= 0.0f)
        return;
    InkShapes shapes(1.0f / scale);
    chart->DrawInk(shapes);
    const Rectangle area = Rect().LaidOutArea();
    Brush brush = given;
    brush.place = Combine(given.place, glm::mat3x2(1.0f, 0.0f, 0.0f, 1.0f, area.low.x, area.high.y));
    shapes.Draw(renderer, brush);
}
