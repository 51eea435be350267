#include "map/panels/TemplateTokenIndicator.h"

#include "core/util/Managers.h"
#include "core/util/Platform.h"
#include "core/util/StringExtensions.h"
#include "map/MapManager.h"
#include "map/Token.h"
#include "map/TokenManager.h"
#include "narrative/records/map/TokenData.h"
#include "online/ui/ProfileHUDPanel.h"
#include "platform/graphics/Camera.h"
#include "platform/scene/Description.h"
#include "platform/tween/Tween.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/Image.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/Text.h"
#include "ui/framework/panels/PanelMotion.h"
#include "ui/framework/panels/PanelPositionHelper.h"
#include "ui/framework/panels/Panels.h"
#include "ui/hud/BottomLeftPanel.h"
#include "ui/hud/ContinueButtonPanel.h"
#include "ui/hud/HUDPanel.h"
#include "ui/hud/NotificationPanel.h"
#include "ui/hud/navigation/NavigationPanel.h"
#include "ui/screens/ContinueCenterPanel.h"

#include <glm/common.hpp>
#include <glm/trigonometric.hpp>

#include <algorithm>
#include <array>
#include <cmath>

static const ComponentClass<TemplateTokenIndicator> registration("TemplateTokenIndicator");

void TemplateTokenIndicator::Describe(Description<TemplateTokenIndicator>& description) {
    using Self = TemplateTokenIndicator;
    description.Field("barHeight", &Self::barHeight)
        .Field("corner", &Self::corner)
        .Field("storyFragmentIndicatorSize", &Self::storyFragmentIndicatorSize)
        .Field("reportIndicatorSize", &Self::reportIndicatorSize)
        .Field("offScreenIndicatorSize", &Self::offScreenIndicatorSize)
        .Field("offscreenStoryFragmentIndicatorSize", &Self::offscreenStoryFragmentIndicatorSize)
        .Field("offscreenReportIndicatorSize", &Self::offscreenReportIndicatorSize)
        .Field("scaleMultiplier", &Self::scaleMultiplier)
        .Field("xOffset", &Self::xOffset)
        .Field("storyFragmentColor", &Self::storyFragmentColor)
        .Field("reportColor", &Self::reportColor)
        .Field("storyFragmentIcon", &Self::storyFragmentIcon)
        .Field("tokenUpdateIcon", &Self::tokenUpdateIcon)
        .Field("showSettings", &Self::showSettings)
        .Field("hideSettings", &Self::hideSettings)
        .Field("canvasGroup", &Self::canvasGroup)
        .Field("onScreenRectTransform", &Self::onScreenRectTransform)
        .Field("offScreenRectTransform", &Self::offScreenRectTransform)
        .Field("buttonRect", &Self::buttonRect)
        .Field("uprightRect", &Self::uprightRect)
        .Field("onScreenImage", &Self::onScreenImage)
        .Field("offScreenButtonIconImage", &Self::offScreenButtonIconImage)
        .Field("countText", &Self::countText)
        .Field("tooltipText", &Self::tooltipText)
        .Operation("OnOffScreenIndicatorClick", &Self::OnOffScreenIndicatorClick);
}

void TemplateTokenIndicator::OnCreated() {
    if (!Platform::IsMobile())
        return;
    for (float* size : {&storyFragmentIndicatorSize, &reportIndicatorSize, &offScreenIndicatorSize,
                        &offscreenStoryFragmentIndicatorSize, &offscreenReportIndicatorSize})
        *size *= scaleMultiplier;
    barHeight *= scaleMultiplier;
    corner *= scaleMultiplier;
}

void TemplateTokenIndicator::OnSwitchedOn() {
    Camera::OnUpdated().Add(this, &TemplateTokenIndicator::Place);
}

void TemplateTokenIndicator::OnSwitchedOff() {
    Camera::OnUpdated().Remove(this, &TemplateTokenIndicator::Place);
}

