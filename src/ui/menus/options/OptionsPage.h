#pragma once

#include "ui/framework/panels/IMenuPage.h"
#include "ui/menus/options/OptionsManager.h"

#include <string_view>
#include <vector>

class Button;
class TemplateOption;

// The page on which the player changes the options, a row for each that OptionsManager offers.
//
// Volumes are heard at once. Everything else is only noted, and set when the player has applied it.
class OptionsPage : public Component, public IMenuPage {
public:
    static void Describe(Description<OptionsPage>& description);

    void Open() override { Setup(); }
    // Asks about what was noted and not applied.
    void Close() override;
    // Shows what is set, and forgets what was noted.
    void Setup();
    void ApplySettings();

protected:
    void OnCreated() override;

private:
    struct Change {
        const OptionsManager::Option* option;
        float value;
    };

    void OnApplyClick();
    void OnRestoreDefaultsClick();
    void OnValueChanged(const OptionsManager::Option& option, float value);
    void OnResolutionsChanged();

    void AddRow(const OptionsManager::Option& option);
    TemplateOption* RowOf(std::string_view key) const;
    void ChoosePreset(int index);
    void ShowCustomPreset();
    void Stage(const OptionsManager::Option& option, float value);
    void Unstage(const OptionsManager::Option& option);
    void RestResolution();

    std::vector<Ref<SceneObject>> groups; // as OptionsManager::Group counts them
    Ref<SceneObject> templateOption;
    Ref<Button> applyButton;
    std::vector<Ref<TemplateOption>> rows;
    std::vector<Change> staged; // one for each option at most, the latest last
};
