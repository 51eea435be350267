#include "ui/hud/connections/TemplateFaction.h"

#include "narrative/records/people/ConnectionPositionData.h"
#include "narrative/records/people/FactionData.h"
#include "platform/graphics/HtmlColor.h"
#include "platform/scene/Description.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "ui/framework/looks/StoryPicture.h"
#include "ui/framework/panels/Panels.h"
#include "ui/framework/texts/StringExtensions.h"
#include "ui/hud/codex/CodexPanel.h"
#include "ui/hud/connections/TemplateConnectionPosition.h"

static const ComponentClass<TemplateFaction> registration;

namespace {

// To the eye, which sees green best.
bool IsDark(const Color& color) {
    return 0.3f * color.r + 0.59f * color.g + 0.11f * color.b < 0.5f;
}

} // namespace

void TemplateFaction::Describe(Description<TemplateFaction>& description) {
    using Self = TemplateFaction;
    description
        .Fields<&Self::titleBackground, &Self::titleButton, &Self::factionIcon, &Self::title,
                &Self::description, &Self::textColorOnDark, &Self::textColorOnLight, &Self::keyFigure>()
        .Operations<&Self::OnFactionTitleButtonClick>();
}

void TemplateFaction::Setup(const Ref<FactionData>& factionData,
                            const Ref<ConnectionPositionData>& keyFigureData) {
    currentFactionData = factionData;
    const FactionProperties& faction = factionData->factionProperties;
    SetColor(faction.factionColourHexCode);
    StoryPicture::Show(factionIcon, StoryPicture::PathOf(faction.image));
    title->SetText(StringExtensions::ToVariableFormatted(faction.title));
    description->SetText(StringExtensions::ToVariableFormatted(faction.description));
    titleButton->SetInteractable(CodexPanel::CanOpen(faction.title));
    keyFigure->Object().SetActive(static_cast<bool>(keyFigureData));
    if (keyFigureData)
        keyFigure->Setup(keyFigureData);
}

// What isn't a colour leaves the ribbon as it is.
void TemplateFaction::SetColor(const std::string& hexCode) {
    if (const std::optional<Color> color = ReadHtmlColor(hexCode))
        titleBackground->SetColor(*color);
    const Color& text = IsDark(titleBackground->GetColor()) ? textColorOnDark : textColorOnLight;
    title->SetColor(text);
    factionIcon->SetColor(text);
}

void TemplateFaction::OnFactionTitleButtonClick() {
    Panels::Instance()->CodexPanel()->GoToCodexEntryByTitle(currentFactionData->factionProperties.title);
}
