#include "platform/ui/InputField.h"

#include "platform/scene/Description.h"
#include "platform/scene/Texts.h"
#include "platform/ui/Button.h"
#include "platform/ui/Characters.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/ScreenKeyboard.h"
#include "platform/ui/ScrollView.h"
#include "platform/ui/Text.h"
#include "platform/ui/TextCaret.h"

#include <utf8proc.h>

#include <algorithm>

static const ComponentClass<InputField> registration;

namespace {

constexpr float caretRoom = 3.0f;

Ref<InputField> active;

bool IsLetterOrDigit(std::string_view character) {
    utf8proc_int32_t code = 0;
    utf8proc_iterate(reinterpret_cast<const utf8proc_uint8_t*>(character.data()),
                     static_cast<utf8proc_ssize_t>(character.size()), &code);
    const utf8proc_category_t category = utf8proc_category(code);
    return category >= UTF8PROC_CATEGORY_LU && category <= UTF8PROC_CATEGORY_ND &&
           category != UTF8PROC_CATEGORY_MN && category != UTF8PROC_CATEGORY_MC &&
           category != UTF8PROC_CATEGORY_ME;
}

} // namespace

void InputField::Describe(Description<InputField>& description) {
    using Self = InputField;
    description.Inherits<Selectable>()
        .Fields<&Self::filter>()
        .Field("limit", &Self::characterLimit)
        .Field("severalLines", &Self::hasSeveralLines)
        .Fields<&Self::selectsAll, &Self::text, &Self::shownText, &Self::placeholder>()
        .Operations<&Self::Activate, &Self::SetText>()
        .Events<&Self::onValueChanged, &Self::onEndEdit>();
}

void InputField::OnCreated() {
    Selectable::OnCreated();
    if (!shownText)
        return;
    shownText->SetTags(false);
    shownText->SetWraps(hasSeveralLines);
    restingPlace = shownText->Rect().AnchoredPosition().x;
    caretMark = shownText->Object().Get<TextCaret>();
    if (!caretMark)
        caretMark = &shownText->Object().Add<TextCaret>();
    ShowText();
}

void InputField::OnSwitchedOff() {
    Deactivate();
    Selectable::OnSwitchedOff();
}

// --- its text

void InputField::SetText(std::string newText) {
    if (newText == text)
        return;
    SetTextSilently(std::move(newText));
    // The listener may set the text again.
    onValueChanged.Raise(std::string(text));
}

void InputField::SetTextSilently(std::string newText) {
    text = std::move(newText);
    caret = selectedFrom = Length();
    ShowText();
}

int InputField::Length() const {
    return static_cast<int>(CharacterStarts(text).size()) - 1;
}

bool InputField::Accepts(std::string_view character) const {
    const auto first = static_cast<unsigned char>(character[0]);
    if (first < 0x20 || first == 0x7F)
        return hasSeveralLines && character.ends_with('\n');
    switch (filter) {
    case Filter::Digits:
        return character.size() == 1 && character[0] >= '0' && character[0] <= '9';
    case Filter::LettersAndDigits:
        return IsLetterOrDigit(character);
    case Filter::Email:
        return character.size() == 1 &&
               (IsPlainLetterOrDigit(character[0]) ||
                std::string_view("@.!#$%&'*+-/=?^_`{|}~").find(character[0]) != std::string_view::npos);
    case Filter::None:
    case Filter::Password:
        break;
    }
    return true;
}

// What may be typed of it, up to that many characters.
std::string InputField::Limited(std::string_view wanted, int room) const {
    const std::vector<std::size_t> starts = CharacterStarts(wanted);
    std::string taken;
    for (std::size_t i = 0; i + 1 < starts.size() && (characterLimit <= 0 || room > 0); ++i) {
        const std::string_view character = wanted.substr(starts[i], starts[i + 1] - starts[i]);
        if (!Accepts(character))
            continue;
        taken += character == "\r\n" ? "\n" : character; // one character to readers
        --room;
    }
    return taken;
}

