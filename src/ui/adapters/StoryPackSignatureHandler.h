#pragma once

#include "platform/scene/FieldSource.h"
#include "ui/adapters/StoryPackHandler.h"

#include <vector>

class Signature;

// Signs with another hand in each story.
class StoryPackSignatureHandler : public StoryPackHandler {
public:
    static void Describe(Description<StoryPackSignatureHandler>& description);

private:
    bool HasTarget() const override { return static_cast<bool>(signature); }
    std::size_t EntryCount() const override { return hands.size(); }
    void Use(std::size_t entry) override;
    std::string KindOfEntry() const override { return "Signature"; }

    Ref<Signature> signature;
    std::vector<AssetPath> hands;
};
