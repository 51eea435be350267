#pragma once

#include <string>
#include <string_view>

// The text of a news feed, which is a piece of a web page, as the game's own texts are written: paragraphs,
// line breaks, bold and italic letters, and links in the given colour. All other tags are left out.
std::string FeedText(std::string_view page, const std::string& linkColor);
