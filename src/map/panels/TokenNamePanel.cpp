#include "map/panels/TokenNamePanel.h"

#include "map/Token.h"
#include "map/panels/TemplateTokenName.h"
#include "platform/graphics/Camera.h"
#include "platform/scene/Description.h"
#include "ui/framework/panels/Panels.h"
#include "util/SContentCreator.h"

static const ComponentClass<TokenNamePanel> registration;
static const PanelClass<TokenNamePanel> slot;

void TokenNamePanel::Describe(Description<TokenNamePanel>& description) {
    description.Fields<&TokenNamePanel::templateTokenName, &TokenNamePanel::contentHolder>();
}

void TokenNamePanel::OnSwitchedOn() {
    Camera::OnUpdated().Add(this, &TokenNamePanel::PlaceNames);
}

void TokenNamePanel::SetupNames(const std::vector<Ref<Token>>& tokens) {
    SContentCreator::RemoveAllInstances(*contentHolder, instantiatedTokenNames, true);
    for (const Ref<Token>& token : tokens)
        SContentCreator::GetInstance(*templateTokenName, *contentHolder, instantiatedTokenNames).Setup(token);
    PlaceNames();
}

void TokenNamePanel::WriteNames() {
    for (const Ref<TemplateTokenName>& name : instantiatedTokenNames)
        name->Write();
}

void TokenNamePanel::LeaveOut(const Ref<Token>& token) {
    leftOut = token;
    PlaceNames();
}

Ref<Token> TokenNamePanel::FindAt(glm::vec2 place) const {
    for (const Ref<TemplateTokenName>& name : instantiatedTokenNames)
        if (name->IsAt(place))
            return name->GetToken();
    return nullptr;
}

void TokenNamePanel::PlaceNames() {
    for (const Ref<TemplateTokenName>& name : instantiatedTokenNames)
        if (leftOut && name->GetToken() == leftOut)
            name->Object().SetActive(false);
        else
            name->Place();
}

void TokenNamePanel::Setup(const Ref<Token>& token) {
    Emphasise(false);
    WriteNames();
    currentToken = token;
    Show();
}

void TokenNamePanel::Show() {
    isShowing = true;
    Emphasise(true);
}

void TokenNamePanel::Hide() {
    if (!isShowing)
        return;
    isShowing = false;
    Emphasise(false);
    currentToken = nullptr;
}

void TokenNamePanel::Emphasise(bool isOn) {
    for (const Ref<TemplateTokenName>& name : instantiatedTokenNames)
        if (currentToken && name->GetToken() == currentToken)
            name->SetEmphasis(isOn);
}
