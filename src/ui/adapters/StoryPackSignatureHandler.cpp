#include "ui/adapters/StoryPackSignatureHandler.h"

#include "platform/scene/Description.h"
#include "ui/story/Signature.h"

static const ComponentClass<StoryPackSignatureHandler> registration;

void StoryPackSignatureHandler::Describe(Description<StoryPackSignatureHandler>& description) {
    description.Fields<&StoryPackSignatureHandler::signature, &StoryPackSignatureHandler::hands>();
}

void StoryPackSignatureHandler::Use(std::size_t entry) {
    signature->SetHand(hands[entry]);
}
