#pragma once

#include "narrative/records/AppBundleProperties.h"
#include "narrative/records/NarrativeRecord.h"
#include "narrative/records/RecordField.h"
#include "narrative/records/TagsProperties.h"

#include <string>
#include <utility>

// How a character is called and shown.
struct CharacterProperties : PropertyBlock {
    static const FieldTable table;

    std::string name;
    std::string title;
    std::string colourHexCode; // of the name in conversations
    std::string portraitImagePath;
    bool isPlayer = false;
    bool noCodexEntry = false; // the name opens no article of the codex
};

// Somebody who speaks in the story.
class CharacterData : public NarrativeRecord {
public:
    static const RecordKind kind;

    const std::string& CharacterName() const { return characterProperties.name; }
    void SetCharacterName(std::string name) { Store(characterProperties.name, std::move(name)); }
    const std::string& CharacterTitle() const { return characterProperties.title; }
    void SetCharacterTitle(std::string title) { Store(characterProperties.title, std::move(title)); }

    CharacterProperties characterProperties;
    AppBundleProperties appBundleProperties;
    TagsProperties tagsProperties;
};
