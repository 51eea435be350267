#include "ui/menus/options/FontSizeChangeHandler.h"

#include "platform/graphics/Font.h"
#include "platform/scene/Description.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/Text.h"
#include "ui/menus/options/OptionsManager.h"

#include <algorithm>
#include <iterator>
#include <string>

static const ComponentClass<FontSizeChangeHandler> registration;

static constexpr const char* bodyFonts[] = {"Lora", "OpenDyslexic", "Rubik", "La Belle Aurore"};

void FontSizeChangeHandler::Describe(Description<FontSizeChangeHandler>& description) {
    description.Fields<&FontSizeChangeHandler::defaultFontSize, &FontSizeChangeHandler::isNotApplicable>();
}

void FontSizeChangeHandler::Setup() {
    text = Object().Get<Text>();
    if (!text)
        return;
    if (defaultFontSize == 0.0f)
        defaultFontSize = text->FontSize();
    const Ref<OptionsManager> options = OptionsManager::Find();
    if (!options)
        return;
    options->RegisterToOnFontSizeValueChanged(this, &FontSizeChangeHandler::OnFontSizeValueChange);
    OnFontSizeValueChange(options->FontSize());
}

void FontSizeChangeHandler::OnSwitchedOff() {
    if (const Ref<OptionsManager> options = OptionsManager::Find())
        options->UnregisterFromOnFontSizeValueChanged(this, &FontSizeChangeHandler::OnFontSizeValueChange);
}

void FontSizeChangeHandler::OnFontSizeValueChange(float factor) {
    if (isNotApplicable || factor < 1.0f)
        return;
    const std::string& font = text->GetFont().AssetName();
    const bool isBodyText = std::any_of(std::begin(bodyFonts), std::end(bodyFonts), [&](const char* family) {
        return font.find(family) != std::string::npos;
    });
    text->SetFontSize(isBodyText ? defaultFontSize * factor : defaultFontSize);
}
