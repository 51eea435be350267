#include "map/TokenManager.h"

#include "flow/GameFlowManager.h"
#include "map/Token.h"
#include "map/TokenStatusEffects.h"
#include "map/camera/CameraManager.h"
#include "map/panels/TokenIndicatorPanel.h"
#include "map/panels/TokenInteractionPanel.h"
#include "map/panels/TokenNamePanel.h"
#include "map/things/CollectionItemInputHandler.h"
#include "narrative/ArticyDataManager.h"
#include "narrative/records/map/CityTokenData.h"
#include "narrative/records/map/CountryTokenData.h"
#include "narrative/records/map/EventTokenData.h"
#include "narrative/scripting/FunctionRegistry.h"
#include "platform/graphics/Camera.h"
#include "platform/graphics/Screen.h"
#include "platform/input/Input.h"
#include "platform/scene/Description.h"
#include "platform/scene/Scenes.h"
#include "platform/ui/Characters.h"
#include "platform/ui/Pointer.h"
#include "platform/ui/Selection.h"
#include "ui/framework/panels/Panels.h"
#include "ui/hud/NotificationPanel.h"
#include "util/Log.h"
#include "util/Managers.h"

#include <algorithm>
#include <array>
#include <utility>

static const ComponentClass<TokenManager> registration;
static const ManagerClass<TokenManager> slot;

struct TokenManager::Kind {
    Ref<TokenData> (*find)(const std::string& name);
    const char* heading;
    AssetPath TokenManager::*icon;

    // In the order in which the player goes through tokens, and in which a name is looked up.
    static const std::array<Kind, 3> all;
};

const std::array<TokenManager::Kind, 3> TokenManager::Kind::all = {{
    {[](const std::string& name) -> Ref<TokenData> { return ArticyDataManager::Find<CityTokenData>(name); },
     "City Available", &TokenManager::cityTokenNotificationIcon},
    {[](const std::string& name) -> Ref<TokenData> {
         return ArticyDataManager::Find<CountryTokenData>(name);
     },
     "Country Available", &TokenManager::countryTokenNotificationIcon},
    {[](const std::string& name) -> Ref<TokenData> { return ArticyDataManager::Find<EventTokenData>(name); },
     "Event Available", &TokenManager::eventTokenNotificationIcon},
}};

namespace {

template <typename Part>
Ref<Part> FindUnderGamepadCursor() {
    constexpr float farthest = 100.0f;
    std::array<RayHit, 32> hits;
    const int count = Camera::Main()->RayThrough(Screen::Size() / 2).Cast(hits, farthest);
    for (int i = 0; i < count; ++i)
        if (Part* part = hits[static_cast<std::size_t>(i)].object->GetInParents<Part>())
            return part;
    return nullptr;
}

void SetObjectState(Token& token) {
    if (const Ref<TokenData> data = token.GetTokenData())
        token.Object().SetActive(data->IsTokenEnabled());
}

void SetIndicatorShown(const Ref<Token>& token, bool isShown) {
    const Ref<TokenIndicatorPanel> indicators = Panels::Instance()->TokenIndicatorPanel();
    if (!indicators || !token)
        return;
    if (isShown)
        indicators->ShowTokenIndicator(token);
    else
        indicators->HideTokenIndicator(token);
}

void HideName() {
    if (const Ref<TokenNamePanel> name = Panels::Instance()->TokenNamePanel())
        name->Hide();
}

} // namespace

void TokenManager::Describe(Description<TokenManager>& description) {
    using Self = TokenManager;
    description.Fields<&Self::statusEffectColors, &Self::cityTokenNotificationIcon,
                       &Self::countryTokenNotificationIcon, &Self::eventTokenNotificationIcon>();
}

