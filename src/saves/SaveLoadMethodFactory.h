#pragma once

#include "saves/SaveLoadMethod.h"

#include <memory>

// Makes the method by which this build writes its saves.
class SaveLoadMethodFactory {
public:
    enum class SaveLoadType { JSON = 0, BINARY = 1 };

    static std::unique_ptr<SaveLoadMethod> CreateMethod(SaveLoadType type);
};
