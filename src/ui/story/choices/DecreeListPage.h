#pragma once

#include "platform/scene/Component.h"
#include "platform/scene/Event.h"

#include <string>
#include <vector>

class DecreeData;
class ScrollView;
class Selectable;
class TemplateDecree;

// The list of a folder of decrees. On phones it gives way to the paper that is opened, elsewhere it stays
// beside that.
class DecreeListPage : public Component {
public:
    static void Describe(Description<DecreeListPage>& description);

    // Those that lie in a folder, in the story's order.
    static std::vector<Ref<DecreeData>> FindDecreesOf(const std::string& panelName);

    // A row for each.
    void Setup(const std::vector<Ref<DecreeData>>& decrees);
    void ScrollToTop();
    // None closes the paper.
    void ShowOpen(const Ref<DecreeData>& decree);
    // Of the paper that was open last, where a gamepad goes on; none if it isn't in the list.
    Ref<Selectable> FindLastOpen() const;
    void Stamp(const Ref<DecreeData>& decree);

    Event<Ref<DecreeData>> onDecreeClick;

private:
    void OnDecreeClick(Ref<DecreeData> decree);

    Ref<SceneObject> container;
    Ref<SceneObject> decreeContainer;
    Ref<TemplateDecree> templateDecree;
    Ref<SceneObject> noDecreesContainer;
    Ref<ScrollView> decreesScrollRect;
    std::vector<Ref<TemplateDecree>> instantiatedDecrees;
    Ref<DecreeData> lastOpen;
};
