#include "core/util/PlayerPrompt.h"

#include "core/startup/GameManager.h"
#include "ui/framework/ConfirmationPanel.h"
#include "ui/framework/Panels.h"

namespace {

Task<> ShowOnceSceneStands(Ref<ConfirmationPanel::ConfirmationPanelData> data) {
    while (!GameManager::IsReady() || GameManager::IsChangingScene())
        co_await Milliseconds{100};
    const Ref<Panels> panels = Panels::Instance();
    if (panels && panels->ConfirmationPanel())
        panels->ConfirmationPanel()->Setup(data);
}

} // namespace

void PlayerPrompt::Warn(const std::string& title, const std::string& text) {
    const auto data = MakeShared<ConfirmationPanel::ConfirmationPanelData>();
    data->titleData = title;
    data->subtitleData = text;
    data->buttonTextData_1 = "OK";
    data->severityType = ConfirmationPanel::SeverityType::Warning;
    ShowOnceSceneStands(data);
}
