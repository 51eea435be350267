#include "ui/framework/FittedText.h"

#include "platform/scene/Description.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/Text.h"

#include <algorithm>

static const ComponentClass<FittedText> registration("FittedText");

void FittedText::Describe(Description<FittedText>&) {}

void FittedText::OnCreated() {
    Text& text = *Object().Get<Text>();
    largest = fitted = text.FontSize();
    text.SetWraps(false);
    text.onTextChanged.Add(this, &FittedText::Fit);
}

// What stands beside it comes and goes, and the player's options set all sizes anew.
void FittedText::OnLateFrame() {
    const Text& text = *Object().Get<Text>();
    if (RectTransform::Of(Object()).Width() != room || text.FontSize() != fitted || &text.GetFont() != font)
        Fit();
}

void FittedText::Fit() {
    Text& text = *Object().Get<Text>();
    if (text.FontSize() != fitted)
        largest = text.FontSize();
    text.SetFontSize(largest);
    room = RectTransform::Of(Object()).Width();
    if (room > 0.0f)
        text.SetFontSize(largest * std::min(1.0f, room / std::max(text.PreferredWidth(), 1.0f)));
    fitted = text.FontSize();
    font = &text.GetFont();
}
