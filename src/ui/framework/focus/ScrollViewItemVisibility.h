#pragma once

#include "platform/scene/Component.h"

#include <glm/vec2.hpp>

#include <vector>

class CanvasGroup;
class ITemplateComponent;
class RectTransform;
class ScrollView;

// Lets a long list draw only the rows that are in view. A row that comes back into view builds its content
// anew.
class ScrollViewItemVisibility : public Component {
public:
    static void Describe(Description<ScrollViewItemVisibility>& description);

    void UpdateItemVisibility();
    // For rows that came or went without a change of the list's size.
    void RefreshVisibility();

protected:
    void OnCreated() override;
    void OnSwitchedOn() override;
    void OnSwitchedOff() override;
    void OnLateFrame() override;

private:
    struct VisibilityItem {
        Ref<ITemplateComponent> templateComponent;
        Ref<RectTransform> rect;
        Ref<CanvasGroup> canvasGroup;
    };

    void CollectItems();

    Ref<ScrollView> scrollRect; // the one beside it
    std::vector<VisibilityItem> visibilityItems;
    glm::vec2 lastContentSize{0.0f};
};
