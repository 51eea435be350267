#pragma once

#include <memory>
#include <string>

class DialogueDatabase;

// The story as its writers left it, with which the dialogue runtime begins in each scene.
class StoryDatabase {
public:
    // Once a run; false when there is none to play.
    bool Read(const std::string& assetFolder);
    // For development: from a file in the data folder instead. False when there is none.
    bool ReadExport();
    // The dialogue runtime forgets all that it had before.
    void HandOver() const;

private:
    std::shared_ptr<const DialogueDatabase> current;
};
