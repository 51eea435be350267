#pragma once

#include "ui/framework/panels/PopupPanel.h"

#include <string>
#include <string_view>

class InputField;
class RectTransform;
class ScrollView;
class Text;

// For development: asks the running story, and changes it. The back-quote key opens and closes it.
class DebugConsolePanel : public PopupPanel {
public:
    static void Describe(Description<DebugConsolePanel>& description);

    int FocusPriority() const override { return 1; }

    // What compares is a condition and is answered with "True" or "False"; anything else is carried out, all
    // of it at once.
    void ExecuteInstruction(const std::string& command);
    void DisplayConsoleMessage(const std::string& message);

protected:
    void OnFrame() override;
    void Move(bool isIn) override;
    void OnShown() override;
    void OnHidden() override;

private:
    void OnEndEdit(const std::string& text);
    void OnValueChanged(const std::string& text);
    void DisplayErrorMessage(const std::string& error);

    Ref<InputField> inputField;
    Ref<Text> outputText;
    Ref<ScrollView> outputView;
    Ref<RectTransform> containerRect;
};
