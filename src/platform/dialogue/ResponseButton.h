#pragma once

#include "platform/dialogue/ConversationLine.h"
#include "platform/scene/Component.h"

class DialogueRuntimeController;
class Text;

// Makes a button one of the player's answers.
//
// A click alone chooses nothing: the panel decides whether the moment is right and
// then calls Choose.
class ResponseButton : public Component {
public:
    static void Describe(Description<ResponseButton>& description);

    void Setup(const ConversationResponse& response, Ref<DialogueRuntimeController> controller);
    void Choose();

private:
    Ref<Text> text;
    Ref<DialogueRuntimeController> controller;
    int entryId = 0;
};
