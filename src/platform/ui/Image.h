#pragma once

#include "platform/graphics/Texture.h"
#include "platform/scene/FieldSource.h"
#include "platform/ui/Graphic.h"
#include "platform/ui/Measured.h"

#include <glm/vec4.hpp>

// A picture, or a plain colour when it has none.
class Image : public Graphic, public Measured {
public:
    enum class FillMode { None, Left, Right, Bottom, Top, Clockwise, CounterClockwise }; // where it starts

    static void Describe(Description<Image>& description);
    ~Image() override;

    const Ref<Texture>& Picture() const { return picture; }
    void SetPicture(Ref<Texture> value);
    // Of the catalogue: "pictures/icons/budget.png".
    const AssetPath& PicturePath() const { return picturePath; }
    void SetPicturePath(AssetPath path);

    // Shows only a part, from 0 to 1.
    float FillAmount() const { return fillAmount; }
    void SetFillAmount(float value);

    float PreferredWidth() const override;
    float HeightFor(float width) const override;
    void Draw(Renderer& renderer, const Brush& brush) const override;

private:
    Rectangle Place() const;
    Rectangle ShownPart() const; // of the picture
    void CutLinear(Rectangle& area) const;
    void DrawSliced(Renderer& renderer, const Brush& brush) const;
    void DrawRadial(Renderer& renderer, const Brush& brush, const Rectangle& area,
                    const Rectangle& shown) const;

    Ref<Texture> picture;
    AssetPath picturePath;
    Ref<Texture> loadedPicture; // that of the path
    // The edges that keep their size when the picture is stretched, in its pixels: left, top, right, bottom.
    glm::vec4 slices{0.0f};
    // The part of the picture that is shown: left, bottom, right, top, from 0 to 1. Beyond that it repeats
    // the edge.
    glm::vec4 coordinates{0.0f, 0.0f, 1.0f, 1.0f};
    float fillAmount = 1.0f;
    FillMode fillMode = FillMode::None;
    bool keepsProportions = false;
    // Fills its rectangle without being squeezed: what is too wide or too high is cut off, last of all around
    // this point of what is shown.
    bool covers = false;
    glm::vec2 subject{0.5f};
};
