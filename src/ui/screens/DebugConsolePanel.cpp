#include "ui/screens/DebugConsolePanel.h"

#include "core/GameManager.h"
#include "narrative/scripting/ArticyLuaHelper.h"
#include "platform/device/Device.h"
#include "platform/dialogue/DialogueState.h"
#include "platform/input/Input.h"
#include "platform/scene/Description.h"
#include "platform/tween/Tween.h"
#include "platform/ui/InputField.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/ScrollView.h"
#include "platform/ui/Text.h"
#include "ui/framework/panels/Panels.h"
#include "util/Log.h"

#include <algorithm>
#include <array>

static const ComponentClass<DebugConsolePanel> registration;
static const PanelClass<DebugConsolePanel> slot;

void DebugConsolePanel::Describe(Description<DebugConsolePanel>& description) {
    using Self = DebugConsolePanel;
    description.Inherits<PopupPanel>()
        .Fields<&Self::inputField, &Self::outputText, &Self::outputView, &Self::containerRect>()
        .Operations<&Self::OnEndEdit, &Self::OnValueChanged>();
}

// --- showing

void DebugConsolePanel::OnFrame() {
    if (!Device::IsDevelopmentBuild() || GameManager::IsPaused() || !Input::WasPressed(Control::BackQuote))
        return;
    if (IsShowing())
        Hide();
    else
        Show();
}

void DebugConsolePanel::Move(bool isIn) {
    PopupPanel::Move(isIn);
    Tween::SlideY(containerRect, isIn ? -containerRect->Height() : 0.0f, animationSettings);
}

void DebugConsolePanel::OnShown() {
    inputField->SetTextSilently("");
    inputField->Activate();
}

void DebugConsolePanel::OnHidden() {
    inputField->Deactivate();
}

// The key that opens and closes the console also writes its sign.
void DebugConsolePanel::OnValueChanged(const std::string& text) {
    std::string command = text;
    if (std::erase(command, '`') > 0)
        inputField->SetTextSilently(command);
}

// --- commands

// Typing also ends where the player clicks elsewhere.
void DebugConsolePanel::OnEndEdit(const std::string& text) {
    const bool isEntered = Input::IsHeld(Control::Enter) || Input::IsHeld(Control::KeypadEnter);
    if (!IsShowing() || !isEntered || text.empty())
        return;
    const std::string command = text;
    DisplayConsoleMessage("\n" + command);
    ExecuteInstruction(command);
    inputField->SetTextSilently("");
    inputField->Activate();
}

static bool IsCondition(std::string_view command) {
    constexpr std::array<std::string_view, 6> comparisons = {"==", "&&", "!=", ">", "<", "||"};
    return std::ranges::any_of(
        comparisons, [&](std::string_view sign) { return command.find(sign) != std::string_view::npos; });
}

// The story's runtime keeps errors to itself, unless it is asked for them.
void DebugConsolePanel::ExecuteInstruction(const std::string& command) {
    const std::string lua = ArticyLuaHelper::ConvertExpression(command);
    const bool isCondition = IsCondition(command);
    const std::string error = DialogueState::RunReporting(isCondition ? "return " + lua : lua);
    if (!error.empty())
        DisplayErrorMessage(error);
    else if (isCondition)
        DisplayConsoleMessage(ArticyLuaHelper::IsTrue(command) ? "\nTrue" : "\nFalse");
    else
        DisplayConsoleMessage("\n" + command + " executed");
}

void DebugConsolePanel::DisplayErrorMessage(const std::string& error) {
    Log::Error("Something went wrong in the Debug Console: " + error);
    DisplayConsoleMessage("\nSomething went wrong");
}

void DebugConsolePanel::DisplayConsoleMessage(const std::string& message) {
    outputText->SetText(outputText->GetText() + message);
    outputView->SetVerticalPosition(0.0f);
}
