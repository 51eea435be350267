#include "ui/framework/texts/FittedText.h"

#include "platform/scene/Description.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/Text.h"

#include <algorithm>

static const ComponentClass<FittedText> registration;

void FittedText::Describe(Description<FittedText>&) {}

void FittedText::OnCreated() {
    Text& text = *Object().Get<Text>();
    text.SetWraps(false);
    text.onTextChanged.Add(this, &FittedText::Fit);
}

// What stands beside it comes and goes, and the player's options set all sizes anew.
void FittedText::OnLateFrame() {
    const Text& text = *Object().Get<Text>();
    if (RectTransform::Of(Object()).Width() != room || text.Style().size != fittedSize ||
        &text.GetFont() != font)
        Fit();
}

void FittedText::Fit() {
    Text& text = *Object().Get<Text>();
    text.Shrink(1.0f);
    room = RectTransform::Of(Object()).Width();
    if (room > 0.0f)
        text.Shrink(std::min(1.0f, room / std::max(text.PreferredWidth(), 1.0f)));
    fittedSize = text.Style().size;
    font = &text.GetFont();
}
