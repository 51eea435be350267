#pragma once

#include "platform/scene/Sequence.h"
#include "ui/framework/panels/PopupPanel.h"

// While it shows nothing answers the player: no pointer, no key, no button, nor the window's own. There is
// nothing to see of it.
//
// For the few moments in which a step back or forward would break what is going on: a sequence holds it.
class Stillness : public PopupPanel {
public:
    static void Describe(Description<Stillness>& description);

    // Until this ends, however it does.
    class Hold {
    public:
        Hold();
        ~Hold() {
            if (stillness)
                stillness->Hide();
        }
        Hold(const Hold&) = delete;
        Hold& operator=(const Hold&) = delete;
        Stillness* operator->() const { return stillness.Get(); }

    private:
        Ref<Stillness> stillness;
    };

    // What the player has chosen outside of the story's parts counts at once, and is saved. To be held
    // meanwhile. A part of the story that it begins saves it at its end.
    Sequence SaveChoice();
    // Or a part of the story lies there, which is to be answered first.
    static bool IsChoiceSaved();

    void OnCloseButtonClick() override {}
    int FocusPriority() const override { return 0; }
};
