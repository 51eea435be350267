#include "support/ReadingRecord.h"

#include "platform/scene/Scenes.h"
#include "platform/ui/Selectable.h"
#include "platform/ui/Text.h"
#include "support/ScreenReader.h"

void ReadingRecord::Look() {
    for (const Text* text : Scenes::FindAll<Text>()) {
        const auto part = text->IsOn() ? ScreenReader::SeenPart(*text) : std::nullopt;
        if (!part)
            continue;
        Entry& entry = entries[text];
        if (entry.words != text->VisibleText())
            entry = {text->VisibleText(), {}};
        for (std::size_t i = 0; i < sliceCount; ++i) {
            const float middle = (static_cast<float>(i) + 0.5f) / sliceCount;
            if (middle > part->first && middle < part->second)
                entry.seen.set(i);
        }
    }
}

std::string ReadingRecord::FirstUnread(const SceneObject& panel) const {
    for (const Text* text : Scenes::FindAll<Text>()) {
        const bool isStory = text->IsOn() && !text->VisibleText().empty() && text->Object().IsBelow(panel);
        if (!isStory || text->Object().GetInParents<Selectable>())
            continue;
        const auto found = entries.find(text);
        if (found == entries.end() || found->second.words != text->VisibleText() || !found->second.seen.all())
            return text->VisibleText();
    }
    return "";
}
