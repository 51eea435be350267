#include "war/lines/TemplateMapLineSection.h"

#include "platform/graphics/MeshRenderer.h"
#include "platform/scene/Description.h"
#include "platform/scene/Transform.h"
#include "platform/tween/DecorationTime.h"
#include "war/lines/WarNavalBlockade.h"
#include "war/tiles/WarTile.h"

#include <glm/geometric.hpp>
#include <glm/trigonometric.hpp>

#include <cmath>

static const ComponentClass<TemplateMapLineSection> registration;

namespace {

constexpr float heightOverGround = 0.0005f;
constexpr float markLength = 3.2f; // times the line's width

glm::vec3 Over(const glm::vec3& place) {
    return {place.x, place.y + heightOverGround, place.z};
}

} // namespace

void TemplateMapLineSection::MapLineSettings::Describe(Description<MapLineSettings>& description) {
    using Self = MapLineSettings;
    description.Fields<&Self::isChain, &Self::baseColor, &Self::scrollColor, &Self::scrollSpeed,
                       &Self::invertScrollDirection, &Self::dotColor, &Self::pulseColor, &Self::pulseSpeed,
                       &Self::dotWidth, &Self::originDotWidth, &Self::width>();
}

void TemplateMapLineSection::Describe(Description<TemplateMapLineSection>& description) {
    using This = TemplateMapLineSection;
    description.Fields<&This::lineRenderer, &This::startDotMeshRenderer, &This::endDotMeshRenderer,
                       &This::cut, &This::playerMapLineSettings, &This::enemyMapLineSettings,
                       &This::inactiveMapLineSettings, &This::playerBlockadeMapLineSettings,
                       &This::enemyBlockadeMapLineSettings, &This::inactiveBlockadeMapLineSettings>();
}

const TemplateMapLineSection::MapLineSettings& TemplateMapLineSection::GetMapLineSettings(State state) const {
    switch (state) {
    case State::Player:
        return playerMapLineSettings;
    case State::Enemy:
        return enemyMapLineSettings;
    case State::PlayerBlockade:
        return playerBlockadeMapLineSettings;
    case State::EnemyBlockade:
        return enemyBlockadeMapLineSettings;
    case State::InactiveBlockade:
        return inactiveBlockadeMapLineSettings;
    case State::Inactive:
        break;
    }
    return inactiveMapLineSettings;
}

void TemplateMapLineSection::SetupSupplyLine(const WarTile& startTile, const WarTile& endTile, bool isFirst) {
    const WarAllegiance side = startTile.GetTileAllegiance();
    const bool isCut = !endTile.IsHeldBy(side);
    const bool isOpen = startTile.IsSupplied() && endTile.IsSupplied() && !isCut;
    const State open = side == WarAllegiance::Player ? State::Player : State::Enemy;
    Setup(startTile, endTile, isFirst, isOpen ? open : State::Inactive, isCut);
}

void TemplateMapLineSection::SetupNavalBlockade(const WarNavalBlockade& blockade, const WarTile& startTile,
                                                const WarTile& endTile, bool isFirst) {
    using Side = WarNavalBlockade::NavalBlockadeState;
    const Side side = blockade.State();
    const State held = side == Side::Player ? State::PlayerBlockade : State::EnemyBlockade;
    Setup(startTile, endTile, isFirst, side == Side::Inactive ? State::InactiveBlockade : held);
}

void TemplateMapLineSection::Setup(const WarTile& startTile, const WarTile& endTile, bool isFirst,
                                   State state, bool isCut) {
    const MapLineSettings& look = GetMapLineSettings(state);
    const glm::vec3 start = Over(startTile.GetTilePosition());
    const glm::vec3 way = Over(endTile.GetTilePosition()) - start;
    const float length = glm::length(way);

    // The mesh is a flat square of one unit.
    ::Transform& line = lineRenderer->Transform();
    line.SetPosition(start + way * 0.5f);
    line.SetLocalRotation({0.0f, glm::degrees(std::atan2(-way.z, way.x)), 0.0f});
    line.SetLocalScale({length, 1.0f, look.width});

    cut->SetActive(isCut);
    cut->Transform().SetPosition(start + way * 0.5f);
    cut->Transform().SetLocalRotation(line.LocalRotation());

    Material& material = lineRenderer->GetMaterial();
    material.SetColor("_Base_Colour", look.baseColor);
    material.SetColor("_Scroll_Colour", look.scrollColor);
    material.SetNumber("_Is_Chain", look.isChain);
    material.SetNumber("_Length", std::round(length / (look.width * (look.isChain ? 1.6f : markLength))));
    marksPerSecond = look.invertScrollDirection ? -look.scrollSpeed : look.scrollSpeed;
    pulsesPerSecond = look.pulseSpeed;

    startDotMeshRenderer->Object().SetActive(isFirst);
    ShowDot(*startDotMeshRenderer, startTile, look.originDotWidth, look);
    ShowDot(*endDotMeshRenderer, endTile, look.dotWidth, look);
}

void TemplateMapLineSection::ShowDot(MeshRenderer& dot, const WarTile& tile, float width,
                                     const MapLineSettings& look) {
    dot.Transform().SetPosition(Over(tile.GetTilePosition()));
    dot.Transform().SetLocalScale({width, 1.0f, width});
    dot.GetMaterial().SetColor("_Colour", look.dotColor);
    dot.GetMaterial().SetColor("_Pulse_Colour", look.pulseColor);
    dot.GetMaterial().SetNumber("_Pulse", 0.0f);
}

void TemplateMapLineSection::OnFrame() {
    const auto partOf = [](float timesPerSecond) {
        return static_cast<float>(
            std::fmod(DecorationTime::Seconds() * static_cast<double>(timesPerSecond), 1.0));
    };
    if (marksPerSecond != 0.0f)
        lineRenderer->GetMaterial().SetNumber("_Scrolled", partOf(marksPerSecond));
    if (pulsesPerSecond == 0.0f)
        return;
    const float pulse = 0.5f - 0.5f * std::cos(glm::radians(360.0f * partOf(pulsesPerSecond)));
    for (const Ref<MeshRenderer>& dot : {startDotMeshRenderer, endDotMeshRenderer})
        dot->GetMaterial().SetNumber("_Pulse", pulse);
}