void TemplateTokenIndicator::Setup(const TokenIndicator& tokenIndicator) {
    currentTokenIndicator = tokenIndicator;
    const bool isReport = tokenIndicator.type == TokenIndicatorPanel::TokenIndicatorType::TokenUpdate;
    onScreenRectTransform->SetSize(glm::vec2(isReport ? reportIndicatorSize : storyFragmentIndicatorSize));
    onScreenImage->SetColor(isReport ? reportColor : storyFragmentColor);
    countText->SetText(std::to_string(tokenIndicator.count));
    offScreenRectTransform->SetSize(glm::vec2(offScreenIndicatorSize));
    buttonRect->SetLocalScale(
        glm::vec3(isReport ? offscreenReportIndicatorSize : offscreenStoryFragmentIndicatorSize));
    offScreenButtonIconImage->SetPicturePath(isReport ? tokenUpdateIcon : storyFragmentIcon);
    if (const Ref<TokenData> data = tokenIndicator.token->GetTokenData())
        tooltipText->SetText(StringExtensions::ToVariableFormatted(data->Title()));
    yOffset = tokenIndicator.token->GetTokenIndicatorYOffset();
    if (!tokenIndicator.token->HidesIndicator()) // else it comes once the token is let go
        Show();
}

void TemplateTokenIndicator::Show() {
    if (isShowing)
        return;
    isShowing = true;
    PanelMotion::Fade(canvasGroup, true, showSettings);
}

void TemplateTokenIndicator::Hide() {
    if (!isShowing)
        return;
    isShowing = false;
    PanelMotion::Fade(canvasGroup, false, hideSettings);
}

void TemplateTokenIndicator::OnOffScreenIndicatorClick() {
    if (currentTokenIndicator.token)
        Managers::Instance()->TokenManager()->SelectToken(currentTokenIndicator.token);
}

// --- its place

RectTransform& TemplateTokenIndicator::Rect() const {
    return RectTransform::Of(Object());
}

static bool IsUnderPlate(const RectTransform& screen, glm::vec2 token) {
    const Ref<BottomLeftPanel> portrait = Panels::Instance()->BottomLeftPanel();
    const glm::vec2 plate = portrait ? screen.FromScreen(portrait->PlateCorner()) : screen.Area().low;
    return token.x < plate.x && token.y < plate.y;
}

// Such a panel lies over the pointers, too.
template <typename Panel>
static Rectangle AreaOf(const Ref<Panel>& panel, const RectTransform& screen) {
    const Rectangle covered = panel ? panel->CoveredArea() : Rectangle{};
    return {screen.FromScreen(covered.low), screen.FromScreen(covered.high)};
}

static Rectangle NotesOn(const RectTransform& screen) {
    return AreaOf(Panels::Instance()->NotificationPanel(), screen);
}

// Those that stand over the map's lower part.
static std::array<Rectangle, 3> ButtonsOn(const RectTransform& screen) {
    const Ref<Panels> panels = Panels::Instance();
    return {AreaOf(panels->ProfileHUDPanel(), screen), AreaOf(panels->ContinueCenterPanel(), screen),
            AreaOf(panels->ContinueButtonPanel(), screen)};
}

static bool IsInReach(const Rectangle& area, glm::vec2 place, float reach) {
    return !area.IsEmpty() && Rectangle{area.low - reach, area.high + reach}.Contains(place);
}

// Also one that looks out by half: its mark and its name may not.
static bool IsUnderButton(const RectTransform& screen, glm::vec2 token, float reach) {
    return std::ranges::any_of(ButtonsOn(screen),
                               [&](const Rectangle& button) { return IsInReach(button, token, reach); });
}

// All of them stand low, so there is room above.
static glm::vec2 ClearOfButtons(const RectTransform& screen, glm::vec2 arrow, float reach) {
    for (const Rectangle& button : ButtonsOn(screen))
        if (IsInReach(button, arrow, reach))
            arrow.y = button.high.y + reach;
    return arrow;
}

