#pragma once

#include "platform/graphics/Color.h"
#include "ui/adapters/StoryPackHandler.h"

#include <vector>

class Graphic;

// Gives a picture or an area the colour of the current story.
class StoryPackColorHandler : public StoryPackHandler {
public:
    static void Describe(Description<StoryPackColorHandler>& description);

private:
    bool HasTarget() const override { return static_cast<bool>(image); }
    std::size_t EntryCount() const override { return colorList.size(); }
    void Use(std::size_t entry) override;
    std::string KindOfEntry() const override { return "Color"; }

    Ref<Graphic> image;
    std::vector<Color> colorList;
};
