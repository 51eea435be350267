#include "platform/ui/Layout.h"

#include "platform/graphics/Screen.h"
#include "platform/scene/FrameLoop.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/LayoutGroup.h"
#include "platform/ui/Measured.h"
#include "platform/ui/RectTransform.h"

#include <algorithm>

static const FrameStep step(FramePhase::Layout, "layout", &Layout::Update);

namespace {

long long changes = 1; // since the start
long long lastScreenChange = 0;
long long rootChange = 1;  // the last of them for a rectangle that hangs on no other, or for all
long long arrangedFor = 0; // how many of them the last frame's layout has followed
glm::ivec2 screenSize{0};
long long arrangementCount = 0;

const LayoutGroup* GroupOf(const RectTransform& rect) {
    const LayoutGroup* group = rect.Object().Get<LayoutGroup>();
    return group && group->IsEnabled() ? group : nullptr;
}

bool Follows(Fit fit, Fit side) {
    return fit == side || fit == Fit::Both;
}

// What the components of an object ask for; the largest wins.
template <typename Question>
float AskContent(const RectTransform& rect, Question question) {
    float answer = 0.0f;
    for (const Component* component : rect.Object().Components())
        if (const auto* content = dynamic_cast<const Measured*>(component); content && component->IsEnabled())
            answer = std::max(answer, question(*content));
    return answer;
}

void FollowScreen() {
    if (Screen::Size() != screenSize)
        Layout::ScreenChanged();
}

// Before the components' frames, which ask what has changed.
const FrameStep following(FramePhase::Pointer, "layout", &FollowScreen);

} // namespace

void Layout::Update() {
    FollowScreen();
    if (arrangedFor == changes)
        return;
    arrangedFor = changes;
    for (const Canvas* canvas : Canvas::InDrawingOrder())
        if (!canvas->IsNested()) {
            PlaceRoot(canvas->Rect());
            Visit(canvas->Rect());
        }
}

void Layout::ScreenChanged() {
    screenSize = Screen::Size();
    rootChange = lastScreenChange = ++changes;
}

long long Layout::LastScreenChange() {
    return lastScreenChange;
}

long long Layout::ChangeCount() {
    return changes;
}

long long Layout::ArrangementCount() {
    return arrangementCount;
}

// --- what is asked for

float Layout::MinimumWidth(const RectTransform& rect) {
    if (rect.minimumSize.x >= 0.0f)
        return rect.minimumSize.x;
    if (rect.preferredSize.x >= 0.0f)
        return 0.0f;
    if (rect.sizeDelta.x > 0.0f && !Follows(rect.fit, Fit::Width))
        return rect.sizeDelta.x;
    return AskContent(rect, [](const Measured& content) { return content.MinimumWidth(); });
}

float Layout::PreferredWidth(const RectTransform& rect) {
    const float minimum = std::max(rect.minimumSize.x, 0.0f);
    if (rect.preferredSize.x >= 0.0f)
        return std::max(rect.preferredSize.x, minimum);
    if (rect.sizeDelta.x > 0.0f && !Follows(rect.fit, Fit::Width))
        return std::max(rect.sizeDelta.x, minimum);
    auto& measured = const_cast<RectTransform&>(rect).measuredWidth;
    if (measured < 0.0f)
        measured = AskContent(rect, [](const Measured& content) { return content.PreferredWidth(); });
    return std::max(measured, minimum);
}

float Layout::MinimumHeight(const RectTransform& rect, float width) {
    return rect.minimumSize.y >= 0.0f ? rect.minimumSize.y : HeightFor(rect, width);
}

float Layout::HeightFor(const RectTransform& rect, float width) {
    const float minimum = std::max(rect.minimumSize.y, 0.0f);
    if (rect.preferredSize.y >= 0.0f)
        return std::max(rect.preferredSize.y, minimum);
    if (rect.sizeDelta.y > 0.0f && !Follows(rect.fit, Fit::Height))
        return std::max(rect.sizeDelta.y, minimum);
    auto& known = const_cast<RectTransform&>(rect);
    if (known.measuredHeight < 0.0f || known.measuredHeightFor != width) {
        known.measuredHeight =
            AskContent(rect, [width](const Measured& content) { return content.HeightFor(width); });
        known.measuredHeightFor = width;
    }
    return std::max(known.measuredHeight, minimum);
}

// --- what has changed

