#include "ui/menus/options/FontChangeHandler.h"

#include "platform/graphics/Font.h"
#include "platform/graphics/FontLibrary.h"
#include "platform/scene/Description.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/Text.h"
#include "ui/menus/options/FontSizeChangeHandler.h"

static const ComponentClass<FontChangeHandler> registration;

void FontChangeHandler::Describe(Description<FontChangeHandler>& description) {
    description.Fields<&FontChangeHandler::isUniqueFont>().Property(
        "defaultFont", &FontChangeHandler::DefaultFont, &FontChangeHandler::SetDefaultFont);
}

std::string FontChangeHandler::DefaultFont() const {
    return defaultFont ? defaultFont->AssetName() : "";
}

void FontChangeHandler::SetDefaultFont(const std::string& name) {
    for (const auto& font : FontLibrary::All())
        if (font->AssetName() == name)
            defaultFont = font.get();
}

void FontChangeHandler::Setup() {
    text = Object().Get<Text>();
    if (!text)
        return;
    if (!defaultFont)
        defaultFont = &text->GetFont();
    const Ref<OptionsManager> options = OptionsManager::Find();
    if (isUniqueFont || !options)
        return;
    options->RegisterToOnTextFontValueChanged(this, &FontChangeHandler::OnTextFontValueChange);
    OnTextFontValueChange(options->FontType());
}

void FontChangeHandler::OnSwitchedOff() {
    if (const Ref<OptionsManager> options = OptionsManager::Find())
        options->UnregisterFromOnTextFontValueChanged(this, &FontChangeHandler::OnTextFontValueChange);
}

void FontChangeHandler::OnTextFontValueChange(OptionsManager::FontTypeState fontType) {
    const Ref<OptionsManager> options = OptionsManager::Find();
    const Font* const before = &text->GetFont();
    if (fontType == OptionsManager::FontTypeState::Dyslexic)
        text->SetFont(options->GetDyslexicFont(defaultFont));
    else if (fontType == OptionsManager::FontTypeState::Default)
        text->SetFont(defaultFont);
    else if (defaultFont->Family() == "Lora" || defaultFont->Family() == "La Belle Aurore")
        text->SetFont(options->GetSansFont(defaultFont));
    else if (text->GetFont().Family() != "Playfair Display")
        text->SetFont(defaultFont);
    // Which texts grow depends on their font.
    if (auto* size = Object().Get<FontSizeChangeHandler>(); size && &text->GetFont() != before)
        size->Setup();
}
