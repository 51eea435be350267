#pragma once

#include "platform/scene/Component.h"

#include <vector>

class ConnectionPositionData;
class TemplateConnectionPosition;

// The posts of a page, on a wall.
class ConnectionsAdvisorsPage : public Component {
public:
    static void Describe(Description<ConnectionsAdvisorsPage>& description);

    void Setup(const std::vector<Ref<ConnectionPositionData>>& positions);

private:
    Ref<TemplateConnectionPosition> templateConnectionPosition;
    Ref<SceneObject> connectionPositionsContainer;
    std::vector<Ref<TemplateConnectionPosition>> instantiatedConnectionPositions;
};
