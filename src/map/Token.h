#pragma once

#include "platform/scene/Component.h"
#include "platform/tween/Tween.h"
#include "platform/ui/PointerHandlers.h"
#include "ui/framework/panels/PanelInterfaces.h"

#include <string>

class MapConfiguration;
class TokenData;

// A piece that stands on the map for a city, a country or an event of the story.
//
// It is known everywhere by the name of its record. Under the pointer it rises and turns, and while it is
// selected.
class Token : public Component, public HoverHandler, public ClickHandler, public ICountryMapPart {
public:
    enum class TokenType { City = 0, Country = 1, Event = 2 };

    static void Describe(Description<Token>& description);

    // Binds it to its record; a missing one is logged.
    void Setup();
    // Searched anew at each call; none when the current story pack has no such record.
    Ref<TokenData> GetTokenData() const;
    // As the record says it. The object follows later (TokenManager::SetTokenObjectStates).
    bool IsTokenEnabled() const;

    const std::string& GetTokenDataEntityName() const { return tokenDataEntityName; }
    TokenType GetTokenType() const { return tokenType; }
    const Ref<MapConfiguration>& GetMapConfiguration() const { return mapConfiguration; }
    // It rises from the token's place while that is hovered.
    const ::Transform& Model() const { return *modelTransform; }
    // How far over it its panel and its mark stand, in world units.
    float GetTokenNamePanelYOffset() const { return tokenNamePanelYOffset; }
    float GetTokenIndicatorYOffset() const { return indicatorYOffset; }

    void Hover(bool state);
    // What the token offers, or its name, shows instead.
    bool HidesIndicator() const;
    void Select(bool state);
    bool IsSelected() const { return isSelected; }

    void OnPointerClick(const PointerEvent& event) override;
    void OnPointerEnter(const PointerEvent& event) override;
    void OnPointerExit(const PointerEvent& event) override;

private:
    void MoveModelTo(float height);

    TokenType tokenType = TokenType::City;
    std::string tokenDataEntityName;
    Ref<MapConfiguration> mapConfiguration;
    Ref<::Transform> modelTransform;
    float hoverYHeight = 0.01f;
    AnimationSettings rotationAnimationSettings{6.0f, 0.0f, Ease::Linear}; // of one turn
    AnimationSettings hoverAnimationSettings{0.25f};
    float tokenNamePanelYOffset = 0.04f;
    float indicatorYOffset = 0.03f;
    bool isSelected = false;
    bool isHovering = false;
    Ref<TokenData> tokenData;
    Tween tokenSelectTween;
};
