#pragma once

#include "platform/dialogue/StoryMistake.h"

#include <string>

// Why a file is no XML, as its writer would say it.
class MarkupMistake {
public:
    // A parser gives up at a place where it often only notices: a tag that isn't closed stands further up.
    static StoryMistake Explain(const std::string& path);
};
