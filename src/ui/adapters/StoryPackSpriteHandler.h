#pragma once

#include "platform/scene/FieldSource.h"
#include "ui/adapters/StoryPackHandler.h"

#include <vector>

class Image;

// Shows another picture in each story; where there is none, the first.
class StoryPackSpriteHandler : public StoryPackHandler {
public:
    static void Describe(Description<StoryPackSpriteHandler>& description);

private:
    bool HasTarget() const override { return static_cast<bool>(image); }
    std::size_t EntryCount() const override { return spriteList.size(); }
    void Use(std::size_t entry) override;
    std::string KindOfEntry() const override { return "Sprite"; }

    Ref<Image> image;
    std::vector<AssetPath> spriteList;
};
