#include "ui/adapters/StoryPackSignatureHandler.h"

#include "platform/scene/Description.h"
#include "ui/story/Signature.h"

static const ComponentClass<StoryPackSignatureHandler> registration("StoryPackSignatureHandler");

void StoryPackSignatureHandler::Describe(Description<StoryPackSignatureHandler>& description) {
    description.Field("signature", &StoryPackSignatureHandler::signature)
        .Field("hands", &StoryPackSignatureHandler::hands);
}

void StoryPackSignatureHandler::Use(std::size_t entry) {
    signature->SetHand(hands[entry]);
}
