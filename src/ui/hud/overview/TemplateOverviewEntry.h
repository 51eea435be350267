#pragma once

#include "platform/graphics/Color.h"
#include "platform/scene/Component.h"

#include <functional>
#include <string>

class NotificationIcon;
class PolicyData;
class SituationData;
class Text;
class Toggle;

// A row of the overview: a numbered law, or a situation with a stroke for each degree of gravity.
class TemplateOverviewEntry : public Component {
public:
    static void Describe(Description<TemplateOverviewEntry>& description);

    void Setup(const Ref<PolicyData>& policy, int paragraph);
    void Setup(const Ref<SituationData>& situation);
    const Ref<Toggle>& GetToggle() const { return toggle; }

    // Wired to its toggle: opens it below the list. Then it isn't new any more.
    void OnValueChanged(bool isChosen);

private:
    void ShowWords(const std::string& title, const std::string& description, bool isNew);
    void ShowGravity(std::size_t degree);

    Ref<Toggle> toggle;
    Ref<NotificationIcon> notificationIcon;
    Ref<Text> entryTitle;
    Ref<Text> paragraphText;
    Ref<SceneObject> strokes;
    Color defaultEntryColor, lowSeverityColor, mediumSeverityColor, highSeverityColor;

    std::string titleText;
    std::string descriptionText;
    std::function<void()> setAsSeen;
};
