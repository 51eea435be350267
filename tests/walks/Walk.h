#pragma once

#include <string>
#include <vector>

// An evening of play as a person wrote it down, one step a line:
//
//     click "New Game"       mouse; also `rightclick`, `scroll -3`
//     hover "Stenna"         the same without a press; a gamepad's cursor goes there
//     drag "Map" 300 -200    with the device last used
//     hold "Stenna" 0.5      a button stays down there for some seconds, the mouse's or the gamepad's
//     hold 960 540 0.5       the same on a place, in pixels from the top left
//     tap "Done"             finger
//     pad south              gamepad; also `pad down`
//     choose "New Game"      gamepad: goes there and presses
//     say "What is it?"      in a conversation: listens until this can be answered, and answers it
//     listen                 to its end; `listen "What is it?"`: until this can be answered. All with the
//                            device last used
//     read                   scrolls what is open to its end, with the device last used
//     endturn                in the war: listens to what is told, until the next turn or a decision
//     press escape           key; `press d 0.5`: it stays down for some seconds
//     type "Spring"          into the field that is being edited
//     fight "Junction"       there, too: spends the turn's points on what leads to that tile
//     operation "Vexla_Merrowick_1"   from the title page straight into the war
//     veteran                the player has finished the first story before, and may leave Orrisk Mode
//     run EnableNews("…")    as a script of the story does; the rest of the line is the instruction
//     holds Visits > 2       a condition of the story does, or will in ten seconds
//     wait 2                 seconds
//     expect "Turn 1"        it shows, or will in ten seconds; `expect no "Turn 1"`: it goes
//     fits                   no text that shows is cut off or too large for its place
//     rests                  soon nothing moves any more, so that the game costs nothing while nobody plays
//     shot map               keeps a picture
//     tree                   prints all objects that are loaded
//     quit                   ends the program
//     start                  begins it anew, with the same files of the player
//     start "laptop"         begins it on another device; accounts are the same there
//
// A line that begins with # is a comment.
struct WalkStep {
    int line;
    std::string text; // as written
    std::vector<std::string> words;
};

class Walk {
public:
    // One run of the program.
    struct Run {
        std::string device = {}; // the first one has no name
        std::vector<WalkStep> steps = {};
    };

    // Throws when it can't be read.
    explicit Walk(const std::string& path);

    const std::string& Path() const { return path; }
    // One after the other, without their `quit` and `start`.
    const std::vector<Run>& Runs() const { return runs; }

private:
    std::string path;
    std::vector<Run> runs;
};
