#include "ui/framework/texts/TemplateHyperlink.h"

#include "platform/scene/Description.h"
#include "platform/ui/Button.h"
#include "platform/ui/Text.h"
#include "ui/framework/panels/Panels.h"
#include "ui/framework/texts/HyperlinksPanel.h"

static const ComponentClass<TemplateHyperlink> registration;

void TemplateHyperlink::Describe(Description<TemplateHyperlink>& description) {
    description.Fields<&TemplateHyperlink::hyperlinkText, &TemplateHyperlink::button>();
}

void TemplateHyperlink::Setup(const Hyperlink& hyperlink) {
    hyperlinkText->SetText(hyperlink.displayText);
    button->onClick.RemoveAll();
    button->onClick.Add(this, [this, hyperlink] { OnHyperLinkClicked(hyperlink); });
}

void TemplateHyperlink::OnHyperLinkClicked(const Hyperlink& hyperlink) {
    Panels::Instance()->HyperlinksPanel()->Hide();
    Hyperlink::OnCodexEntryWanted().Raise(hyperlink.linkText);
}
