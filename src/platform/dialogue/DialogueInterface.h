#pragma once

#include "platform/dialogue/ConversationLine.h"
#include "platform/dialogue/ConversationListener.h"
#include "platform/scene/Component.h"
#include "platform/scene/Event.h"

#include <functional>
#include <vector>

class DialogueRuntimeController;
class ResponseButton;

// The side of a panel that conversations talk to: who hears of the lines, and
// where the player's answers appear.
class DialogueInterface : public Component {
public:
    static void Describe(Description<DialogueInterface>& description);

    // Calls every listener on the receiver; an error of one is reported and the others still hear.
    void Tell(const std::function<void(ConversationListener&)>& message);

    // One copy of the template a response, in the container.
    void ShowResponses(const std::vector<ConversationResponse>& responses,
                       Ref<DialogueRuntimeController> controller);
    void ClearResponses();

    Event<> onResponsesShown;

private:
    Ref<SceneObject> receiver;
    Ref<ResponseButton> responseTemplate; // hidden
    Ref<SceneObject> responsesContainer;
    std::vector<Ref<SceneObject>> shownResponses;
};
