#include "platform/dialogue/ResponseButton.h"

#include "platform/dialogue/DialogueRuntimeController.h"
#include "platform/scene/Description.h"
#include "platform/ui/Text.h"

static const ComponentClass<ResponseButton> registration;

void ResponseButton::Describe(Description<ResponseButton>& description) {
    description.Fields<&ResponseButton::text>().Operations<&ResponseButton::Choose>();
}

void ResponseButton::Setup(const ConversationResponse& response,
                           Ref<DialogueRuntimeController> newController) {
    controller = newController;
    entryId = response.entryId;
    if (text)
        text->SetText(response.text);
}

void ResponseButton::Choose() {
    if (controller)
        controller->ChooseResponse(entryId);
}
