#include "ui/screens/QuietMoment.h"

#include "core/GameManager.h"
#include "flow/GameFlowManager.h"
#include "ui/framework/panels/Panels.h"
#include "ui/framework/panels/Visibility.h"
#include "ui/hud/HUDPanel.h"
#include "ui/menus/MainMenuPanel.h"
#include "util/Managers.h"

namespace {

// Between two parts of a story the map is seen for a moment, too.
constexpr int lookCount = 3;
constexpr Milliseconds betweenLooks{100};

bool IsTitlePageOpen(const Panels& panels) {
    const Ref<MainMenuPanel> menu = panels.MainMenuPanel();
    return !menu || (menu->IsOnTitlePage() && !panels.IsCovered(*menu));
}

bool IsMapOpen(const Panels& panels) {
    const Ref<HUDPanel> bar = panels.HUDPanel();
    const Ref<GameFlowManager> flow = Managers::Instance()->GameFlowManager();
    return (!bar || (bar->IsShowing() && !panels.IsCovered(*bar))) && !panels.IsAnyRightPanelShowing() &&
           !panels.IsShowing<TokenInteractionPanel>() && (!flow || flow->IsAtRest()) &&
           !GameManager::IsInWarOperation();
}

} // namespace

bool QuietMoment::IsNow() {
    const Ref<Panels> panels = Panels::Instance();
    if (!GameManager::IsReady() || GameManager::IsChangingScene() || panels->IsAnyCenterPanelShowing() ||
        panels->IsPromptShowing())
        return false;
    return GameManager::Instance()->IsInMainMenu() ? IsTitlePageOpen(*panels) : IsMapOpen(*panels);
}

Task<> QuietMoment::Await(Ref<Referable> owner, std::function<void()> action) {
    for (int quiet = 0; owner && quiet < lookCount; quiet = IsNow() ? quiet + 1 : 0)
        co_await betweenLooks;
    if (owner)
        action();
}

void QuietMoment::AwaitUnlessOpen(const Ref<Component>& page, std::function<void()> tell) {
    if (page && IsOpen(page->Object()))
        tell();
    else
        Await(Panels::Instance(), std::move(tell));
}
