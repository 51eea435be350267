#include "ui/hud/navigation/TemplatePanelToggle.h"

#include "map/TokenManager.h"
#include "narrative/records/choices/ReusableDecreesPanelData.h"
#include "narrative/records/hud/GraphPanelData.h"
#include "narrative/records/hud/ReminderPanelData.h"
#include "narrative/records/hud/WarProductionPanelData.h"
#include "platform/scene/Description.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "platform/ui/Toggle.h"
#include "ui/framework/texts/StringExtensions.h"
#include "ui/hud/navigation/IToggledPanel.h"
#include "util/Managers.h"

static const ComponentClass<TemplatePanelToggle> registration;

void TemplatePanelToggle::Describe(Description<TemplatePanelToggle>& description) {
    using Self = TemplatePanelToggle;
    description.Inherits<PanelToggle>()
        .Fields<&Self::waitingNote, &Self::defaultIcon, &Self::selectedIcon, &Self::graphPanelIcon,
                &Self::reminderPanelIcon, &Self::reusableDecreesPanelIcon, &Self::warProductionPanelIcon>();
}

void TemplatePanelToggle::Setup(const Ref<NarrativeRecord>& shownRecord, const Ref<IRecordPanel>& panel) {
    record = shownRecord;
    recordPanel = panel;
    defaultIcon->SetPicturePath(Icon());
    selectedIcon->SetPicturePath(Icon());
    Follow(RefCast<IUIPanel>(panel));
}

void TemplatePanelToggle::SetTitle(const std::string& title) {
    tooltip->SetText(StringExtensions::ToVariableFormatted(title));
}

void TemplatePanelToggle::SetInteractableState(bool isInteractable) {
    Object().Get<Toggle>()->SetInteractable(isInteractable);
    defaultIcon->SetOpacity(isInteractable ? 1.0f : 0.5f);
    waitingNote->SetActive(!isInteractable);
}

bool TemplatePanelToggle::IsInteractable() const {
    return Object().Get<Toggle>()->IsInteractable();
}

bool TemplatePanelToggle::IsGraphPanelToggle() const {
    return static_cast<bool>(RefCast<GraphPanelData>(record));
}
bool TemplatePanelToggle::IsReminderPanelToggle() const {
    return static_cast<bool>(RefCast<ReminderPanelData>(record));
}
bool TemplatePanelToggle::IsReusableDecreesPanelToggle() const {
    return static_cast<bool>(RefCast<ReusableDecreesPanelData>(record));
}
bool TemplatePanelToggle::IsWarProductionPanelToggle() const {
    return static_cast<bool>(RefCast<WarProductionPanelData>(record));
}

const AssetPath& TemplatePanelToggle::Icon() const {
    if (IsGraphPanelToggle())
        return graphPanelIcon;
    if (IsReminderPanelToggle())
        return reminderPanelIcon;
    return IsReusableDecreesPanelToggle() ? reusableDecreesPanelIcon : warProductionPanelIcon;
}

void TemplatePanelToggle::OpenPanel() {
    Managers::Instance()->TokenManager()->DeselectAllTokens();
    recordPanel->ShowRecord(record);
}

bool TemplatePanelToggle::IsPanelOpen() const {
    return recordPanel->ShownRecord() == record;
}
