#include "ui/framework/prompts/PlayerPrompt.h"

#include "core/GameManager.h"
#include "ui/framework/panels/Panels.h"
#include "ui/framework/prompts/ConfirmationPanel.h"

#include <utility>

namespace {

using Prompt = ConfirmationPanel::BaseConfirmationPanelData;

bool AreAlike(const Prompt& one, const Prompt& other) {
    return one.titleData == other.titleData && one.subtitleData == other.subtitleData;
}

// Several saves in a row may fail for one reason: that is told once.
Task<> ShowOnceSceneStands(Ref<ConfirmationPanel::ConfirmationPanelData> data) {
    while (!GameManager::IsReady() || GameManager::IsChangingScene())
        co_await Milliseconds{100};
    const Ref<Panels> panels = Panels::Instance();
    if (!panels || !panels->ConfirmationPanel())
        co_return;
    const Ref<Prompt> shown = panels->ConfirmationPanel()->CurrentPanelData();
    if (!shown || !AreAlike(*shown, *data))
        panels->ConfirmationPanel()->Setup(data);
}

Ref<ConfirmationPanel::ConfirmationPanelData> YesOrNo(std::function<void()> onYes,
                                                      std::function<void()> onNo) {
    const auto data = MakeShared<ConfirmationPanel::ConfirmationPanelData>();
    data->buttonTextData_1 = "No";
    data->buttonAction_1 = std::move(onNo);
    data->buttonTextData_2 = "Yes";
    data->buttonAction_2 = std::move(onYes);
    return data;
}

} // namespace

void PlayerPrompt::Warn(const std::string& title, const std::string& text, const std::string& remedy,
                        std::function<void()> onRemedy) {
    const auto data = MakeShared<ConfirmationPanel::ConfirmationPanelData>();
    data->titleData = title;
    data->subtitleData = text;
    data->buttonTextData_1 = "OK";
    data->buttonTextData_2 = remedy;
    data->buttonAction_2 = std::move(onRemedy);
    data->severityType = ConfirmationPanel::SeverityType::Warning;
    ShowOnceSceneStands(data);
}

void PlayerPrompt::Tell(const std::string& message) {
    const auto data = MakeShared<ConfirmationPanel::ConfirmationPanelData>();
    data->subtitleData = message;
    data->buttonTextData_2 = "OK";
    Panels::Instance()->ConfirmationPanel()->Setup(data);
}

void PlayerPrompt::Ask(const std::string& question, std::function<void()> onYes, std::function<void()> onNo) {
    const auto data = YesOrNo(std::move(onYes), std::move(onNo));
    data->subtitleData = question;
    Panels::Instance()->ConfirmationPanel()->Setup(data);
}

void PlayerPrompt::AskAsTitle(const std::string& question, std::function<void()> onYes) {
    const auto data = YesOrNo(std::move(onYes), {});
    data->titleData = question;
    Panels::Instance()->ConfirmationPanel()->Setup(data);
}
