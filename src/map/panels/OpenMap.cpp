#include "map/panels/OpenMap.h"

#include "online/ui/ProfileHUDPanel.h"
#include "platform/ui/RectTransform.h"
#include "ui/framework/panels/Panels.h"
#include "ui/hud/BottomLeftPanel.h"
#include "ui/hud/ContinueButtonPanel.h"
#include "ui/hud/HUDPanel.h"
#include "ui/hud/NotificationPanel.h"
#include "ui/hud/navigation/NavigationPanel.h"
#include "ui/screens/ContinueCenterPanel.h"

#include <algorithm>

namespace {

template <typename Panel>
Rectangle AreaOf(const Ref<Panel>& panel, const RectTransform& screen) {
    const Rectangle covered = panel ? panel->CoveredArea() : Rectangle{};
    return {screen.FromScreen(covered.low), screen.FromScreen(covered.high)};
}

bool IsInReach(const Rectangle& button, glm::vec2 place, float reach) {
    return !button.IsEmpty() && Rectangle{button.low - reach, button.high + reach}.Contains(place);
}

} // namespace

OpenMap::OpenMap(const RectTransform& screen, float topBarHeight)
    : betweenBars(screen.Area()), plateCorner(betweenBars.low) {
    const Ref<Panels> panels = Panels::Instance();
    betweenBars.high.y -= topBarHeight;
    if (const Ref<HUDPanel> bar = panels->HUDPanel(); bar && bar->IsShowing()) // taller with large letters
        betweenBars.high.y = std::min(betweenBars.high.y,
                                      screen.FromScreen(RectTransform::Of(bar->Object()).WorldArea().low).y);
    if (const Ref<NavigationPanel> bar = panels->NavigationPanel())
        betweenBars.low.x = std::max(betweenBars.low.x, screen.FromScreen({bar->RightEdge(), 0.0f}).x);
    if (const Ref<BottomLeftPanel> portrait = panels->BottomLeftPanel())
        plateCorner = screen.FromScreen(portrait->PlateCorner());
    notes = AreaOf(panels->NotificationPanel(), screen);
    buttons = {AreaOf(panels->ProfileHUDPanel(), screen), AreaOf(panels->ContinueCenterPanel(), screen),
               AreaOf(panels->ContinueButtonPanel(), screen)};
}

bool OpenMap::Shows(glm::vec2 place, float reach) const {
    const bool isUnderPlate = place.x < plateCorner.x && place.y < plateCorner.y;
    return betweenBars.Contains(place) && !isUnderPlate && !notes.Contains(place) &&
           std::ranges::none_of(buttons,
                                [&](const Rectangle& button) { return IsInReach(button, place, reach); });
}

glm::vec2 OpenMap::ClearOfButtons(glm::vec2 place, float reach) const {
    for (const Rectangle& button : buttons)
        if (IsInReach(button, place, reach))
            place.y = button.high.y + reach;
    return place;
}
