#include "map/panels/TemplateInteractionButton.h"

#include "flow/GameFlowManager.h"
#include "flow/WarRequests.h"
#include "map/TokenManager.h"
#include "map/panels/TokenIndicatorPanel.h"
#include "map/panels/TokenInteractionPanel.h"
#include "narrative/records/flow/BillData.h"
#include "narrative/records/flow/ConversationData.h"
#include "narrative/records/flow/DecisionData.h"
#include "narrative/records/flow/ReportData.h"
#include "narrative/records/flow/WarFragmentData.h"
#include "platform/scene/Description.h"
#include "platform/ui/Button.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "saves/PersistenceManager.h"
#include "ui/framework/panels/Panels.h"
#include "ui/framework/texts/StringExtensions.h"
#include "ui/story/BillPanel.h"
#include "ui/story/ConversationPanel.h"
#include "ui/story/DecisionPanel.h"
#include "ui/story/ReportPanel.h"
#include "util/Log.h"
#include "util/Managers.h"

#include <algorithm>

static const ComponentClass<TemplateInteractionButton> registration;

// In the order of the types.
static const AssetPath& IconOf(ConversationProperties::ConversationType type) {
    static constexpr AssetPath IconSet::*icons[] = {
        &IconSet::categoryAdministration, &IconSet::categoryEconomy,  &IconSet::categoryDiplomacy,
        &IconSet::categoryInfrastructure, &IconSet::categoryPersonal, &IconSet::categoryOrder,
        &IconSet::categoryWelfare};
    return Panels::Instance()->GetIconSet().*icons[static_cast<int>(type)];
}

void TemplateInteractionButton::Describe(Description<TemplateInteractionButton>& description) {
    using Self = TemplateInteractionButton;
    description
        .Fields<&Self::button, &Self::tooltip, &Self::putAsideTooltip, &Self::interactionButtonReportTitle,
                &Self::titleText, &Self::subtitleText, &Self::iconImage, &Self::canvasGroup>()
        .Operations<&Self::OnClick>();
}

void TemplateInteractionButton::Setup(const Ref<StoryFragmentData>& storyFragment) {
    currentStoryFragmentData = storyFragment;
    currentReportData = nullptr;
    const IconSet& icons = Panels::Instance()->GetIconSet();
    if (const auto conversation = RefCast<ConversationData>(storyFragment)) {
        const ConversationProperties& properties = conversation->conversationProperties;
        Fill(properties.title, properties.subtitle, IconOf(properties.type));
    } else if (const auto bill = RefCast<BillData>(storyFragment)) {
        Fill(bill->billProperties.hubTitle, bill->billProperties.hubDescription, icons.bill);
    } else if (const auto decision = RefCast<DecisionData>(storyFragment)) {
        Fill(decision->decisionProperties.hubTitle, decision->decisionProperties.hubDescription,
             icons.decision);
    } else if (const auto war = RefCast<WarFragmentData>(storyFragment)) {
        Fill(war->warFragmentProperties.hubWarFragmentTitle,
             war->warFragmentProperties.hubWarFragmentSubtitle, icons.categoryMilitary);
    }
    SetUsable(!Panels::Instance()->IsShowing<ContinueCenterPanel>());
}

void TemplateInteractionButton::Setup(const Ref<ReportData>& report) {
    currentReportData = report;
    currentStoryFragmentData = nullptr;
    Fill(interactionButtonReportTitle, report->reportProperties.title,
         Panels::Instance()->GetIconSet().report);
    SetUsable(true);
}

void TemplateInteractionButton::Fill(const std::string& title, const std::string& subtitle,
                                     const AssetPath& icon) {
    titleText->SetText(StringExtensions::ToVariableFormatted(title));
    subtitleText->SetText(StringExtensions::ToVariableFormatted(subtitle));
    iconImage->SetPicturePath(icon);
}

void TemplateInteractionButton::SetUsable(bool isUsable) {
    canvasGroup->SetOpacity(isUsable ? 1.0f : 0.5f);
    canvasGroup->SetInteractable(isUsable);
    button->SetInteractable(isUsable);
    tooltip->SetActive(!isUsable && !IsPutAside());
    putAsideTooltip->SetActive(!isUsable && IsPutAside());
}

bool TemplateInteractionButton::IsPutAside() const {
    return std::ranges::any_of(Managers::Instance()->GameFlowManager()->RunningParts(),
                               [&](const Ref<RunningPart>& part) {
                                   return part->fragment && part->fragment == currentStoryFragmentData;
                               });
}

void TemplateInteractionButton::OnClick() {
    const Ref<Panels> panels = Panels::Instance();
    if (!panels->TokenInteractionPanel()->IsShowing())
        return;
    Managers::Instance()->TokenManager()->DeselectAllTokens();
    panels->TokenInteractionPanel()->Hide();
    if (panels->TokenIndicatorPanel())
        panels->TokenIndicatorPanel()->Hide();
    Open();
}

void TemplateInteractionButton::Open() {
    const Ref<Panels> panels = Panels::Instance();
    if (currentReportData) {
        if (panels->ReportPanel())
            panels->ReportPanel()->SetupDefault(currentReportData);
        return;
    }
    if (!currentStoryFragmentData) {
        Log::Error("There is no data attached to the interaction button");
        return;
    }
    Play(currentStoryFragmentData);
}

// What the last part still brings about comes first, and may be another one.
Sequence TemplateInteractionButton::Play(Ref<StoryFragmentData> fragment) {
    const Ref<GameFlowManager> flow = Managers::Instance()->GameFlowManager();
    co_await Until([] {
        const Ref<GameFlowManager> story = Managers::Instance()->GameFlowManager();
        return story->IsAtRest() || story->IsStoryFragmentActive();
    });
    if (flow->IsStoryFragmentActive())
        co_return;
    PersistenceManager::Instance()->CreateCheckpoint();
    const Ref<Panels> panels = Panels::Instance();
    if (const auto conversation = RefCast<ConversationData>(fragment))
        panels->ConversationPanel()->Setup(conversation);
    else if (const auto bill = RefCast<BillData>(fragment))
        panels->BillPanel()->Setup(bill);
    else if (const auto decision = RefCast<DecisionData>(fragment))
        panels->DecisionPanel()->Setup(decision);
    else if (const auto war = RefCast<WarFragmentData>(fragment))
        WarRequests::PlayPhase(war);
}
