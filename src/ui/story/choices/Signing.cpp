#include "ui/story/choices/Signing.h"

#include "core/audio/AudioManager.h"
#include "narrative/ArticyDataManager.h"
#include "narrative/records/flow/StoryPackData.h"
#include "narrative/records/people/CharacterData.h"
#include "platform/scene/Description.h"
#include "platform/scene/Time.h"
#include "platform/tween/Tween.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/Text.h"
#include "ui/framework/texts/StringExtensions.h"
#include "ui/story/Signature.h"
#include "util/Managers.h"

#include <algorithm>

static const ComponentClass<Signing> registration;

void Signing::Describe(Description<Signing>& description) {
    using Self = Signing;
    description.Fields<&Self::foot, &Self::countryText, &Self::signerText, &Self::signatureImage, &Self::pen,
                       &Self::stamp, &Self::signatureAnimationTime, &Self::penSettings, &Self::stampSettings,
                       &Self::stampedTime>();
}

void Signing::OnCreated() {
    restingPlace = pen->AnchoredPosition();
}

// Beside a side panel a phone has less room than the line is long: half a pen would be left.
void Signing::OnLateFrame() {
    if (!layout.HasChanged())
        return;
    const float scale = std::min(1.0f, RectTransform::Of(Object()).Width() / foot->Width());
    foot->SetLocalScale(glm::vec3(scale));
    signerText->Rect().SetWidth(foot->Width() * scale);
}

void Signing::Setup(bool isSigned) {
    ShowSigner();
    signatureImage->SetFillAmount(isSigned ? 1.0f : 0.0f);
    stamp->SetOpacity(isSigned ? 1.0f : 0.0f);
    pen->Object().SetActive(!isSigned);
    pen->SetAnchoredPosition(restingPlace);
}

void Signing::ShowSigner() {
    const Ref<StoryPackData> storyPack = ArticyDataManager::CurrentStoryPackData();
    countryText->SetText(
        StringExtensions::ToVariableFormatted(storyPack->storyPackProperties.storyPackTitle));
    const std::string& player = storyPack->storyPackConfigurationProperties.playerActor;
    if (const Ref<CharacterData> signer = ArticyDataManager::Find<CharacterData>(player)) {
        const std::string& title = signer->CharacterTitle();
        signerText->SetText(StringExtensions::ToVariableFormatted(signer->CharacterName() +
                                                                  (title.empty() ? "" : ", " + title)));
    }
}

Sequence Signing::Sign() {
    Managers::Instance()->AudioManager()->PlayUISFX(AudioManager::UISFXTrackName::Signature);
    co_await Write();
    pen->Object().SetActive(false);
    Stamp(stamp, stampSettings);
    co_await Seconds(stampedTime);
}

// Each frame closes as much of the gap as time has passed: the stroke starts slowly and ends exactly full.
Sequence Signing::Write() {
    signatureImage->SetFillAmount(0.0f);
    Tween::SlideX(pen, signatureImage->PenPoint().x, penSettings);
    Tween::SlideY(pen, signatureImage->PenPoint().y, penSettings);
    co_await Seconds(penSettings.duration);

    float elapsed = 0.0f;
    while (elapsed < signatureAnimationTime) {
        elapsed += static_cast<float>(Time::DeltaSeconds());
        const float written = signatureImage->FillAmount();
        const float part = std::clamp(elapsed / signatureAnimationTime, 0.0f, 1.0f);
        signatureImage->SetFillAmount(written + (1.0f - written) * part);
        pen->SetAnchoredPosition(signatureImage->PenPoint());
        co_await NextFrame();
    }
    signatureImage->SetFillAmount(1.0f);
}

void Signing::Stamp(const Ref<CanvasGroup>& seal, const AnimationSettings& settings) {
    const Ref<::Transform> picture = &seal->Transform();
    picture->SetLocalScale(glm::vec3(1.8f));
    seal->SetOpacity(0.0f);
    Tween::Scale(picture, glm::vec3(1.0f), settings);
    Tween::Fade(seal, 1.0f, settings);
    Managers::Instance()->AudioManager()->PlaySoundEffect("Stamp");
}
