#include "ui/story/TemplateDecisionOptionButton.h"

#include "platform/scene/Description.h"
#include "platform/ui/Text.h"
#include "ui/framework/texts/StringExtensions.h"
#include "ui/story/DecisionPanel.h"

static const ComponentClass<TemplateDecisionOptionButton> registration;

void TemplateDecisionOptionButton::Describe(Description<TemplateDecisionOptionButton>& description) {
    description
        .Fields<&TemplateDecisionOptionButton::decisionPanel,
                &TemplateDecisionOptionButton::decisionOptionText>()
        .Operations<&TemplateDecisionOptionButton::OnClick>();
}

void TemplateDecisionOptionButton::Setup(const DecisionProperties::DecisionOption& option) {
    currentDecisionOption = option;
    decisionOptionText->SetText(StringExtensions::ToVariableFormatted(option.text));
}

void TemplateDecisionOptionButton::OnClick() {
    decisionPanel->OnFinish(currentDecisionOption);
}
