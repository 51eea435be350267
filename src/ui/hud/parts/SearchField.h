#pragma once

#include "platform/scene/Component.h"
#include "platform/scene/Event.h"

#include <string>
#include <string_view>

class InputField;

// A field whose finds take the place of a list while something is written in it, as parts/Search Field.xml
// shows it.
//
// It only exchanges the two, and is empty whenever its side panel opens. What is found, its panel says by
// listening to onSearch and filling the results.
class SearchField : public Component {
public:
    static void Describe(Description<SearchField>& description);

    // What is looked for; empty when the list is back.
    Event<const std::string&> onSearch;
    // For finds that may have changed.
    void SearchAgain();
    bool IsEditing() const;

    // In any letter case, with or without accents.
    static bool Holds(std::string_view text, std::string_view sought);

protected:
    void OnCreated() override;

private:
    void OnValueChanged(const std::string& text);

    Ref<InputField> inputField;
    Ref<SceneObject> list;
    Ref<SceneObject> results;
};
