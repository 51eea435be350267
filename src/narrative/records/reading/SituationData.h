#pragma once

#include "narrative/records/AppBundleProperties.h"
#include "narrative/records/NarrativeRecord.h"
#include "narrative/records/RecordField.h"
#include "narrative/records/TagsProperties.h"
#include "narrative/records/reading/OverviewCategoryProperties.h"

#include <string>

// What a situation is, and how grave.
struct SituationProperties : PropertyBlock {
    static const FieldTable table;

    enum class SituationSeverityType { Low = 0, Medium = 1, High = 2 };

    std::string isEnabledVariable;
    std::string title;
    std::string description;
    bool isNotificationActive = false;
    SituationSeverityType situationSeverity{};
};

// A situation that the country is in, as the overview lists it.
class SituationData : public NarrativeRecord {
public:
    static const RecordKind kind;

    bool IsEnabled() const { return IsSwitchedOn(situationProperties.isEnabledVariable); }
    bool IsNotificationActive() const { return situationProperties.isNotificationActive; }
    void SetIsNotificationActive(bool isActive) {
        StoreReading(situationProperties.isNotificationActive, isActive);
    }

    SituationProperties situationProperties;
    OverviewCategoryProperties overviewCategoryProperties;
    AppBundleProperties appBundleProperties;
    TagsProperties tagsProperties;
};
