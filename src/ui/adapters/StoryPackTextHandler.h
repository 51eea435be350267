#pragma once

#include "ui/adapters/StoryPackHandler.h"

#include <vector>

class Text;

// Shows another text in each story; where there is none, the first.
class StoryPackTextHandler : public StoryPackHandler {
public:
    static void Describe(Description<StoryPackTextHandler>& description);

private:
    bool HasTarget() const override { return static_cast<bool>(text); }
    std::size_t EntryCount() const override { return textList.size(); }
    void Use(std::size_t entry) override;
    std::string KindOfEntry() const override { return "Text"; }

    Ref<Text> text;
    std::vector<std::string> textList;
};
