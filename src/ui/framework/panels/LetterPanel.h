#pragma once

#include "ui/framework/panels/PopupPanel.h"

class RectTransform;

// A sheet that opens over a veil and must be dealt with first.
class LetterPanel : public PopupPanel {
public:
    static void Describe(Description<LetterPanel>& description);

protected:
    void Move(bool isIn) override;

private:
    Ref<CanvasGroup> blocker;
    Ref<RectTransform> panelRect;
};
