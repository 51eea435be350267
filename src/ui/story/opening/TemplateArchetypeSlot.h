#pragma once

#include "platform/scene/Component.h"

class ArchetypeData;
class Button;
class PortraitPanel;
class StoryPackData;
class Text;

// A card of somebody who the leader may have been. The last card leads to the player's own campaigns instead.
class TemplateArchetypeSlot : public Component {
public:
    static void Describe(Description<TemplateArchetypeSlot>& description);

    void Setup(const Ref<ArchetypeData>& archetype, const Ref<StoryPackData>& storyPack);
    // It can be pressed once that story was finished in any campaign.
    void SetupDefaultSlotButton(const Ref<StoryPackData>& storyPack);
    void OnSelectArchetypeButtonClick();
    void OnDefaultSlotButtonClick();

private:
    Ref<Text> title;
    Ref<Text> subtitle;
    Ref<Text> description;
    Ref<PortraitPanel> portrait;
    Ref<Button> slotButton;
    Ref<ArchetypeData> archetypeData;
};
