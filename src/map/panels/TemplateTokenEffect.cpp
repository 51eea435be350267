#include "map/panels/TemplateTokenEffect.h"

#include "core/GameManager.h"
#include "map/TokenManager.h"
#include "map/panels/TokenInformationPanel.h"
#include "narrative/ArticyDataManager.h"
#include "narrative/records/map/TokenData.h"
#include "narrative/records/map/TokenStatusEffectData.h"
#include "platform/scene/Description.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "ui/framework/looks/NotificationIcon.h"
#include "ui/framework/looks/StoryPicture.h"
#include "ui/framework/panels/Panels.h"
#include "ui/framework/texts/StringExtensions.h"
#include "ui/hud/NotificationPanel.h"
#include "ui/hud/codex/CodexPanel.h"
#include "util/Log.h"
#include "util/Managers.h"
#include "util/SContentCreator.h"

static const ComponentClass<TemplateTokenEffect> registration;

void TemplateTokenEffect::Describe(Description<TemplateTokenEffect>& description) {
    using Self = TemplateTokenEffect;
    description.Fields<&Self::effectImage, &Self::buttonBackground, &Self::tooltipTitle,
                       &Self::tooltipSubtitle, &Self::backgroundProgress, &Self::backgroundProgressFill,
                       &Self::button, &Self::notificationIcon>();
}

void TemplateTokenEffect::OnCreated() {
    if (const Ref<NotificationPanel> notifications = Panels::Instance()->NotificationPanel())
        notifications->onIsTokenEffectNotificationActiveChange.Add(
            this, &TemplateTokenEffect::OnTokenEffectNotificationActiveChange);
    GameManager::Instance()->RegisterToOnInputTypeChanged(this, &TemplateTokenEffect::RefreshButton);
}

// A gamepad reads the note by choosing the seal.
void TemplateTokenEffect::RefreshButton() {
    button->SetInteractable(leadsSomewhere || GameManager::IsCurrentInputGamepad());
}

bool TemplateTokenEffect::Setup(const std::string& statusEffectName) {
    const Ref<TokenStatusEffectData> found = ArticyDataManager::Find<TokenStatusEffectData>(statusEffectName);
    if (!found)
        Log::Error("Cant find token status effect with name: " + statusEffectName);
    return found && Setup(found);
}

bool TemplateTokenEffect::Setup(const Ref<TokenStatusEffectData>& statusEffect) {
    if (!ShowLook(*statusEffect))
        return false;
    currentTokenStatusEffectData = statusEffect;
    button->onClick.RemoveAll();
    const std::string& article = statusEffect->tokenStatusEffectProperties.codexEntryTitle;
    leadsSomewhere = CodexPanel::CanOpen(article);
    if (leadsSomewhere)
        button->onClick.Add(this,
                            [article] { Panels::Instance()->CodexPanel()->GoToCodexEntryByTitle(article); });
    RefreshButton();
    ShowProgress(statusEffect->ProgressPercentage());
    ShowBadge(statusEffect->IsNotificationActive());
    return true;
}

bool TemplateTokenEffect::Setup(const Ref<TokenData>& token, const Ref<TokenStatusEffectData>& statusEffect) {
    if (!ShowLook(*statusEffect))
        return false;
    button->onClick.RemoveAll();
    button->onClick.Add(this, [token] {
        if (const Ref<TokenInformationPanel> facts = Panels::Instance()->TokenInformationPanel())
            facts->Setup(token);
    });
    ShowProgress(statusEffect->ProgressPercentage());
    return true;
}

void TemplateTokenEffect::AddAll(const std::vector<std::string>& statusEffectNames,
                                 const TemplateTokenEffect& itemTemplate, SceneObject& holder,
                                 std::vector<Ref<TemplateTokenEffect>>& contentList) {
    bool hasAny = false;
    for (const std::string& name : statusEffectNames) {
        TemplateTokenEffect& effect = SContentCreator::GetInstance(itemTemplate, holder, contentList);
        effect.Object().SetName(name);
        const bool isKnown = effect.Setup(name);
        effect.Object().SetActive(isKnown);
        hasAny = hasAny || isKnown;
    }
    holder.SetActive(hasAny);
}

bool TemplateTokenEffect::ShowLook(const TokenStatusEffectData& statusEffect) {
    const TokenStatusEffectProperties& look = statusEffect.tokenStatusEffectProperties;
    if (look.imagePath.empty()) {
        Log::Error("Token status effect image is null: " + statusEffect.nameInDatabase);
        return false;
    }
    effectImage->SetPicturePath(StoryPicture::PathOf(look.imagePath));
    buttonBackground->SetColor(
        Managers::Instance()->TokenManager()->GetTokenStatusEffectColor(look.imageColor));
    tooltipTitle->SetText(StringExtensions::ToVariableFormatted(look.title));
    tooltipSubtitle->Object().SetActive(!look.subtitle.empty());
    tooltipSubtitle->SetText(StringExtensions::ToVariableFormatted(look.subtitle));
    return true;
}

// Only an assignment has a progress; all others are below 0.
void TemplateTokenEffect::ShowProgress(int percentage) {
    backgroundProgress->SetActive(percentage >= 0);
    backgroundProgressFill->SetFillAmount(static_cast<float>(percentage) / 100.0f);
}

void TemplateTokenEffect::ShowBadge(bool isNew) {
    if (notificationIcon)
        notificationIcon->SetShowing(isNew);
}

void TemplateTokenEffect::OnTokenEffectNotificationActiveChange(Ref<TokenStatusEffectData> statusEffect,
                                                                bool isActive) {
    if (currentTokenStatusEffectData &&
        statusEffect->nameInDatabase == currentTokenStatusEffectData->nameInDatabase)
        ShowBadge(isActive);
}