static Ref<MapConfiguration> ShownMap() {
    const Ref<MapManager> maps = Managers::Instance()->MapManager();
    return maps ? maps->GetCurrentMapConfiguration() : nullptr;
}

static bool IsOnShownMap(const Token& token) {
    return !ShownMap() || !token.GetMapConfiguration() || token.GetMapConfiguration() == ShownMap();
}

void TemplateTokenIndicator::Place() {
    const RectTransform* screen = Rect().ParentRect();
    if (!Camera::Main() || !screen || !currentTokenIndicator.token)
        return;
    const glm::vec2 seen = SeenPlaceOf(*currentTokenIndicator.token);
    const Rectangle free = FreeOf(*screen);
    const Rectangle notes = NotesOn(*screen);
    const bool isInView = IsOnShownMap(*currentTokenIndicator.token) && free.Contains(seen) &&
                          !IsUnderPlate(*screen, seen) && !notes.Contains(seen) &&
                          !IsUnderButton(*screen, seen, storyFragmentIndicatorSize * 0.5f);
    SwitchTo(isInView ? onScreenRectTransform : offScreenRectTransform);

    if (offScreenRectTransform->Object().IsActive())
        PlaceArrow(seen, free);
    else
        PanelPositionHelper::ShowOnTransform(Rect(), currentTokenIndicator.token->Model(),
                                             {xOffset, yOffset});
}

glm::vec2 TemplateTokenIndicator::SeenPlaceOf(const Token& token) const {
    glm::vec3 place = token.Transform().Position();
    if (!IsOnShownMap(token))
        place = ShownMap()->PlaceFrom(*token.GetMapConfiguration(), place);
    return Rect().ParentRect()->FromScreen(Camera::Main()->ToScreen(place));
}

// With large letters they reach further down.
static float EdgeOfStatistics(const RectTransform& screen) {
    const Ref<HUDPanel> bar = Panels::Instance()->HUDPanel();
    return bar && bar->IsShowing() ? screen.FromScreen(RectTransform::Of(bar->Object()).WorldArea().low).y
                                   : screen.Area().high.y;
}

Rectangle TemplateTokenIndicator::FreeOf(const RectTransform& screen) const {
    Rectangle free = screen.Area();
    free.high.y = std::min(free.high.y - barHeight, EdgeOfStatistics(screen));
    if (const Ref<NavigationPanel> bar = Panels::Instance()->NavigationPanel())
        free.low.x = std::max(free.low.x, screen.FromScreen({bar->RightEdge(), 0.0f}).x);
    return free;
}

// Close to the edge: further in it looks like a place of the map's own. One of the other map may be seen
// there as a part of its country, and has the arrow over it.
glm::vec2 TemplateTokenIndicator::FindArrowPlace(glm::vec2 token, const Rectangle& free) const {
    const float size = offScreenIndicatorSize * offscreenStoryFragmentIndicatorSize;
    glm::vec2 position =
        free.Center() + FindEdgePlace(token - free.Center(), free.high - free.low, glm::vec2(size * 0.8f));
    const glm::vec2 over = token + glm::vec2(0.0f, size);
    if (!IsOnShownMap(*currentTokenIndicator.token) && free.Contains(over))
        position = over;
    if (std::min(position.x - free.low.x, free.high.x - position.x) < corner.x)
        position.y = std::max(position.y, free.low.y + corner.y + size * 0.5f);
    float step = position.y < free.Center().y ? size : -size; // to the next arrow that leads the same way
    if (const Rectangle notes = NotesOn(*Rect().ParentRect());
        !notes.IsEmpty() && position.x < notes.high.x) {
        const bool isBelow = position.y < notes.low.y - size * 0.5f;
        position.y = isBelow ? position.y : std::max(position.y, notes.high.y + size * 0.5f);
        step = isBelow ? -size : size;
    }
    position = ClearOfButtons(*Rect().ParentRect(), ClearOfTokens(position, size * 1.5f), size * 0.7f);
    position = ClearOfArrows(position, size, step);
    return {std::max(position.x, free.low.x + size * 0.5f), position.y};
}

