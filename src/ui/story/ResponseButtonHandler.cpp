#include "ui/story/ResponseButtonHandler.h"

#include "core/GameManager.h"
#include "platform/dialogue/ResponseButton.h"
#include "platform/scene/Description.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/ColumnLayout.h"
#include "platform/ui/Selection.h"
#include "platform/ui/Text.h"
#include "ui/framework/texts/StringExtensions.h"
#include "ui/story/IResponseHandler.h"
#include "util/Platform.h"

static const ComponentClass<ResponseButtonHandler> registration;

void ResponseButtonHandler::Describe(Description<ResponseButtonHandler>& description) {
    using Self = ResponseButtonHandler;
    description
        .Fields<&Self::conversationHandler, &Self::text, &Self::verticalLayoutGroup, &Self::normalSpacing,
                &Self::mobileSpacing>()
        .Operations<&Self::OnClick>();
}

void ResponseButtonHandler::OnCreated() {
    verticalLayoutGroup->SetSpacing(Platform::IsMobile() ? mobileSpacing : normalSpacing);
    text->onTextChanged.Add(this, &ResponseButtonHandler::FormatText);
}

// Nothing is left to replace when this changes the text itself.
void ResponseButtonHandler::FormatText() {
    text->SetText(StringExtensions::ToVariableFormatted(text->GetText()));
}

void ResponseButtonHandler::OnClick() {
    conversationHandler->Get<IResponseHandler>()->OnResponseClick(*Object().Get<ResponseButton>());
}

void ResponseButtonHandler::OnPointerEnter(const PointerEvent&) {
    Selection::Select(&Object());
}

// A finger leaves nothing marked. The cursor of a gamepad comes only where nothing is, and goes because of
// it.
void ResponseButtonHandler::OnPointerExit(const PointerEvent&) {
    if (Platform::IsMobile() && !GameManager::IsCurrentInputGamepad())
        Selection::Clear();
}

// The template stands among the answers, and a ruled line may.
void ResponseButtonHandler::SelectNext(const SceneObject& responsesContainer, bool isUpwards) {
    const std::vector<SceneObject*> children = responsesContainer.Children();
    const int count = static_cast<int>(children.size());
    const SceneObject* selected = Selection::Current();
    const bool isAnswer = selected && selected->Parent() == &responsesContainer;
    int next = isAnswer ? selected->SiblingIndex() : 0;
    for (int i = 0; i < count; ++i) {
        next = (next + (isUpwards ? -1 : 1) + count) % count;
        SceneObject* child = children[static_cast<std::size_t>(next)];
        if (child->IsActive() && child->Get<ResponseButtonHandler>())
            return Selection::Select(child);
    }
}