void Layout::MarkArrangement(RectTransform& rect) {
    ++changes;
    rect.mustArrange = true;
    RectTransform* above = rect.ParentRect();
    if (!above)
        rootChange = changes;
    for (; above; above = above->ParentRect())
        above->mustArrangeBelow = true;
}

void Layout::MarkContent(RectTransform& rect) {
    for (RectTransform* at = &rect; at;) {
        at->measuredWidth = RectTransform::unset;
        at->measuredHeight = RectTransform::unset;
        RectTransform* parent = at->ParentRect();
        const bool isAskedByParent = parent && !at->isFree && GroupOf(*parent);
        if (isAskedByParent || at->fit != Fit::None)
            MarkArrangement(parent ? *parent : *at);
        if (!isAskedByParent)
            return;
        at = parent;
    }
}

void Layout::BringUpToDate(const RectTransform& rect) {
    FollowScreen();
    if (rect.currentSince == changes)
        return;
    const long long followed = changes;
    auto* root = const_cast<RectTransform*>(&rect);
    bool isCurrent = true;
    while (RectTransform* parent = root->ParentRect()) {
        isCurrent = isCurrent && !parent->mustArrange;
        root = parent;
    }
    PlaceRoot(*root);
    if (!isCurrent || (root != &rect && root->mustArrange))
        Visit(*root);
    const_cast<RectTransform&>(rect).currentSince = followed;
}

// --- placing

void Layout::PlaceRoot(RectTransform& root) {
    if (root.placedAsRootSince == rootChange)
        return;
    root.placedAsRootSince = rootChange;
    const Canvas* canvas = root.Object().Get<Canvas>();
    if (!canvas || canvas->IsNested()) {
        root.canvasScale = 1.0f;
        PlaceByAnchors(root, glm::vec2(0.0f), glm::vec2(0.0f));
        return;
    }
    const glm::vec2 pixels(Screen::Size());
    root.canvasScale = canvas->Scale();
    root.place = {pixels * root.pivot, 0.0f};
    Resize(root, pixels / root.canvasScale);
}

void Layout::Place(RectTransform& child, glm::vec2 corner, glm::vec2 size) {
    const RectTransform& parent = *child.ParentRect();
    child.isInGroup = true;
    child.place.x = -parent.pivot.x * parent.size.x + corner.x + child.pivot.x * size.x;
    child.place.y = (1.0f - parent.pivot.y) * parent.size.y - corner.y - (1.0f - child.pivot.y) * size.y;
    Resize(child, size);
}

void Layout::PlaceByAnchors(RectTransform& rect, glm::vec2 parentSize, glm::vec2 parentPivot) {
    const glm::vec2 low = parentSize * rect.anchorMinimum;
    const glm::vec2 high = parentSize * rect.anchorMaximum;
    glm::vec2 size = glm::max(high - low + rect.sizeDelta, glm::vec2(0.0f));
    if (Follows(rect.fit, Fit::Width))
        size.x = PreferredWidth(rect);
    if (Follows(rect.fit, Fit::Height))
        size.y = HeightFor(rect, size.x);
    const glm::vec2 place =
        low + (high - low) * rect.pivot + rect.anchoredPosition - parentSize * parentPivot;
    rect.isInGroup = false;
    rect.place = {place, 0.0f};
    Resize(rect, size);
}

void Layout::Resize(RectTransform& rect, glm::vec2 size) {
    if (rect.size == size)
        return;
    rect.size = size;
    rect.mustArrange = true;
}

void Layout::Visit(RectTransform& rect) {
    const std::vector<SceneObject*>& children = rect.Object().Children();
    if (rect.mustArrange) {
        ++arrangementCount;
        const LayoutGroup* group = GroupOf(rect);
        if (group)
            group->PlaceChildren(rect.size);
        for (SceneObject* child : children)
            if (RectTransform* below = RectTransform::Find(*child); below && (!group || below->isFree))
                PlaceByAnchors(*below, rect.size, rect.pivot);
        rect.mustArrange = false;
        rect.mustArrangeBelow = true;
    }
    if (!rect.mustArrangeBelow)
        return;
    rect.mustArrangeBelow = false;
    for (SceneObject* child : children)
        if (RectTransform* below = RectTransform::Find(*child);
            below && (below->mustArrange || below->mustArrangeBelow))
            Visit(*below);
}
