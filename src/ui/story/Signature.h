#pragma once

#include "platform/scene/FieldSource.h"
#include "platform/ui/Graphic.h"

#include <glm/vec2.hpp>

#include <utility>
#include <vector>

// The signature of a story's player, drawn as a pen draws it: stroke after stroke, broad downwards and thin
// across.
class Signature : public Graphic {
public:
    static void Describe(Description<Signature>& description);

    // Whose it is: a file of strokes.
    void SetHand(AssetPath value) { hand = std::move(value); }

    // How much of it is written, from 0 to 1.
    float FillAmount() const { return fillAmount; }
    void SetFillAmount(float value) { fillAmount = value; }

    // Where the pen stands, from the lower left corner.
    glm::vec2 PenPoint() const;

    void Draw(Renderer& renderer, const Brush& brush) const override;

private:
    const std::vector<std::vector<glm::vec2>>& Lines() const;
    std::size_t WrittenPoints() const;
    void DrawStroke(Renderer& renderer, const Brush& brush, const std::vector<glm::vec2>& line) const;

    AssetPath hand{"settings/signature.json"};
    float nib = 5.0f;
    float fillAmount = 0.0f;
};
