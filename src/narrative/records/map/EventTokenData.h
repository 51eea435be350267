#pragma once

#include "narrative/records/AppBundleProperties.h"
#include "narrative/records/RecordField.h"
#include "narrative/records/TagsProperties.h"
#include "narrative/records/map/TokenData.h"

#include <string>

// What the map shows and tells of an event.
struct EventTokenProperties : PropertyBlock {
    static const FieldTable table;

    std::string title;
    std::string subtitle;
    std::string imagePath;
    std::string description;
    std::string soundEffect; // when its panel opens
    bool isTokenEnabled = false;
};

// A happening on the map that offers story fragments for a while.
class EventTokenData : public TokenData {
public:
    static const RecordKind kind;

    const std::string& Title() const override { return eventTokenProperties.title; }
    const std::string& Subtitle() const override { return eventTokenProperties.subtitle; }
    bool IsTokenEnabled() const override { return eventTokenProperties.isTokenEnabled; }
    void SetIsTokenEnabled(bool isEnabled) override { Store(eventTokenProperties.isTokenEnabled, isEnabled); }

    EventTokenProperties eventTokenProperties;
    AppBundleProperties appBundleProperties;
    TagsProperties tagsProperties;
};
