#include "platform/dialogue/DialogueInterface.h"

#include "platform/dialogue/ResponseButton.h"
#include "platform/scene/Console.h"
#include "platform/scene/Description.h"

static const ComponentClass<DialogueInterface> registration;

void DialogueInterface::Describe(Description<DialogueInterface>& description) {
    using Self = DialogueInterface;
    description.Fields<&Self::receiver, &Self::responseTemplate, &Self::responsesContainer>()
        .Events<&Self::onResponsesShown>();
}

void DialogueInterface::Tell(const std::function<void(ConversationListener&)>& message) {
    if (!receiver)
        return;
    for (Component* component : std::vector<Component*>(receiver->Components())) {
        auto* listener = dynamic_cast<ConversationListener*>(component);
        if (!listener || component->IsDestroyed())
            continue;
        try {
            message(*listener);
        } catch (...) {
            Console::Exception(std::current_exception(), "a listener of the conversation");
        }
    }
}

void DialogueInterface::ShowResponses(const std::vector<ConversationResponse>& responses,
                                      Ref<DialogueRuntimeController> controller) {
    ClearResponses();
    if (!responseTemplate || !responsesContainer) {
        Console::Error(Object().Path() +
                       " needs a responseTemplate and a responsesContainer for the player's answers");
        return;
    }
    for (const ConversationResponse& response : responses) {
        SceneObject& shown = responseTemplate->Object().Copy(responsesContainer.Get());
        shown.Get<ResponseButton>()->Setup(response, controller);
        shownResponses.push_back(&shown);
    }
}

void DialogueInterface::ClearResponses() {
    for (const Ref<SceneObject>& shown : std::exchange(shownResponses, {}))
        if (shown)
            shown->Destroy();
}
