#pragma once

// The settings of this device that tell where a prologue was left, so that it goes on there another day.
struct PrologueSettings {
    static constexpr const char* dialogueFragment = "LastPrologueDialogueFragment"; // 0 or less: none
    static constexpr const char* header = "LastPrologueHeader";
    static constexpr const char* variables = "LastPrologueVariables"; // scripts of the lines already shown
    static constexpr const char* backgroundImage = "LastPrologueBackgroundImage";
    static constexpr const char* timeline = "LastPrologueTimeline";

    static constexpr const char* all[] = {dialogueFragment, header, variables, backgroundImage, timeline};
};
