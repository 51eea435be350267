#include "platform/device/SafeArea.h"

#include "platform/graphics/Screen.h"

namespace {

std::optional<SafeArea::Margins> overridden;

} // namespace

Rectangle SafeArea::Get() {
    const Margins margins = overridden.value_or(Margins{});
    return {margins.leftBottom, glm::vec2(Screen::Size()) - margins.rightTop};
}

void SafeArea::OverrideMargins(std::optional<Margins> margins) {
    overridden = margins;
}
