#include "map/panels/TemplateTokenIndicator.h"

#include "map/MapManager.h"
#include "map/Token.h"
#include "map/TokenManager.h"
#include "map/panels/OpenMap.h"
#include "narrative/records/map/TokenData.h"
#include "platform/graphics/Camera.h"
#include "platform/scene/Description.h"
#include "platform/tween/Tween.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/Image.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/Text.h"
#include "ui/framework/panels/PanelMotion.h"
#include "ui/framework/panels/PanelPositionHelper.h"
#include "ui/framework/texts/StringExtensions.h"
#include "util/Managers.h"
#include "util/Platform.h"

#include <glm/common.hpp>
#include <glm/trigonometric.hpp>

#include <algorithm>
#include <cmath>

static const ComponentClass<TemplateTokenIndicator> registration;

void TemplateTokenIndicator::Describe(Description<TemplateTokenIndicator>& description) {
    using Self = TemplateTokenIndicator;
    description
        .Fields<&Self::barHeight, &Self::corner, &Self::storyFragmentIndicatorSize,
                &Self::reportIndicatorSize, &Self::offScreenIndicatorSize,
                &Self::offscreenStoryFragmentIndicatorSize, &Self::offscreenReportIndicatorSize,
                &Self::scaleMultiplier, &Self::xOffset, &Self::storyFragmentColor, &Self::reportColor,
                &Self::storyFragmentIcon, &Self::tokenUpdateIcon, &Self::showSettings, &Self::hideSettings,
                &Self::canvasGroup, &Self::onScreenRectTransform, &Self::offScreenRectTransform,
                &Self::buttonRect, &Self::uprightRect, &Self::onScreenImage, &Self::offScreenButtonIconImage,
                &Self::countText, &Self::tooltipText>()
        .Operations<&Self::OnOffScreenIndicatorClick>();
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

bool TemplateTokenIndicator::IsBadgeAt(glm::vec2 place) const {
    return isShowing && onScreenRectTransform->Object().IsActiveInTree() &&
           onScreenRectTransform->WorldArea().Contains(place);
}

void TemplateTokenIndicator::OnOffScreenIndicatorClick() {
    if (currentTokenIndicator.token)
        Managers::Instance()->TokenManager()->SelectToken(currentTokenIndicator.token);
}

// --- its place

RectTransform& TemplateTokenIndicator::Rect() const {
    return RectTransform::Of(Object());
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
    const OpenMap map(*screen, barHeight);
    const glm::vec2 seen = SeenPlaceOf(*currentTokenIndicator.token);
    const bool isInView =
        IsOnShownMap(*currentTokenIndicator.token) && map.Shows(seen, storyFragmentIndicatorSize * 0.5f);
    SwitchTo(isInView ? onScreenRectTransform : offScreenRectTransform);

    if (offScreenRectTransform->Object().IsActive())
        PlaceArrow(seen, map);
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

// Close to the edge, above its lower corners: further in it looks like a place of the map's own. One of the
// other map may be seen there as a part of its country, and has the arrow over it.
glm::vec2 TemplateTokenIndicator::FindStart(glm::vec2 token, const Rectangle& free, float size) const {
    glm::vec2 arrow =
        free.Center() + FindEdgePlace(token - free.Center(), free.high - free.low, glm::vec2(size * 0.8f));
    const glm::vec2 over = token + glm::vec2(0.0f, size);
    if (!IsOnShownMap(*currentTokenIndicator.token) && free.Contains(over))
        arrow = over;
    if (std::min(arrow.x - free.low.x, free.high.x - arrow.x) < corner.x)
        arrow.y = std::max(arrow.y, free.low.y + corner.y + size * 0.5f);
    return arrow;
}

// From there it gives way to whatever lies over the map or can be pressed on it.
glm::vec2 TemplateTokenIndicator::FindArrowPlace(glm::vec2 token, const OpenMap& map) const {
    const float size = offScreenIndicatorSize * offscreenStoryFragmentIndicatorSize;
    const Rectangle& free = map.BetweenBars();
    glm::vec2 arrow = FindStart(token, free, size);
    float step = arrow.y < free.Center().y ? size : -size; // to the next arrow that leads the same way
    if (const Rectangle& notes = map.Notes(); !notes.IsEmpty() && arrow.x < notes.high.x) {
        const bool isBelow = arrow.y < notes.low.y - size * 0.5f;
        arrow.y = isBelow ? arrow.y : std::max(arrow.y, notes.high.y + size * 0.5f);
        step = isBelow ? -size : size;
    }
    arrow = ClearOfTokens(arrow, size * 1.5f);
    arrow = map.ClearOfButtons(arrow, size * 0.7f);
    arrow = ClearOfArrows(arrow, size, step);
    return {std::max(arrow.x, free.low.x + size * 0.5f), arrow.y};
}

void TemplateTokenIndicator::PlaceArrow(glm::vec2 token, const OpenMap& map) {
    const glm::vec2 position = FindArrowPlace(token, map);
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
