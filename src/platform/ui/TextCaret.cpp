#include "platform/ui/TextCaret.h"

#include "platform/graphics/Renderer.h"
#include "platform/scene/Description.h"
#include "platform/scene/Time.h"
#include "platform/ui/Text.h"

#include <algorithm>
#include <cmath>

static const ComponentClass<TextCaret> registration;

void TextCaret::Describe(Description<TextCaret>& description) {
    description.Inherits<Graphic>();
}

TextCaret::TextCaret() {
    SetCatchesPointer(false);
}

void TextCaret::Show(int caretPlace, int selectionStart) {
    isShown = true;
    caret = caretPlace;
    selectedFrom = selectionStart;
    shownSince = Time::Seconds();
}

void TextCaret::Draw(Renderer& renderer, const Brush& given) const {
    const Text* text = Object().Get<Text>();
    if (!isShown || !text)
        return;
    Brush brush = given;
    brush.tint = Color(glm::vec4(given.tint) * text->GetColor().WithAlpha(0.2f));
    for (int i = std::min(caret, selectedFrom); i < std::max(caret, selectedFrom); ++i) {
        const Rectangle before = text->CaretAt(i);
        const Rectangle after = text->CaretAt(i + 1);
        if (after.low.y == before.low.y && after.low.x > before.low.x)
            renderer.DrawRectangle({before.low, {after.low.x, before.high.y}}, brush);
    }
    if (std::fmod(Time::Seconds() - shownSince, 1.0) > 0.5)
        return;
    const Rectangle place = text->CaretAt(caret);
    brush.tint = Color(glm::vec4(given.tint) * text->GetColor());
    renderer.DrawRectangle({place.low, {place.low.x + 2.0f, place.high.y}}, brush);
}
