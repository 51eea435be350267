#pragma once

#include "ui/menus/options/OptionsManager.h"

class Text;

// Shows the text beside it in the kind of font that the player has chosen.
class FontChangeHandler : public Component {
public:
    static void Describe(Description<FontChangeHandler>& description);

    void Setup();

protected:
    void OnSwitchedOn() override { Setup(); }
    void OnSwitchedOff() override;

private:
    // So that copies of the text know it, too: rows of lists are copied from one that has changed.
    std::string DefaultFont() const;
    void SetDefaultFont(const std::string& name);
    void OnTextFontValueChange(OptionsManager::FontTypeState fontType);

    Ref<Text> text;
    const Font* defaultFont = nullptr;
    bool isUniqueFont = false; // never changes
};
