#pragma once

#include "narrative/records/AppBundleProperties.h"
#include "narrative/records/NarrativeRecord.h"
#include "narrative/records/RecordField.h"
#include "narrative/records/TagsProperties.h"
#include "narrative/records/reading/OverviewCategoryProperties.h"

#include <string>

// What a policy says.
struct PolicyProperties : PropertyBlock {
    static const FieldTable table;

    std::string isEnabledVariable;
    std::string title;
    std::string description;
    bool isNotificationActive = false;
};

// A policy in force, as the overview lists it.
class PolicyData : public NarrativeRecord {
public:
    static const RecordKind kind;

    bool IsEnabled() const { return IsSwitchedOn(policyProperties.isEnabledVariable); }
    bool IsNotificationActive() const { return policyProperties.isNotificationActive; }
    void SetIsNotificationActive(bool isActive) {
        StoreReading(policyProperties.isNotificationActive, isActive);
    }

    PolicyProperties policyProperties;
    OverviewCategoryProperties overviewCategoryProperties;
    AppBundleProperties appBundleProperties;
    TagsProperties tagsProperties;
};
