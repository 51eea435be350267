#pragma once

#include <string>

// A field of the story's database that play has changed.
struct EntityUpdate {
    std::string nameInDatabase;
    std::string fieldName;
    std::string fieldValue; // "empty" stands for an empty value
};
