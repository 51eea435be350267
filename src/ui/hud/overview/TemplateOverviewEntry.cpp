#include "ui/hud/overview/TemplateOverviewEntry.h"

#include "narrative/records/reading/PolicyData.h"
#include "narrative/records/reading/SituationData.h"
#include "platform/scene/Description.h"
#include "platform/ui/Text.h"
#include "platform/ui/Toggle.h"
#include "ui/framework/looks/NotificationIcon.h"
#include "ui/framework/panels/Panels.h"
#include "ui/framework/texts/StringExtensions.h"
#include "ui/hud/NotificationPanel.h"
#include "ui/hud/overview/OverviewPanel.h"

#include <algorithm>
#include <array>

static const ComponentClass<TemplateOverviewEntry> registration;

namespace {

template <typename Record>
void SetAsSeen(const Ref<Record>& record, Event<Ref<Record>, bool> NotificationPanel::*onMarked) {
    if (!record->IsNotificationActive())
        return;
    record->SetIsNotificationActive(false);
    if (const Ref<NotificationPanel> notifications = Panels::Instance()->NotificationPanel())
        (notifications.Get()->*onMarked).Raise(record, false);
}

} // namespace

void TemplateOverviewEntry::Describe(Description<TemplateOverviewEntry>& description) {
    using Self = TemplateOverviewEntry;
    description
        .Fields<&Self::toggle, &Self::notificationIcon, &Self::entryTitle, &Self::paragraphText,
                &Self::strokes, &Self::defaultEntryColor, &Self::lowSeverityColor, &Self::mediumSeverityColor,
                &Self::highSeverityColor>()
        .Operations<&Self::OnValueChanged>();
}

void TemplateOverviewEntry::Setup(const Ref<PolicyData>& policy, int paragraph) {
    const PolicyProperties& words = policy->policyProperties;
    ShowWords(words.title, words.description, policy->IsNotificationActive());
    setAsSeen = [policy] { SetAsSeen(policy, &NotificationPanel::onIsPolicyNotificationActiveChange); };
    entryTitle->SetColor(defaultEntryColor);
    paragraphText->SetText("§ " + std::to_string(paragraph));
    strokes->SetActive(false);
}

void TemplateOverviewEntry::Setup(const Ref<SituationData>& situation) {
    const SituationProperties& words = situation->situationProperties;
    ShowWords(words.title, words.description, situation->IsNotificationActive());
    setAsSeen = [situation] {
        SetAsSeen(situation, &NotificationPanel::onIsSituationNotificationActiveChange);
    };
    paragraphText->Object().SetActive(false);
    ShowGravity(static_cast<std::size_t>(words.situationSeverity));
}

void TemplateOverviewEntry::ShowWords(const std::string& title, const std::string& description, bool isNew) {
    titleText = title;
    descriptionText = description;
    entryTitle->SetText(StringExtensions::ToVariableFormatted(title));
    notificationIcon->SetShowing(isNew);
}

void TemplateOverviewEntry::ShowGravity(std::size_t degree) {
    const std::array colors{&lowSeverityColor, &mediumSeverityColor, &highSeverityColor};
    const Color& color = *colors[std::min<std::size_t>(degree, colors.size() - 1)];
    entryTitle->SetColor(color);
    std::size_t place = 0;
    for (SceneObject* stroke : strokes->Children()) {
        stroke->Get<Graphic>()->SetColor(color);
        stroke->SetActive(place++ <= degree);
    }
}

void TemplateOverviewEntry::OnValueChanged(bool isChosen) {
    if (!isChosen)
        return;
    setAsSeen();
    notificationIcon->Hide();
    Panels::Instance()->OverviewPanel()->SetOverviewEntryDetailsText(titleText, descriptionText);
}
