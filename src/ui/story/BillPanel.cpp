#include "ui/story/BillPanel.h"

#include "core/audio/AudioManager.h"
#include "core/startup/Managers.h"
#include "core/util/Log.h"
#include "core/util/StringExtensions.h"
#include "narrative/ArticyDataManager.h"
#include "narrative/records/BillData.h"
#include "narrative/records/CharacterData.h"
#include "narrative/records/FindRecord.h"
#include "narrative/records/StoryPackData.h"
#include "narrative/scripting/ArticyLuaHelper.h"
#include "narrative/scripting/FunctionRegistry.h"
#include "platform/scene/Description.h"
#include "platform/scene/Time.h"
#include "platform/scene/Transform.h"
#include "platform/tween/Tween.h"
#include "platform/ui/Button.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/Text.h"
#include "ui/framework/Panels.h"
#include "ui/framework/Visibility.h"
#include "ui/story/Signature.h"

#include <algorithm>

static const ComponentClass<BillPanel> registration("BillPanel");
static const PanelClass<BillPanel> slot;

void BillPanel::Describe(Description<BillPanel>& description) {
    description.Inherits<FragmentPanel>()
        .Field("countryText", &BillPanel::countryText)
        .Field("billTitleText", &BillPanel::billTitleText)
        .Field("billDescriptionText", &BillPanel::billDescriptionText)
        .Field("signerText", &BillPanel::signerText)
        .Field("vetoButton", &BillPanel::vetoButton)
        .Field("vetoButtonCanvasGroup", &BillPanel::vetoButtonCanvasGroup)
        .Field("vetoButtonDisabledTooltip", &BillPanel::vetoButtonDisabledTooltip)
        .Field("signatureImage", &BillPanel::signatureImage)
        .Field("signatureAnimationTime", &BillPanel::signatureAnimationTime)
        .Field("stamp", &BillPanel::stamp)
        .Field("stampSettings", &BillPanel::stampSettings)
        .Field("stampedTime", &BillPanel::stampedTime)
        .Operation("SignBill", &BillPanel::SignBill)
        .Operation("VetoBill", &BillPanel::VetoBill);
}

void BillPanel::OnCreated() {
    FragmentPanel::OnCreated();
    FunctionRegistry::Register(this, "ForceStartBill", &BillPanel::ForceStartBill, {Means::Record("Bill")});
}

void BillPanel::Setup(const Ref<BillData>& billData, bool isWarBill) {
    Begin(MakeShared<Run>(billData), isWarBill);
}

void BillPanel::Open() {
    isSigning = false;
    const BillProperties& bill = CurrentBill()->billProperties;
    billTitleText->SetText(StringExtensions::ToVariableFormatted(bill.title));
    billDescriptionText->SetText(
        StringExtensions::ToHyperlinkFormatted(StringExtensions::ToVariableFormatted(bill.description)));
    const std::string& isVetoDisabled = bill.isVetoDisabledCondition;
    ShowWhetherVetoIsAllowed(isVetoDisabled.empty() || !ArticyLuaHelper::IsTrue(isVetoDisabled));
    ShowSigner();
    signatureImage->SetFillAmount(0.0f);
    stamp->SetOpacity(0.0f);
    Show();
}

void BillPanel::ShowWhetherVetoIsAllowed(bool isAllowed) {
    vetoButton->SetInteractable(isAllowed);
    vetoButtonCanvasGroup->SetInteractable(isAllowed);
    vetoButtonCanvasGroup->SetOpacity(isAllowed ? 1.0f : 0.5f);
    vetoButtonDisabledTooltip->SetActive(!isAllowed);
}

void BillPanel::ShowSigner() {
    const Ref<StoryPackData> storyPack = ArticyDataManager::CurrentStoryPackData();
    countryText->SetText(
        StringExtensions::ToVariableFormatted(storyPack->storyPackProperties.storyPackTitle));
    const std::string& player = storyPack->storyPackConfigurationProperties.playerActor;
    if (const Ref<CharacterData> signer = FindRecord(ArticyDataManager::CharactersData(), player))
        signerText->SetText(
            StringExtensions::ToVariableFormatted(signer->CharacterName() + ", " + signer->CharacterTitle()));
}

Ref<BillData> BillPanel::CurrentBill() const {
    return RefCast<BillData>(CurrentRun()->fragment);
}

// --- the answer

void BillPanel::VetoBill() {
    if (!isSigning && IsWhollyVisible(Object()))
        Answer(CurrentRun(), CurrentBill()->billProperties.vetoVariables);
}

void BillPanel::SignBill() {
    if (isSigning || !IsWhollyVisible(Object()))
        return;
    isSigning = true;
    if (const Ref<AudioManager> audio = Managers::Instance()->AudioManager())
        audio->PlayUISFX(AudioManager::UISFXTrackName::Signature);
    Sign(CurrentRun(), CurrentBill()->billProperties.signVariables);
}

Sequence BillPanel::Sign(Ref<Run> run, std::string instruction) {
    Group().SetInteractable(false);
    co_await DrawSignature();
    Stamp();
    co_await Seconds(stampedTime);
    Answer(run, instruction);
}

void BillPanel::Answer(const Ref<Run>& run, const std::string& instruction) {
    Finish(run, [instruction] { ArticyLuaHelper::Run(instruction); });
}

// Each frame closes as much of the gap as time has passed: the stroke starts slowly and ends exactly full.
Sequence BillPanel::DrawSignature() {
    signatureImage->SetFillAmount(0.0f);
    float elapsed = 0.0f;
    while (elapsed < signatureAnimationTime) {
        elapsed += static_cast<float>(Time::DeltaSeconds());
        const float written = signatureImage->FillAmount();
        const float part = std::clamp(elapsed / signatureAnimationTime, 0.0f, 1.0f);
        signatureImage->SetFillAmount(written + (1.0f - written) * part);
        co_await NextFrame();
    }
    signatureImage->SetFillAmount(1.0f);
}

// From above onto the paper.
void BillPanel::Stamp() {
    const Ref<::Transform> picture = &stamp->Transform();
    picture->SetLocalScale(glm::vec3(1.8f));
    Tween::Scale(picture, glm::vec3(1.0f), stampSettings);
    Tween::Fade(stamp, 1.0f, stampSettings);
    if (const Ref<AudioManager> audio = Managers::Instance()->AudioManager())
        audio->PlaySoundEffect("Stamp");
}

void BillPanel::ForceStartBill(const std::string& nameInDatabase) {
    if (const auto bill = FindRecord(ArticyDataManager::BillsData(), nameInDatabase))
        Setup(bill);
    else
        Log::Error("Cant find bill with name: " + nameInDatabase);
}
