#pragma once

#include "platform/scene/Event.h"
#include "platform/ui/Selectable.h"

#include <string>

class Text;

// A text that the player writes. It is selected first and then activated for typing.
class InputField : public Selectable,
                   public ClickHandler,
                   public SubmitHandler,
                   public DragHandler,
                   public NavigationHandler {
public:
    enum class Filter { None, LettersAndDigits, Email, Digits, Password };

    static void Describe(Description<InputField>& description);

    const std::string& GetText() const { return text; }
    // Raises the change like typing does, but not for the same text.
    void SetText(std::string newText);
    void SetTextSilently(std::string newText);

    // Ready for typing. Without a keyboard at hand, one opens on the screen.
    void Activate();
    void Deactivate();
    bool IsEditing() const { return isEditing; }

    Filter GetFilter() const { return filter; }
    void SetFilter(Filter value);
    void SetCharacterLimit(int characters) { characterLimit = characters; }
    void SetSeveralLines(bool value) { severalLines = value; }
    void SetPlaceholder(std::string value);

    // From the keyboard, while this is being edited.
    void Type(std::string_view characters);
    enum class Key { Backspace, Delete, Left, Right, Up, Down, Home, End, Enter, Escape, SelectAll };
    void Press(Key key, bool isSelecting = false);
    std::string SelectedText() const;

    // The one that is being edited, or none.
    static InputField* Active();

    Event<const std::string&> onValueChanged;
    Event<const std::string&> onEndEdit; // on Enter, and whenever typing ends

    void OnPointerClick(const PointerEvent& event) override;
    void OnPointerDown(const PointerEvent& event) override;
    void OnDragBegin(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnDragEnd(const PointerEvent& event) override;
    void OnSubmit() override;
    void OnDeselect() override;
    bool OnNavigate(Direction direction) override;

protected:
    void OnCreated() override;
    void OnSwitchedOff() override;
    void OnFrame() override;

private:
    void Replace(int from, int to, std::string_view characters);
    void ShowText();

    std::string text;
    Ref<Text> textShown;
    Ref<Text> placeholder;
    Filter filter = Filter::None;
    int characterLimit = 0; // 0: none
    bool severalLines = false;
    bool isEditing = false;
    int caret = 0; // in characters
    int selectedFrom = 0;
};
