#pragma once

#include <bitset>
#include <string>
#include <unordered_map>

class SceneObject;
class Text;

// What has been on the screen so far, so that nothing is answered unread: not what was scrolled away, nor
// what was still being written.
class ReadingRecord {
public:
    // To be called often: what scrolls past between two looks stays unread.
    void Look();
    // The first text on that panel of which a line hasn't been seen; empty when all were. Controls don't
    // count: whoever has found an answer may leave the others unread.
    std::string FirstUnread(const SceneObject& panel) const;

private:
    static constexpr std::size_t sliceCount = 64; // of a text, from its top to its bottom
    struct Entry {
        std::string words;
        std::bitset<sliceCount> seen;
    };
    std::unordered_map<const Text*, Entry> entries;
};
