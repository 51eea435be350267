#pragma once

#include "platform/graphics/Color.h"

#include <optional>
#include <string_view>

// As texts of the story write colours: "#7A1F24" with or without its #, "#FFF", or a common name.
std::optional<Color> ReadHtmlColor(std::string_view text);
