#pragma once

#include "platform/graphics/Color.h"
#include "platform/graphics/Rectangle.h"
#include "platform/scene/Component.h"

class RectTransform;
class Renderer;
struct Brush;

// Something visible in an interface rectangle. What is drawn can be hit, unless it is told not to.
class Graphic : public Component {
public:
    static void Describe(Description<Graphic>& description);

    const Color& GetColor() const { return color; }
    virtual void SetColor(const Color& value);
    float Opacity() const { return color.a; }
    void SetOpacity(float value) { SetColor(color.WithAlpha(value)); }

    // Multiplied with the colour: the state of a control. The fade runs by itself.
    const Color& Tint() const { return tint; }
    void SetTint(const Color& value, float fadeSeconds = 0.0f);
    void ShowTint(const Color& value) { tint = value; } // one step of a fade

    bool CatchesPointer() const { return catchesPointer; }
    void SetCatchesPointer(bool value) { catchesPointer = value; }

    RectTransform& Rect() const;

    // What it covers at most, in the rectangle's own space: what lies outside of a mask isn't drawn.
    virtual Rectangle DrawnArea() const;
    // The brush's place leads from the rectangle's own space to the screen; its tint holds the opacity.
    virtual void Draw(Renderer& renderer, const Brush& brush) const = 0;

protected:
    std::unique_ptr<::Transform> MakeTransform() const override;
    void OnSwitchedOn() override;
    void OnSwitchedOff() override;

    Color color;

private:
    Color tint;
    bool catchesPointer = true;
};
