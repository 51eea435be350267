#pragma once

#include <cstddef>
#include <string>
#include <string_view>
#include <vector>

// Where the characters of a UTF-8 text begin, as readers see them: an accent belongs to its letter. The end
// of the text is the last entry.
std::vector<std::size_t> CharacterStarts(std::string_view text);

// As UTF-16 counts: an accent of its own is one more, and some pictures are many.
std::size_t TextUnitCount(std::string_view text);

// Whether anything but blanks and invisible characters stands there.
bool HasSomethingToSee(std::string_view text);

// In UTF-8; empty for a number beyond all characters.
std::string CharacterText(char32_t character);

// For looking things up and sorting them: "Élan" gives "elan".
std::string WithoutCase(std::string_view text);
