#include "ui/menus/options/OptionsPage.h"

#include "platform/scene/Description.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/Button.h"
#include "ui/framework/prompts/PlayerPrompt.h"
#include "ui/menus/options/TemplateOption.h"
#include "util/Platform.h"

#include <algorithm>
#include <cmath>
#include <utility>

static const ComponentClass<OptionsPage> registration;

void OptionsPage::Describe(Description<OptionsPage>& description) {
    using Self = OptionsPage;
    description.Fields<&Self::groups, &Self::templateOption, &Self::applyButton>()
        .Operations<&Self::OnApplyClick, &Self::OnRestoreDefaultsClick>();
}

// --- rows

void OptionsPage::OnCreated() {
    for (const OptionsManager::Option& option : OptionsManager::Options())
        if (option.IsOffered())
            AddRow(option);
    OptionsManager::Find()->RegisterToOnResolutionsChanged(this, &OptionsPage::OnResolutionsChanged);
}

void OptionsPage::AddRow(const OptionsManager::Option& option) {
    SceneObject& group = *groups.at(static_cast<std::size_t>(option.offer.group));
    auto& row = *templateOption->Copy(&group).Get<TemplateOption>();
    row.Object().SetActive(true);
    row.Setup(option, *OptionsManager::Find());
    row.onChanged.Add(Ref<Referable>(this), [this, &option](float value) { OnValueChanged(option, value); });
    rows.emplace_back(&row);
}

TemplateOption* OptionsPage::RowOf(std::string_view key) const {
    for (const Ref<TemplateOption>& row : rows)
        if (row->GetOption().key == key)
            return row.Get();
    return nullptr;
}

void OptionsPage::Setup() {
    const Ref<OptionsManager> options = OptionsManager::Find();
    for (const Ref<TemplateOption>& row : rows)
        row->ShowValue(row->GetOption().value(*options), *options);
    staged.clear();
    applyButton->SetInteractable(false);
    RestResolution();
}

// The size that was noted counted in the list before.
void OptionsPage::OnResolutionsChanged() {
    TemplateOption* row = RowOf("Resolution");
    if (!row)
        return;
    const Ref<OptionsManager> options = OptionsManager::Find();
    row->ShowValue(row->GetOption().value(*options), *options);
    Unstage(row->GetOption());
}

// Borderless, the window has the display's own size.
void OptionsPage::RestResolution() {
    TemplateOption* resolution = RowOf("Resolution");
    const TemplateOption* window = RowOf("WindowModeIndex");
    if (resolution && window)
        resolution->SetResting(OptionsManager::GetWindowedMode(window->GetChoice()) ==
                               Window::Mode::Borderless);
}

// --- changes

void OptionsPage::OnValueChanged(const OptionsManager::Option& option, float value) {
    if (option.offer.group == OptionsManager::Group::Sound)
        return option.set(*OptionsManager::Find(), value);
    Stage(option, value);
    if (option.key == std::string_view("GraphicsIndex"))
        return ChoosePreset(static_cast<int>(value));
    if (option.inPreset)
        ShowCustomPreset();
    RestResolution();
    applyButton->SetInteractable(true);
}

void OptionsPage::ChoosePreset(int index) {
    if (index == OptionsManager::customPreset)
        return;
    const Ref<OptionsManager> options = OptionsManager::Find();
    const GraphicOptionsPreset& preset = *options->GraphicPresets().at(static_cast<std::size_t>(index));
    for (const OptionsManager::Option& option : OptionsManager::Options()) {
        if (!option.inPreset || (option.isForDesktops && Platform::IsMobile()))
            continue;
        Stage(option, option.inPreset(preset));
        if (TemplateOption* row = RowOf(option.key))
            row->ShowValue(option.inPreset(preset), *options);
    }
    applyButton->SetInteractable(true);
}

void OptionsPage::ShowCustomPreset() {
    TemplateOption* presets = RowOf("GraphicsIndex");
    if (presets->GetChoice() == OptionsManager::customPreset)
        return;
    presets->ShowValue(OptionsManager::customPreset, *OptionsManager::Find());
    Stage(presets->GetOption(), OptionsManager::customPreset);
}

void OptionsPage::Stage(const OptionsManager::Option& option, float value) {
    Unstage(option);
    staged.push_back({&option, value});
}

void OptionsPage::Unstage(const OptionsManager::Option& option) {
    std::erase_if(staged, [&](const Change& change) { return change.option == &option; });
}

// Who has tried something and set it back is asked nothing.
void OptionsPage::Close() {
    constexpr float noticeable = 0.001f; // a slider's way there and back may end a little beside
    const Ref<OptionsManager> options = OptionsManager::Find();
    const bool isAnyNew = std::ranges::any_of(staged, [&](const Change& change) {
        return std::abs(change.value - change.option->value(*options)) > noticeable;
    });
    if (isAnyNew)
        OnApplyClick();
}

void OptionsPage::OnApplyClick() {
    PlayerPrompt::Ask(
        "Are you sure you want to keep the settings?", [this] { ApplySettings(); }, [this] { Setup(); });
}

void OptionsPage::ApplySettings() {
    const Ref<OptionsManager> options = OptionsManager::Find();
    for (const Change& change : std::exchange(staged, {}))
        change.option->set(*options, change.value);
    applyButton->SetInteractable(false);
}

void OptionsPage::OnRestoreDefaultsClick() {
    PlayerPrompt::Ask("Are you sure you want to restore defaults?", [this] {
        OptionsManager::Find()->RestoreDefaults();
        Setup();
    });
}
