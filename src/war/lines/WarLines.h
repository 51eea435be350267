#pragma once

#include "platform/scene/Component.h"

#include <vector>

class TemplateMapLine;
struct WarSupplyLine;

// Draws the supply lines and blockades of an operation on its map.
class WarLines : public Component {
public:
    static void Describe(Description<WarLines>& description);

protected:
    void OnCreated() override;

private:
    void FollowWar();
    void DrawAll();
    void DrawBlockades();
    void Redraw(const Ref<WarSupplyLine>& supplyLine);
    void Clear();
    TemplateMapLine& AddTo(std::vector<Ref<TemplateMapLine>>& lines);

    Ref<TemplateMapLine> templateMapLine;
    std::vector<Ref<TemplateMapLine>> supplyLines;
    std::vector<Ref<TemplateMapLine>> blockades;
};