void TokenManager::OnCreated() {
    FunctionRegistry::Register(this, "EnableToken", &TokenManager::EnableToken, {Means::Token});
    FunctionRegistry::Register(this, "DisableToken", &TokenManager::DisableToken, {Means::Token});
    FunctionRegistry::Register(this, "SetTokenObjectStates", &TokenManager::SetTokenObjectStates);

    buttons.Hear(buttons.UI().Submit(), this, &TokenManager::OnSubmit);
    buttons.Hear(buttons.UI().Cancel(), this, &TokenManager::OnCancel);
    buttons.Hear(buttons.Map().TokenCycleBackward(), this, &TokenManager::OnTokenCycleBackward);
    buttons.Hear(buttons.Map().TokenCycleForward(), this, &TokenManager::OnTokenCycleForward);
    if (const Ref<GameManager> game = GameManager::Instance())
        game->RegisterToOnInputTypeChanged(this, &TokenManager::OnInputTypeChanged);
}

// --- the list

void TokenManager::SetupAllTokens() {
    allTokens.clear();
    for (Token* token : Scenes::FindAll<Token>())
        allTokens.push_back(token);
    for (const Ref<Token>& token : allTokens) {
        token->Setup();
        SetObjectState(*token);
    }
    if (const Ref<TokenNamePanel> names = Panels::Instance()->TokenNamePanel())
        names->SetupNames(allTokens);
}

Ref<Token> TokenManager::GetTokenByTokenDataNameInDatabase(const std::string& tokenDataNameInDatabase) const {
    for (const Ref<Token>& token : allTokens)
        if (token->GetTokenDataEntityName() == tokenDataNameInDatabase)
            return token;
    return nullptr;
}

Ref<TokenData>
TokenManager::GetTokenDataByTokenDataNameInDatabase(const std::string& tokenDataNameInDatabase) const {
    const Ref<Token> token = GetTokenByTokenDataNameInDatabase(tokenDataNameInDatabase);
    return token ? token->GetTokenData() : nullptr;
}

bool TokenManager::IsTokenEnabled(const std::string& tokenDataNameInDatabase) const {
    const Ref<Token> token = GetTokenByTokenDataNameInDatabase(tokenDataNameInDatabase);
    return token && token->Object().IsActive();
}

std::vector<Ref<TokenData>> TokenManager::GetOrderedTokenData() const {
    std::vector<Ref<TokenData>> ordered;
    for (const Token::TokenType type :
         {Token::TokenType::City, Token::TokenType::Country, Token::TokenType::Event}) {
        const auto first = static_cast<std::ptrdiff_t>(ordered.size());
        for (const Ref<Token>& token : allTokens)
            if (token->GetTokenType() == type && token->IsTokenEnabled())
                ordered.push_back(token->GetTokenData());
        std::stable_sort(ordered.begin() + first, ordered.end(), [](const auto& one, const auto& other) {
            return WithoutCase(one->Title()) < WithoutCase(other->Title());
        });
    }
    return ordered;
}

// --- coming and going

void TokenManager::SetTokenObjectStates() {
    for (const Ref<Token>& token : allTokens)
        SetObjectState(*token);
}

void TokenManager::EnableToken(const std::string& tokenName) {
    SetIsTokenEnabled(tokenName, true);
}

void TokenManager::DisableToken(const std::string& tokenName) {
    SetIsTokenEnabled(tokenName, false);
}

void TokenManager::SetIsTokenEnabled(const std::string& tokenName, bool isEnabled) {
    const Ref<TokenManager> map = Managers::Instance()->TokenManager();
    if (map && !map->GetTokenByTokenDataNameInDatabase(tokenName)) {
        Log::Error("Can't find token with name: " + tokenName);
        return;
    }
    const auto hasToken = [&](const Kind& kind) { return static_cast<bool>(kind.find(tokenName)); };
    const auto kind = std::ranges::find_if(Kind::all, hasToken);
    if (kind == Kind::all.end()) {
        Log::Error("Can't find token data with name: " + tokenName);
        return;
    }
    const Ref<TokenData> data = kind->find(tokenName);
    if (data->IsTokenEnabled() == isEnabled)
        return;
    data->SetIsTokenEnabled(isEnabled);
    if (!isEnabled && data->CarriesStatusEffects())
        TokenStatusEffects::DropAssignments(*data);
    if (map)
        map->ShowIsEnabled(*kind, *data);
}

