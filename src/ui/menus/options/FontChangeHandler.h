#pragma once

#include "core/settings/OptionsManager.h"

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
    void OnTextFontValueChange(OptionsManager::FontTypeState fontType);

    Ref<Text> text;
    const Font* defaultFont = nullptr;
    bool isUniqueFont = false; // never changes
};
