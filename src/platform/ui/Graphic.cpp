#include "platform/ui/Graphic.h"

#include "platform/scene/Description.h"
#include "platform/scene/FrameLoop.h"
#include "platform/scene/Time.h"
#include "platform/ui/RectTransform.h"

#include <algorithm>

namespace {

// A tint on its way.
struct Fade {
    Ref<Graphic> graphic;
    Color from;
    Color to;
    double start;
    float seconds;
};

std::vector<Fade> fades;

void AdvanceFades() {
    std::vector<Fade> running = std::exchange(fades, {});
    for (Fade& fade : running) {
        if (!fade.graphic)
            continue;
        const auto part = static_cast<float>((Time::Seconds() - fade.start) / fade.seconds);
        if (part >= 1.0f) {
            fade.graphic->SetTint(fade.to);
            continue;
        }
        fade.graphic->ShowTint(glm::mix(glm::vec4(fade.from), glm::vec4(fade.to), std::max(part, 0.0f)));
        fades.push_back(std::move(fade));
    }
}

const FrameStep step(FramePhase::Tweens, "tints", &AdvanceFades);

} // namespace

void Graphic::Describe(Description<Graphic>& description) {
    description.Property("color", &Graphic::GetColor, &Graphic::SetColor).Fields<&Graphic::catchesPointer>();
}

void Graphic::SetColor(const Color& value) {
    color = value;
}

void Graphic::SetTint(const Color& value, float fadeSeconds) {
    std::erase_if(fades, [this](const Fade& fade) { return fade.graphic.Get() == this; });
    if (fadeSeconds <= 0.0f || !IsOn())
        tint = value;
    else if (value != tint)
        fades.push_back({this, tint, value, Time::Seconds(), fadeSeconds});
}

RectTransform& Graphic::Rect() const {
    return RectTransform::Of(Object());
}

Rectangle Graphic::DrawnArea() const {
    return Rect().LaidOutArea();
}

void Graphic::OnSwitchedOn() {
    Rect().SwitchedOn().graphics.push_back(this);
}

void Graphic::OnSwitchedOff() {
    std::erase(Rect().SwitchedOn().graphics, this);
}

std::unique_ptr<::Transform> Graphic::MakeTransform() const {
    return std::make_unique<RectTransform>();
}