void TokenManager::ShowIsEnabled(const Kind& kind, const TokenData& data) {
    const Ref<Token> token = GetTokenByTokenDataNameInDatabase(data.nameInDatabase);
    token->Setup();
    const Ref<NotificationPanel> notifications = Panels::Instance()->NotificationPanel();
    if (!data.IsTokenEnabled())
        SetIndicatorShown(token, false);
    else if (notifications)
        notifications->AddNotificationToQueue({kind.heading, data.Title(), this->*kind.icon,
                                               [name = data.nameInDatabase] { ShowOnMap(name); }, true});
}

const Color&
TokenManager::GetTokenStatusEffectColor(TokenStatusEffectProperties::TokenStatusImageColor color) const {
    const auto index = static_cast<std::size_t>(color);
    return statusEffectColors.at(index < statusEffectColors.size() ? index : 0);
}

// --- what the player does

void TokenManager::ShowOnMap(const std::string& tokenName) {
    const Ref<Token> token =
        Managers::Instance()->TokenManager()->GetTokenByTokenDataNameInDatabase(tokenName);
    const Ref<CameraManager> camera = Managers::Instance()->CameraManager();
    if (!token || !camera || GameManager::IsInWarOperation())
        return;
    camera->GoToToken(token);
    camera->GoToToken(nullptr);
}

void TokenManager::SelectToken(const Ref<Token>& token) {
    if (!token || token == selectedToken || GameManager::IsInWarOperation())
        return;
    DeselectAllTokens();
    selectedToken = token;
    selectingPlace = Input::PointerPosition();
    token->Select(true);
    Managers::Instance()->CameraManager()->GoToToken(token);
    if (const Ref<TokenInteractionPanel> panel = Panels::Instance()->TokenInteractionPanel())
        panel->Setup(token);
    HideName();
    SetIndicatorShown(token, false);
}

void TokenManager::DeselectAllTokens() {
    const Ref<CameraManager> camera = Managers::Instance()->CameraManager();
    if (!camera)
        return;
    for (const Ref<Token>& token : allTokens) {
        token->Select(false);
        token->Hover(false);
    }
    if (!GameManager::IsInWarOperation()) // whose view would slide
        camera->GoToToken(nullptr);
    if (const Ref<TokenInteractionPanel> panel = Panels::Instance()->TokenInteractionPanel())
        panel->Hide();
    SetIndicatorShown(selectedToken, true);
    selectedToken = nullptr;
    approachedToken = nullptr;
}

bool TokenManager::HasSlidUnderMouse(const std::string& tokenName) const {
    return selectedToken && selectedToken->GetTokenDataEntityName() != tokenName &&
           !Pointer::IsDrag(selectingPlace, Input::PointerPosition(), false);
}

void TokenManager::HoverOverToken(const Ref<Token>& token) {
    if (token == selectedToken)
        return;
    if (const Ref<TokenNamePanel> name = Panels::Instance()->TokenNamePanel())
        name->Setup(token);
    hoveredOverToken = token;
    token->Hover(true);
    SetIndicatorShown(token, !token->HidesIndicator());
}

void TokenManager::StopHoverOverToken(const Ref<Token>& token) {
    // Also for the selected one, which stays raised: Submit would pick it again later.
    hoveredOverToken = nullptr;
    if (token == selectedToken)
        return;
    HideName();
    SetIndicatorShown(token, true);
    token->Hover(false);
}

// What hovered, the gamepad's middle of the screen or the mouse, doesn't leave by itself.
void TokenManager::OnInputTypeChanged(GameManager::InputType) {
    DeselectAllTokens();
    Panels::Instance()->FocusTopShowingPanel();
    StopHoverOverToken(Ref<Token>(hoveredOverToken)); // a copy: it is forgotten on the way
    HoverOverThing(nullptr);
}

