#pragma once

#include "platform/ui/Graphic.h"

// The blinking line of an input field and what is selected in it. It lies on the object of the field's text.
class TextCaret : public Graphic {
public:
    static void Describe(Description<TextCaret>& description);
    TextCaret();

    void Show(int caretPlace, int selectionStart);
    void Hide() { isShown = false; }

    void Draw(Renderer& renderer, const Brush& brush) const override;

private:
    bool isShown = false;
    int caret = 0;
    int selectedFrom = 0;
    double shownSince = 0.0;
};
