#pragma once

#include "platform/scene/Component.h"
#include "platform/scene/Event.h"

#include <functional>
#include <string>
#include <vector>

class Button;
class TemplateProfileChoice;
class Text;
class Texture;

// A page on which the player chooses one of many pictures or affiliations. What is locked can be looked at.
class ProfileChoices : public Component {
public:
    struct Choice {
        std::string id = {};
        std::string title = {};
        std::string subtitle = {};
        bool isUnlocked = false;
        std::function<void(std::function<void(Ref<Texture>)>)> load = {}; // its picture
    };

    static void Describe(Description<ProfileChoices>& description);

    void Setup(const std::vector<Choice>& offered, const std::string& chosenId);
    void OnSelected(const Choice& choice);
    const std::string& SelectedId() const { return selectedId; }

    Event<> onConfirm;
    Event<> onCancel;

protected:
    void OnSwitchedOff() override;

private:
    void OnConfirmButtonClick() { onConfirm.Raise(); }
    void OnCancelButtonClick() { onCancel.Raise(); }

    Ref<SceneObject> container;
    Ref<TemplateProfileChoice> itemTemplate;
    Ref<Text> titleText;
    Ref<Text> subtitleText;
    Ref<Button> confirmButton;
    std::vector<Ref<TemplateProfileChoice>> items;
    std::string selectedId;
};
