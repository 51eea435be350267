#pragma once

#include "platform/scene/Component.h"

class ReportData;

// Shows a report of what has happened.
class ReportPanel : public Component {
public:
    virtual void SetupDefault(const Ref<ReportData>& report) = 0;
    // Alone, without the way to the others.
    virtual void SetupWithoutCycling(const Ref<ReportData>& report) = 0;
};