void InputField::Replace(int from, int to, std::string_view characters) {
    const std::vector<std::size_t> starts = CharacterStarts(text);
    const std::string taken = Limited(characters, characterLimit - (Length() - (to - from)));
    std::string changed = text.substr(0, starts[from]) + taken;
    const int newCaret = static_cast<int>(CharacterStarts(changed).size()) - 1;
    changed += text.substr(starts[to]);
    if (changed == text)
        return;
    text = std::move(changed);
    caret = selectedFrom = std::min(newCaret, Length());
    ShowText();
    onValueChanged.Raise(std::string(text));
}

std::string InputField::SelectedText() const {
    if (filter == Filter::Password)
        return {};
    const std::vector<std::size_t> starts = CharacterStarts(text);
    const std::size_t from = starts[std::min(caret, selectedFrom)];
    return text.substr(from, starts[std::max(caret, selectedFrom)] - from);
}

// --- typing

InputField* InputField::Active() {
    return active.Get();
}

void InputField::Activate() {
    if (isEditing || !CanInteract())
        return;
    if (active)
        active->Deactivate();
    Select();
    isEditing = true;
    active = this;
    selectsAll ? SelectAll() : MoveCaret(Length(), false);
    if (ScreenKeyboard::IsNeeded())
        ScreenKeyboard::Open(*this);
}

Sequence InputField::ActivateNextFrame() {
    co_await NextFrame();
    co_await Until([this] { return CanInteract(); });
    Activate();
}

void InputField::Deactivate() {
    if (!isEditing)
        return;
    isEditing = false;
    active = nullptr;
    if (caretMark)
        caretMark->Hide();
    ScreenKeyboard::Close();
    onEndEdit.Raise(std::string(text));
}

void InputField::Type(std::string_view characters) {
    if (isEditing)
        Replace(std::min(caret, selectedFrom), std::max(caret, selectedFrom), characters);
}

void InputField::Press(Key key, bool isSelecting, bool isFar) {
    if (!isEditing)
        return;
    const int from = std::min(caret, selectedFrom);
    const int to = std::max(caret, selectedFrom);
    const int left = isFar ? EndOfWord(Direction::Left) : std::max(caret - 1, 0);
    const int right = isFar ? EndOfWord(Direction::Right) : std::min(caret + 1, Length());
    switch (key) {
    case Key::Backspace:
        Replace(from == to ? left : from, to, "");
        break;
    case Key::Delete:
        Replace(from, from == to ? right : to, "");
        break;
    case Key::Left:
        MoveCaret(from != to && !isSelecting ? from : left, isSelecting);
        break;
    case Key::Right:
        MoveCaret(from != to && !isSelecting ? to : right, isSelecting);
        break;
    case Key::Up:
        MoveCaret(CaretAbove(1), isSelecting);
        break;
    case Key::Down:
        MoveCaret(CaretAbove(-1), isSelecting);
        break;
    case Key::Home:
        MoveCaret(isFar ? 0 : EndOfLine(Direction::Left), isSelecting);
        break;
    case Key::End:
        MoveCaret(isFar ? Length() : EndOfLine(Direction::Right), isSelecting);
        break;
    case Key::Enter:
        Enter();
        break;
    case Key::Escape:
        Deactivate();
        break;
    case Key::Tab:
        GoToNeighbour(isSelecting ? Direction::Up : Direction::Down);
        break;
    }
}

void InputField::SetEnterButton(Ref<Button> button) {
    enterButton = std::move(button);
}

void InputField::Enter() {
    if (hasSeveralLines)
        return Type("\n");
    if (enterButton && !enterButton->CanInteract())
        return onValueChanged.Raise(std::string(text));
    Deactivate();
    if (enterButton)
        enterButton->Click();
}

// As in any form: the writing goes on in the next field.
void InputField::GoToNeighbour(Direction direction) const {
    Selectable* next = hasSeveralLines ? nullptr : Neighbour(direction);
    if (auto* field = dynamic_cast<InputField*>(next))
        field->Activate();
    else if (next)
        next->Select();
}

void InputField::SelectAll() {
    selectedFrom = 0;
    MoveCaret(Length(), true);
}

void InputField::MoveCaret(int to, bool isSelecting) {
    caret = std::clamp(to, 0, Length());
    if (!isSelecting)
        selectedFrom = caret;
    if (caretMark && isEditing)
        caretMark->Show(caret, selectedFrom);
    KeepCaretInView();
}

