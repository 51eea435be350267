#pragma once

#include "platform/dialogue/DialogueValue.h"
#include "platform/scene/Ref.h"

#include <functional>
#include <string_view>
#include <vector>

class SaveFile;
class StoryPackData;

// What a finished campaign hands on to the next story: the variables of its own story.
//
// Saves come from other devices too. Nothing in them is run; only their literals are taken over.
class CarriedChoices {
public:
    // The finished campaigns of that story whose variables can be read.
    static std::vector<Ref<SaveFile>> FindSaves(const StoryPackData& storyPack);
    static DialogueTable Read(const SaveFile& saveFile);
    static DialogueValue Find(const DialogueTable& choices, std::string_view variable);
    static void Apply(const DialogueTable& choices);

    // Whether the player is sure: the story counts as played from then on.
    static void Ask(std::function<void()> onYes);
};
