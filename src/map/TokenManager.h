#pragma once

#include "core/GameManager.h"
#include "narrative/records/map/TokenStatusEffectData.h"
#include "platform/graphics/Color.h"
#include "platform/scene/Component.h"
#include "platform/scene/FieldSource.h"
#include "ui/framework/panels/PanelButtons.h"
#include "ui/framework/panels/PanelInterfaces.h"

#include <glm/vec2.hpp>

#include <string>
#include <vector>

class CollectionItemInputHandler;
class Token;
class TokenData;

// Keeps the tokens of the map: which of them stand there, and which one the player has picked.
//
// A token's record says whether it is enabled. Its object follows at the next SetTokenObjectStates, so that
// nothing comes or goes in the middle of a story fragment. What lies on tokens is the work of the
// TokenStatusEffects beside it.
class TokenManager : public Component, public ICountryMapPart {
public:
    static void Describe(Description<TokenManager>& description);

    // Finds the scene's tokens and binds them to their records.
    void SetupAllTokens();
    const std::vector<Ref<Token>>& GetAllTokens() const { return allTokens; }
    Ref<Token> GetTokenByTokenDataNameInDatabase(const std::string& tokenDataNameInDatabase) const;
    Ref<TokenData> GetTokenDataByTokenDataNameInDatabase(const std::string& tokenDataNameInDatabase) const;
    // There is such a token and it stands on the map.
    bool IsTokenEnabled(const std::string& tokenDataNameInDatabase) const;
    // The enabled ones, as the player goes through them: cities, countries, events, each by title.
    std::vector<Ref<TokenData>> GetOrderedTokenData() const;

    // --- coming and going; all three are script functions

    static void EnableToken(const std::string& tokenName);
    static void DisableToken(const std::string& tokenName);
    void SetTokenObjectStates();

    const Color& GetTokenStatusEffectColor(TokenStatusEffectProperties::TokenStatusImageColor color) const;

    // --- what the player does

    void SelectToken(const Ref<Token>& token);
    void DeselectAllTokens();
    // The map slides to a picked token, and the region of this one may have come to lie under the mouse that
    // rests since: nobody points at it.
    bool HasSlidUnderMouse(const std::string& tokenName) const;
    void HoverOverToken(const Ref<Token>& token);
    void StopHoverOverToken(const Ref<Token>& token);
    // Moves the view there and lets go. An operation of the war hides the country: then neither this nor a
    // selection does anything.
    static void ShowOnMap(const std::string& tokenName);
    // The gamepad's button does other things while a part of the story ends, a save is written, a
    // conversation is open or a control is chosen.
    static bool IsSubmitFree();
    // Its shoulder buttons lead to another token than the one under its cursor.
    bool IsWorkWaitingElsewhere() const;

protected:
    void OnCreated() override;
    void OnFrame() override;

private:
    struct Kind; // what differs between cities, countries and events

    static void SetIsTokenEnabled(const std::string& tokenName, bool isEnabled);
    void ShowIsEnabled(const Kind& kind, const TokenData& token);

    void HoverOverThing(const Ref<CollectionItemInputHandler>& thing);
    void CycleIndicators(int by);
    void OnSubmit();
    void OnCancel();
    void OnTokenCycleForward() { CycleIndicators(1); }
    void OnTokenCycleBackward() { CycleIndicators(-1); }
    void OnInputTypeChanged(GameManager::InputType inputType);

    Ref<Token> selectedToken;
    glm::vec2 selectingPlace{0.0f}; // of the mouse
    Ref<Token> hoveredOverToken;
    Ref<CollectionItemInputHandler> hoveredOverThing; // by the gamepad
    Ref<Token> approachedToken;            // the gamepad has jumped to it, and the camera is still on its way
    std::vector<Color> statusEffectColors; // in the order of TokenStatusImageColor
    AssetPath cityTokenNotificationIcon;
    AssetPath countryTokenNotificationIcon;
    AssetPath eventTokenNotificationIcon;
    std::vector<Ref<Token>> allTokens;
    PanelButtons buttons;
};
