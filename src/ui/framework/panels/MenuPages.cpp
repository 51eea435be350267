#include "ui/framework/panels/MenuPages.h"

#include "platform/input/Input.h"
#include "platform/scene/Description.h"
#include "platform/ui/Button.h"
#include "platform/ui/ScrollView.h"
#include "platform/ui/Text.h"
#include "ui/framework/panels/IMenuPage.h"

static const ComponentClass<MenuPages> registration;

void MenuPages::Describe(Description<MenuPages>& description) {
    using Self = MenuPages;
    description.Fields<&Self::menuContainer, &Self::pageContainer, &Self::pages, &Self::headerTitle,
                       &Self::pageButtons>();
}

void MenuPages::OnCreated() {
    for (const Ref<Button>& button : pageButtons)
        OfferPage(button->Object().Name(), true);
}

bool MenuPages::Has(const std::string& title) const {
    return pages->Find(title) != nullptr;
}

void MenuPages::Open(const std::string& title) {
    Close();
    opened = pages->Find(title);
    if (opened)
        for (ScrollView* view : opened->GetInChildren<ScrollView>())
            view->SetVerticalPosition(1.0f);
    for (SceneObject* page : pages->Children())
        page->SetActive(page == opened.Get());
    menuContainer->SetActive(false);
    pageContainer->SetActive(true);
    headerTitle->SetText(title);
    if (IMenuPage* page = OpenedPage())
        page->Open();
}

Ref<Button> MenuPages::GoToMainPage() {
    const Ref<Button> way = opened ? ButtonOf(opened->Name()) : nullptr;
    Close();
    pageContainer->SetActive(false);
    menuContainer->SetActive(true);
    return way;
}

bool MenuPages::IsOnMainPage() const {
    return menuContainer->IsActive();
}

bool MenuPages::IsOpen(const std::string& title) const {
    return opened && opened->Name() == title;
}

void MenuPages::Close() {
    if (IMenuPage* page = OpenedPage())
        page->Close();
    opened = nullptr;
}

IMenuPage* MenuPages::OpenedPage() const {
    return opened ? opened->Get<IMenuPage>() : nullptr;
}

void MenuPages::Rebuild() {
    if (IMenuPage* page = OpenedPage())
        page->Open();
}

bool MenuPages::CycleContent(int by) {
    IMenuPage* page = OpenedPage();
    return page && page->CycleContent(by);
}

Ref<Button> MenuPages::ButtonOf(const std::string& title) const {
    for (const Ref<Button>& button : pageButtons)
        if (button->Object().Name() == title)
            return button;
    return nullptr;
}

void MenuPages::OfferPage(const std::string& title, bool isWanted) {
    if (const Ref<Button> button = ButtonOf(title))
        SetOffered(button, isWanted && Has(title));
}

// The press that takes up the mouse would lose its button: the others close up.
Sequence MenuPages::SetOffered(Ref<Button> button, bool isOffered) {
    const auto isReleased = [] {
        return !Input::IsHeld(Control::MouseLeft) && !Input::IsHeld(Control::TouchPress);
    };
    if (!isReleased())
        co_await Until(isReleased);
    button->Object().SetActive(isOffered);
}
