#pragma once

#include "platform/scene/Component.h"
#include "platform/scene/Sequence.h"

#include <string>
#include <vector>

class Button;
class IMenuPage;
class Text;

// The main page of a menu, and its other pages in the frame that they share; one is seen at a time.
//
// Each page is an inactive object in `pages`, named as its title and as the button that opens it. A button
// whose page doesn't exist stays hidden.
class MenuPages : public Component {
public:
    static void Describe(Description<MenuPages>& description);

    bool Has(const std::string& title) const;
    void Open(const std::string& title);
    // Answers the button that leads back to the page that was left, if one was.
    Ref<Button> GoToMainPage();
    bool IsOnMainPage() const;
    bool IsOpen(const std::string& title) const;
    // The page ends its work; what is seen stays until something else is shown.
    void Close();

    // Builds the open page anew.
    void Rebuild();
    bool CycleContent(int by);

    Ref<Button> ButtonOf(const std::string& title) const;
    // Only a page that exists can be offered.
    void OfferPage(const std::string& title, bool isWanted);

protected:
    void OnCreated() override;

private:
    IMenuPage* OpenedPage() const;
    Sequence SetOffered(Ref<Button> button, bool isOffered);

    Ref<SceneObject> menuContainer;
    Ref<SceneObject> pageContainer; // the frame of all pages
    Ref<SceneObject> pages;
    Ref<Text> headerTitle;
    std::vector<Ref<Button>> pageButtons;
    Ref<SceneObject> opened;
};
