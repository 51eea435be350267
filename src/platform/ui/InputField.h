#pragma once

#include "platform/graphics/Rectangle.h"
#include "platform/scene/Event.h"
#include "platform/scene/Sequence.h"
#include "platform/ui/Selectable.h"

#include <string>
#include <string_view>

class Button;
class Text;
class TextCaret;

// A text that the player writes. It is selected first and then activated for typing.
class InputField : public Selectable,
                   public ClickHandler,
                   public SubmitHandler,
                   public DragHandler,
                   public NavigationHandler {
public:
    enum class Filter { None, Digits, LettersAndDigits, Email, Password };
    enum class Key { Backspace, Delete, Left, Right, Up, Down, Home, End, Enter, Escape, Tab };

    static void Describe(Description<InputField>& description);

    const std::string& GetText() const { return text; }
    // Raises the change like typing does, but not for the same text.
    void SetText(std::string newText);
    void SetTextSilently(std::string newText);

    // Ready for typing. Players without a keyboard at hand get one on the screen.
    void Activate();
    // Once a panel that opens has taken the focus, and shows the field: the keyboard on the screen keeps the
    // selection from then on.
    Sequence ActivateNextFrame();
    void Deactivate();
    bool IsEditing() const { return isEditing; }
    // The one that is being edited, or none.
    static InputField* Active();

    // What Enter presses. As long as that is switched off the writing goes on, and the form is asked to say
    // why.
    void SetEnterButton(Ref<Button> button);

    // From the keyboard, while this is being edited.
    void Type(std::string_view characters);
    // Far is by whole words, and to the ends of the text instead of the line.
    void Press(Key key, bool isSelecting = false, bool isFar = false);
    void SelectAll();
    std::string SelectedText() const; // none of a password
    // Of the line that is being written, on the screen.
    Rectangle WrittenLine() const;

    Event<const std::string&> onValueChanged;
    Event<const std::string&> onEndEdit; // on Enter, and whenever typing ends

    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerClick(const PointerEvent& event) override;
    // A finger that swipes over it scrolls what it lies in.
    bool TakesDrag(const PointerEvent& event) const override { return !event.isTouch || isEditing; }
    void OnDragBegin(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnDragEnd(const PointerEvent&) override {}
    void OnSubmit() override;
    void OnDeselect() override;
    bool OnNavigate(Direction direction) override;

protected:
    void OnCreated() override;
    void OnSwitchedOff() override;

private:
    bool Accepts(std::string_view character) const;
    std::string Limited(std::string_view wanted, int room) const;
    // In characters.
    int Length() const;
    void Replace(int from, int to, std::string_view characters);
    void MoveCaret(int to, bool isSelecting);
    int CaretAbove(int lines) const;
    int EndOfLine(Direction side) const;
    int EndOfWord(Direction side) const;
    void GoToNeighbour(Direction direction) const;
    void Enter();
    void PutCaretAt(glm::vec2 screenPoint, bool isSelecting);
    void ShowText();
    void KeepCaretInView();

    std::string text;
    Ref<Text> shownText;
    Ref<Text> placeholder;
    Ref<TextCaret> caretMark;
    Ref<Button> enterButton;
    // A password is shown as dots, and nothing but this field knows it.
    Filter filter = Filter::None;
    int characterLimit = 0; // 0: none
    bool hasSeveralLines = false;
    bool selectsAll = false; // once editing begins: its text is a proposal
    bool isEditing = false;
    int caret = 0;
    int selectedFrom = 0;      // to the caret
    float restingPlace = 0.0f; // of the text, from where a long line moves to the left
};