// --- the gamepad

// What stands under the middle of the screen feels the gamepad as it feels the mouse.
void TokenManager::OnFrame() {
    const Ref<CameraManager> camera = Managers::Instance()->CameraManager();
    if (GameManager::IsPaused() || !GameManager::IsCurrentInputGamepad() || !camera || !Camera::Main())
        return;
    const bool isFree = !camera->IsBlockedByUi() && !Panels::Instance()->IsCovered(*this);
    HoverOverThing(isFree ? FindUnderGamepadCursor<CollectionItemInputHandler>() : nullptr);
    const Ref<Token> found = isFree ? FindUnderGamepadCursor<Token>() : nullptr;
    if (!isFree || found == approachedToken || buttons.Map().Move().Vector() != glm::vec2(0.0f))
        approachedToken = nullptr;
    if (found == hoveredOverToken)
        return;
    if (const Ref<Token> left = hoveredOverToken)
        left->OnPointerExit({});
    if (found)
        found->OnPointerEnter({});
}

void TokenManager::HoverOverThing(const Ref<CollectionItemInputHandler>& thing) {
    if (thing == hoveredOverThing)
        return;
    if (hoveredOverThing)
        hoveredOverThing->OnPointerExit({});
    hoveredOverThing = thing;
    if (thing)
        thing->OnPointerEnter({});
}

bool TokenManager::IsSubmitFree() {
    const Ref<Panels> panels = Panels::Instance();
    const Ref<GameFlowManager> flow = Managers::Instance()->GameFlowManager();
    return !(flow && flow->IsAnswerOnItsWay()) && !panels->IsShowing<SaveGameVisualPanel>() &&
           !panels->IsShowing<ConversationPanel>() && !Selection::Current();
}

void TokenManager::OnSubmit() {
    if (!IsSubmitFree())
        return;
    if (const Ref<Token> token = approachedToken ? approachedToken : hoveredOverToken)
        SelectToken(token);
    else if (hoveredOverThing) // hovered anew when what it opens has gone
        std::exchange(hoveredOverThing, nullptr)->OnPointerClick({});
}

void TokenManager::OnCancel() {
    if (!selectedToken)
        return;
    DeselectAllTokens();
    hoveredOverToken = nullptr; // rises anew: the cursor still lies on it
}

bool TokenManager::IsWorkWaitingElsewhere() const {
    const Ref<CameraManager> camera = Managers::Instance()->CameraManager();
    const Ref<TokenIndicatorPanel> indicators = Panels::Instance()->TokenIndicatorPanel();
    return camera && !camera->IsBlockedByUi() && indicators && !GameManager::IsInWarOperation() &&
           std::ranges::any_of(indicators->GetTokenIndicators(),
                               [this](const auto& indicator) { return indicator.token != hoveredOverToken; });
}

void TokenManager::CycleIndicators(int by) {
    const Ref<CameraManager> camera = Managers::Instance()->CameraManager();
    const Ref<TokenIndicatorPanel> indicators = Panels::Instance()->TokenIndicatorPanel();
    if (!indicators || camera->IsBlockedByUi() || Selection::Current())
        return;
    const int count = static_cast<int>(indicators->GetTokenIndicators().size());
    if (count == 0)
        return;
    const auto tokenAt = [&](int index) {
        return indicators->GetTokenIndicators()[static_cast<std::size_t>(index)].token;
    };
    int index = (count + indicators->GetTokenIndicatorIndex() + by) % count;
    if (tokenAt(index) == hoveredOverToken) // the list was made anew meanwhile
        index = (count + index + by) % count;
    indicators->SetTokenIndicatorIndex(index);
    approachedToken = tokenAt(index);
    camera->GoToTokenCentered(tokenAt(index));
    camera->GoToTokenCentered(nullptr); // the stick moves on from there
}