int InputField::CaretAbove(int lines) const {
    if (!shownText || !hasSeveralLines)
        return lines > 0 ? 0 : Length();
    const Rectangle place = shownText->CaretAt(caret);
    return shownText->CharacterNear(place.Center() +
                                    glm::vec2(0.0f, place.Height() * static_cast<float>(lines)));
}

int InputField::EndOfLine(Direction side) const {
    const bool isLeft = side == Direction::Left;
    if (!shownText || !hasSeveralLines)
        return isLeft ? 0 : Length();
    const Rectangle area = shownText->Rect().Area();
    return shownText->CharacterNear(
        {isLeft ? area.low.x : area.high.x, shownText->CaretAt(caret).Center().y});
}

// Beyond the blanks on the way there. A password doesn't tell of any.
int InputField::EndOfWord(Direction side) const {
    const bool isLeft = side == Direction::Left;
    const std::vector<std::size_t> starts = CharacterStarts(text);
    const auto isBeforeBlank = [&](int place) {
        const char next = text[starts[static_cast<std::size_t>(isLeft ? place - 1 : place)]];
        return filter != Filter::Password && (next == ' ' || next == '\n');
    };
    const int end = isLeft ? 0 : Length();
    const int step = isLeft ? -1 : 1;
    int place = caret;
    while (place != end && isBeforeBlank(place))
        place += step;
    while (place != end && !isBeforeBlank(place))
        place += step;
    return place;
}

// --- what is shown

void InputField::ShowText() {
    if (placeholder)
        placeholder->SetEnabled(text.empty());
    if (!shownText)
        return;
    std::string shown = text;
    if (filter == Filter::Password) {
        shown.clear();
        for (int i = Length(); i > 0; --i)
            shown += "•";
    }
    shownText->SetText(std::move(shown));
    if (caretMark && isEditing)
        caretMark->Show(caret, selectedFrom);
    KeepCaretInView();
}

// A line that is longer than the field moves behind its mask. A text of several lines grows in the scroll
// view around it.
void InputField::KeepCaretInView() {
    if (!shownText || !IsOn())
        return;
    if (hasSeveralLines) {
        if (ScrollView* view = Object().GetInParents<ScrollView>(); view && isEditing)
            view->ShowArea(shownText->Rect(), shownText->CaretAt(caret));
        return;
    }
    RectTransform& rect = shownText->Rect();
    const Rectangle area = rect.Area();
    const float place = shownText->CaretAt(isEditing ? caret : 0).low.x;
    const glm::vec2 position = rect.AnchoredPosition();
    float shift = position.x - restingPlace;
    shift = std::min(shift, area.high.x - caretRoom - place);
    shift = std::min(std::max(shift, area.low.x - place), 0.0f);
    rect.SetAnchoredPosition({restingPlace + shift, position.y});
}

Rectangle InputField::WrittenLine() const {
    if (!hasSeveralLines || !shownText)
        return RectTransform::Of(Object()).WorldArea();
    const Rectangle place = shownText->CaretAt(caret);
    return {shownText->Rect().ToScreen(place.low), shownText->Rect().ToScreen(place.high)};
}

void InputField::PutCaretAt(glm::vec2 screenPoint, bool isSelecting) {
    if (shownText && isEditing)
        MoveCaret(shownText->CharacterNear(shownText->Rect().FromScreen(screenPoint)), isSelecting);
}

// --- what happens to it

void InputField::OnPointerDown(const PointerEvent& event) {
    Selectable::OnPointerDown(event);
    PutCaretAt(event.position, false);
}

void InputField::OnPointerClick(const PointerEvent& event) {
    if (event.button != PointerButton::Left || isEditing)
        return;
    Activate();
    if (!selectsAll)
        PutCaretAt(event.position, false);
}

void InputField::OnDragBegin(const PointerEvent& event) {
    if (!event.isTouch)
        Activate();
    PutCaretAt(event.pressPosition, false);
    OnDrag(event);
}

void InputField::OnDrag(const PointerEvent& event) {
    PutCaretAt(event.position, true);
}

void InputField::OnSubmit() {
    Activate();
}

void InputField::OnDeselect() {
    Selectable::OnDeselect();
    // The keys on the screen are selected one after the other while the field goes on.
    if (!ScreenKeyboard::IsOpen())
        Deactivate();
}

bool InputField::OnNavigate(Direction) {
    return isEditing;
}
