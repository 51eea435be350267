#pragma once

#include "platform/scene/Component.h"

#include <glm/vec2.hpp>

#include <string>

class CanvasGroup;
class RectTransform;
class Text;

// Explains the word under the pointer.
class PrologueEpilogueTooltip : public Component {
public:
    static void Describe(Description<PrologueEpilogueTooltip>& description);

    // At a place of the screen.
    void Setup(const std::string& tooltipNameInDatabase, glm::vec2 position);
    void Show();
    void Hide();

private:
    Ref<Text> tooltipText;
    Ref<RectTransform> panelRect;
    Ref<CanvasGroup> canvasGroup;
};
