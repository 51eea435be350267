#pragma once

#include "platform/scene/Component.h"

#include <functional>
#include <string>

// The one prompt that must be answered. Further ones wait behind it.
class ConfirmationPanel : public Component {
public:
    enum class SeverityType { Default = 0, Info = 1, Warning = 2 };

    struct ConfirmationPanelData : Referable {
        std::string titleData;
        std::string subtitleData;
        SeverityType severityType = SeverityType::Default;
        std::string buttonTextData_1;
        std::function<void()> buttonAction_1;
    };

    virtual void Setup(const Ref<ConfirmationPanelData>& data) = 0;
};
