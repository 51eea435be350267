#pragma once

#include "platform/scene/Component.h"
#include "platform/ui/PointerHandlers.h"

class ColumnLayout;
class Text;

// What a player's answer does besides being a button: variables in its text get their values, the pointer
// selects it as the gamepad does, and a click asks the conversation first.
class ResponseButtonHandler : public Component, public HoverHandler {
public:
    static void Describe(Description<ResponseButtonHandler>& description);

    // The next answer above or below the selected one, beyond the end from the other side.
    static void SelectNext(const SceneObject& responsesContainer, bool isUpwards);

    void OnClick();
    void OnPointerEnter(const PointerEvent& event) override;
    void OnPointerExit(const PointerEvent& event) override;

protected:
    void OnCreated() override;

private:
    void FormatText();

    Ref<SceneObject> conversationHandler; // an IResponseHandler
    Ref<Text> text;
    Ref<ColumnLayout> verticalLayoutGroup; // of all answers
    float normalSpacing = 0.0f;
    float mobileSpacing = 6.0f; // fingers are wide
};