void TemplateTokenIndicator::PlaceArrow(glm::vec2 token, const Rectangle& free) {
    const glm::vec2 position = FindArrowPlace(token, free);
    Rect().SetLocalPosition(glm::vec3(position, 0.0f));
    const glm::vec2 way = token - position;
    const float turn = glm::degrees(std::atan2(way.y, way.x)) - 90.0f; // unturned, it points up
    offScreenRectTransform->SetLocalRotation({0.0f, 0.0f, turn});
    uprightRect->SetLocalRotation({0.0f, 0.0f, -turn});
}

// Half of its own token may look out from under a bar, and others may lie at the edge: all can be pressed.
glm::vec2 TemplateTokenIndicator::ClearOfTokens(glm::vec2 arrow, float distance) const {
    for (const Ref<Token>& token : Managers::Instance()->TokenManager()->GetAllTokens())
        if (token->IsTokenEnabled() && IsOnShownMap(*token))
            arrow = ClearOf(SeenPlaceOf(*token), arrow, distance);
    return arrow;
}

// Where several lead the same way, a later one stands a step aside: it would hide the earlier ones.
glm::vec2 TemplateTokenIndicator::ClearOfArrows(glm::vec2 arrow, float size, float step) const {
    for (const SceneObject* other : Object().Parent()->Children()) {
        if (other == &Object())
            break;
        const auto* earlier = other->Get<TemplateTokenIndicator>();
        if (!earlier || !earlier->offScreenRectTransform->Object().IsActiveInTree())
            continue;
        const glm::vec2 place(earlier->Rect().LocalPosition());
        if (glm::distance(place, arrow) < size)
            arrow.y = place.y + step;
    }
    return arrow;
}

glm::vec2 TemplateTokenIndicator::ClearOf(glm::vec2 token, glm::vec2 arrow, float distance) {
    const glm::vec2 way = arrow - token;
    const float length = glm::length(way);
    return length > 0.0f && length < distance ? token + way * (distance / length) : arrow;
}

// On the way to the token, as far out as the margins allow.
glm::vec2 TemplateTokenIndicator::FindEdgePlace(glm::vec2 tokenFromMiddle, glm::vec2 screenSize,
                                                glm::vec2 margins) {
    const glm::vec2 reach = screenSize * 0.5f - margins;
    const glm::vec2 away = glm::abs(tokenFromMiddle);
    // One of them may be 0: straight above, below or beside the middle.
    const float across = away.x > 0.0f ? reach.x / away.x : INFINITY;
    const float up = away.y > 0.0f ? reach.y / away.y : INFINITY;
    const float share = std::min(across, up);
    return std::isinf(share) ? glm::vec2(0.0f) : tokenFromMiddle * share;
}

void TemplateTokenIndicator::SwitchTo(const Ref<RectTransform>& wanted) {
    if (switching.IsRunning() || !isShowing || wanted->Object().IsActive())
        return;
    const bool isMark = wanted == onScreenRectTransform;
    switching = Exchange(isMark ? offScreenRectTransform : onScreenRectTransform, wanted);
}

// One shrinks, then the other one grows. Whether any of it is seen stays the business of Show and Hide.
Sequence TemplateTokenIndicator::Exchange(Ref<RectTransform> from, Ref<RectTransform> to) {
    Tween::Scale(from, glm::vec3(0.0f), hideSettings);
    co_await Seconds(hideSettings.duration);
    from->Object().SetActive(false);
    to->Object().SetActive(true);
    to->SetLocalScale(glm::vec3(0.0f));
    Tween::Scale(to, glm::vec3(1.0f), showSettings);
    co_await Seconds(showSettings.duration);
}
