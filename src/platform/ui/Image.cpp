#include "platform/ui/Image.h"

#include "platform/assets/Assets.h"
#include "platform/graphics/Renderer.h"
#include "platform/scene/Description.h"
#include "platform/ui/RectTransform.h"

#include <glm/trigonometric.hpp>

#include <algorithm>
#include <cmath>

static const ComponentClass<Image> registration;

void Image::Describe(Description<Image>& description) {
    description.Inherits<Graphic>()
        .Property("picture", &Image::PicturePath, &Image::SetPicturePath)
        .Fields<&Image::slices, &Image::coordinates>()
        .Field("fill", &Image::fillAmount)
        .Field("fillFrom", &Image::fillMode)
        .Fields<&Image::keepsProportions, &Image::covers, &Image::subject>();
}

Image::~Image() {
    if (loadedPicture)
        Assets::Release(loadedPicture);
}

void Image::SetPicture(Ref<Texture> value) {
    if (picture == value)
        return;
    picture = std::move(value);
    if (auto* rect = Object().Get<RectTransform>())
        rect->ContentChanged();
}

void Image::SetPicturePath(AssetPath path) {
    if (path == picturePath)
        return;
    if (loadedPicture)
        Assets::Release(loadedPicture);
    picturePath = std::move(path);
    loadedPicture = picturePath.IsEmpty() ? nullptr : Assets::Load<Texture>(picturePath);
    SetPicture(loadedPicture);
}

void Image::SetFillAmount(float value) {
    fillAmount = std::clamp(value, 0.0f, 1.0f);
}

float Image::PreferredWidth() const {
    return picture && slices == glm::vec4(0.0f) ? static_cast<float>(picture->Width()) : slices.x + slices.z;
}

float Image::HeightFor(float width) const {
    if (!picture || slices != glm::vec4(0.0f))
        return slices.y + slices.w;
    const auto height = static_cast<float>(picture->Height());
    return keepsProportions ? height * width / static_cast<float>(picture->Width()) : height;
}

Rectangle Image::Place() const {
    Rectangle area = Rect().LaidOutArea();
    if (!picture || !keepsProportions || area.IsEmpty())
        return area;
    const glm::vec2 natural(picture->Size());
    const float scale = std::min(area.Width() / natural.x, area.Height() / natural.y);
    const glm::vec2 half = natural * scale * 0.5f;
    return {area.Center() - half, area.Center() + half};
}

Rectangle Image::ShownPart() const {
    const Rectangle part{{coordinates.x, coordinates.y}, {coordinates.z, coordinates.w}};
    const Rectangle area = Rect().LaidOutArea();
    if (!picture || !covers || area.IsEmpty())
        return part;
    const glm::vec2 natural(picture->Size());
    const glm::vec2 scale(area.Width() / natural.x, area.Height() / natural.y);
    const glm::vec2 half = 0.5f * glm::vec2(part.Width(), part.Height()) * scale / std::max(scale.x, scale.y);
    const glm::vec2 middle =
        glm::clamp(glm::mix(part.low, part.high, subject), part.low + half, part.high - half);
    return {middle - half, middle + half};
}

void Image::Draw(Renderer& renderer, const Brush& given) const {
    Brush brush = given;
    brush.texture = picture.Get();
    brush.tint = Color(glm::vec4(given.tint) * GetColor() * Tint());
    const bool isPart = fillMode != FillMode::None && fillAmount < 1.0f;
    if (brush.tint.a <= 0.0f || (isPart && fillAmount <= 0.0f))
        return;
    if (slices != glm::vec4(0.0f) && picture) {
        DrawSliced(renderer, brush);
        return;
    }
    Rectangle area = Place();
    Rectangle shown = ShownPart();
    if (isPart) {
        if (fillMode == FillMode::Clockwise || fillMode == FillMode::CounterClockwise) {
            DrawRadial(renderer, brush, area, shown);
            return;
        }
        CutLinear(area);
        CutLinear(shown);
    }
    renderer.DrawRectangle(area, brush, shown);
}

void Image::CutLinear(Rectangle& area) const {
    const float hidden = 1.0f - fillAmount;
    switch (fillMode) {
    case FillMode::Left:
        area.high.x -= area.Width() * hidden;
        break;
    case FillMode::Right:
        area.low.x += area.Width() * hidden;
        break;
    case FillMode::Bottom:
        area.high.y -= area.Height() * hidden;
        break;
    case FillMode::Top:
        area.low.y += area.Height() * hidden;
        break;
    default:
        break;
    }
}

void Image::DrawSliced(Renderer& renderer, const Brush& brush) const {
    const Rectangle area = Rect().LaidOutArea();
    const glm::vec2 natural(picture->Size());
    // Edges that don't fit are made smaller together.
    const glm::vec2 wanted(slices.x + slices.z, slices.y + slices.w);
    const glm::vec2 fitting = glm::min(glm::vec2(area.Width(), area.Height()) / glm::max(wanted, 1.0f), 1.0f);
    const float scale = std::min(fitting.x, fitting.y);
    const float x[] = {area.low.x, area.low.x + slices.x * scale, area.high.x - slices.z * scale,
                       area.high.x};
    const float y[] = {area.low.y, area.low.y + slices.w * scale, area.high.y - slices.y * scale,
                       area.high.y};
    const float u[] = {0.0f, slices.x / natural.x, 1.0f - slices.z / natural.x, 1.0f};
    const float v[] = {0.0f, slices.w / natural.y, 1.0f - slices.y / natural.y, 1.0f};
    for (int row = 0; row < 3; ++row)
        for (int column = 0; column < 3; ++column) {
            const Rectangle part{{x[column], y[row]}, {x[column + 1], y[row + 1]}};
            if (!part.IsEmpty())
                renderer.DrawRectangle(part, brush, {{u[column], v[row]}, {u[column + 1], v[row + 1]}});
        }
}

// A fan from the middle, beginning at the top.
void Image::DrawRadial(Renderer& renderer, const Brush& brush, const Rectangle& area,
                       const Rectangle& shown) const {
    constexpr int steps = 48;
    const float direction = fillMode == FillMode::Clockwise ? 1.0f : -1.0f;
    std::vector<Vertex> corners{{area.Center(), shown.Center()}};
    std::vector<std::uint16_t> triangles;
    for (int i = 0; i <= steps; ++i) {
        const float angle = glm::radians(360.0f) * fillAmount * static_cast<float>(i) / steps * direction;
        const glm::vec2 ray(std::sin(angle), std::cos(angle));
        // To the edge of the square around the unit circle.
        const glm::vec2 edge = ray / std::max(std::abs(ray.x), std::abs(ray.y)) * 0.5f;
        const glm::vec2 size(area.Width(), area.Height());
        const glm::vec2 shownSize(shown.Width(), shown.Height());
        corners.push_back({area.Center() + edge * size, shown.Center() + edge * shownSize});
        if (i > 0)
            triangles.insert(triangles.end(),
                             {0, static_cast<std::uint16_t>(i), static_cast<std::uint16_t>(i + 1)});
    }
    renderer.Draw(corners, triangles, brush);
}
