#include "map/Token.h"

#include "core/GameManager.h"
#include "core/audio/AudioManager.h"
#include "map/MapClick.h"
#include "map/MapConfiguration.h"
#include "map/TokenManager.h"
#include "narrative/ArticyDataManager.h"
#include "narrative/records/map/CityTokenData.h"
#include "narrative/records/map/CountryTokenData.h"
#include "narrative/records/map/EventTokenData.h"
#include "platform/scene/Description.h"
#include "platform/scene/Transform.h"
#include "ui/framework/panels/Panels.h"
#include "util/Log.h"
#include "util/Managers.h"

static const ComponentClass<Token> registration;

void Token::Describe(Description<Token>& description) {
    description
        .Fields<&Token::tokenType, &Token::tokenDataEntityName, &Token::mapConfiguration,
                &Token::modelTransform, &Token::hoverYHeight, &Token::rotationAnimationSettings,
                &Token::hoverAnimationSettings, &Token::tokenNamePanelYOffset, &Token::indicatorYOffset>();
}

void Token::Setup() {
    tokenData = GetTokenData();
    if (!tokenData)
        Log::Error("Unable to find token with name: " + tokenDataEntityName);
}

Ref<TokenData> Token::GetTokenData() const {
    switch (tokenType) {
    case TokenType::City:
        return ArticyDataManager::Find<CityTokenData>(tokenDataEntityName);
    case TokenType::Country:
        return ArticyDataManager::Find<CountryTokenData>(tokenDataEntityName);
    case TokenType::Event:
        return ArticyDataManager::Find<EventTokenData>(tokenDataEntityName);
    }
    return nullptr;
}

bool Token::IsTokenEnabled() const {
    return tokenData && tokenData->IsTokenEnabled();
}

// --- on the map

void Token::Hover(bool state) {
    if (state == isHovering)
        return;
    isHovering = state;
    MoveModelTo(state ? hoverYHeight : 0.0f);
    tokenSelectTween.Stop();
    if (state) {
        tokenSelectTween = Tween::RotateBy(modelTransform, {0.0f, 360.0f, 0.0f}, rotationAnimationSettings);
        tokenSelectTween.LoopForever(LoopKind::AddUp).Decorating();
        return;
    }
    AnimationSettings back = hoverAnimationSettings;
    back.easeType = rotationAnimationSettings.easeType;
    Tween::Rotate(modelTransform, glm::vec3(0.0f), back);
}

// A mouse moves on. The gamepad's cursor stays, often on the only place where something waits.
bool Token::HidesIndicator() const {
    return isSelected || (isHovering && !GameManager::IsCurrentInputGamepad());
}

void Token::MoveModelTo(float height) {
    glm::vec3 place = modelTransform->Position();
    place.y = height;
    Tween::Move(modelTransform, place, hoverAnimationSettings);
}

void Token::Select(bool state) {
    if (state == isSelected)
        return;
    isSelected = state;
    Hover(state);
}

void Token::OnPointerClick(const PointerEvent& event) {
    if (!MapClick::IsMeantFor(*this, event))
        return;
    Managers::Instance()->TokenManager()->SelectToken(this);
    Managers::Instance()->AudioManager()->PlayUISFX(AudioManager::UISFXTrackName::Token_Open);
}

void Token::OnPointerEnter(const PointerEvent&) {
    if (!GameManager::IsCurrentInputTouch() && !Panels::Instance()->IsCovered(*this))
        Managers::Instance()->TokenManager()->HoverOverToken(this);
}

void Token::OnPointerExit(const PointerEvent&) {
    if (!GameManager::IsCurrentInputTouch())
        Managers::Instance()->TokenManager()->StopHoverOverToken(this);
}
