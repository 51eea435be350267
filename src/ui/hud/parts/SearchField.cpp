#include "ui/hud/parts/SearchField.h"

#include "platform/scene/Description.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/Characters.h"
#include "platform/ui/InputField.h"
#include "ui/framework/focus/FocusablePanelComponent.h"
#include "ui/hud/SidePanel.h"

static const ComponentClass<SearchField> registration;

void SearchField::Describe(Description<SearchField>& description) {
    description.Fields<&SearchField::inputField, &SearchField::list, &SearchField::results>();
}

void SearchField::OnCreated() {
    inputField->onValueChanged.Add(this, &SearchField::OnValueChanged);
    if (SidePanel* panel = Object().GetInParents<SidePanel>())
        panel->onShow.Add(this, [this] { inputField->SetText(""); });
}

void SearchField::OnValueChanged(const std::string& text) {
    list->SetActive(text.empty());
    results->SetActive(!text.empty());
    if (const Ref<FocusablePanelComponent> focus = Object().GetInParents<FocusablePanelComponent>())
        focus->SetScrollingForScrollRect(); // each has its own view
    onSearch.Raise(text);
}

void SearchField::SearchAgain() {
    if (!inputField->GetText().empty())
        onSearch.Raise(inputField->GetText());
}

bool SearchField::IsEditing() const {
    return inputField->IsEditing();
}

bool SearchField::Holds(std::string_view text, std::string_view sought) {
    return WithoutCase(text).find(WithoutCase(sought)) != std::string::npos;
}
