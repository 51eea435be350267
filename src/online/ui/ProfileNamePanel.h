#pragma once

#include "ui/framework/panels/LetterPanel.h"

#include <optional>
#include <string>

class Button;
class InputField;
class Text;

// Asks account holders for a profile name: once, and again when theirs has been banned.
class ProfileNamePanel : public LetterPanel {
public:
    enum class ProfileNameType { EnterProfileName = 0, InvalidProfileName = 1 };

    static void Describe(Description<ProfileNamePanel>& description);

    // Opens in a quiet moment if it is needed, and closes if it no longer is.
    void Setup();
    // Only a name closes it.
    void OnCloseButtonClick() override {}

protected:
    void OnCreated() override;
    void OnLateFrame() override;

private:
    static std::optional<ProfileNameType> FindNeed();
    void Ask();
    void OnProfileNameInputFieldValueChanged(const std::string& text);
    void OnNameWritten();
    void OnConfirmButtonClick();

    Ref<Text> title;
    Ref<Text> description;
    std::string enterProfileNameTitle;
    std::string enterProfileNameDescription;
    std::string invalidProfileNameTitle;
    std::string invalidProfileNameDescription;
    Ref<InputField> profileNameInputField;
    Ref<Text> errorText;
    Ref<Button> confirmButton;
};
