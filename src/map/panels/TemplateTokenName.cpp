#include "map/panels/TemplateTokenName.h"

#include "core/util/StringExtensions.h"
#include "map/Token.h"
#include "narrative/records/TokenData.h"
#include "platform/scene/Description.h"
#include "platform/tween/Tween.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/Text.h"
#include "ui/framework/PanelPositionHelper.h"

static const ComponentClass<TemplateTokenName> registration("TemplateTokenName");

void TemplateTokenName::Describe(Description<TemplateTokenName>& description) {
    description.Field("nameText", &TemplateTokenName::nameText)
        .Field("offset", &TemplateTokenName::offset)
        .Field("emphasis", &TemplateTokenName::emphasis)
        .Field("emphasisSettings", &TemplateTokenName::emphasisSettings);
}

void TemplateTokenName::Setup(const Ref<Token>& newToken) {
    token = newToken;
    Write();
}

void TemplateTokenName::Write() {
    if (const Ref<TokenData> data = token->GetTokenData())
        nameText->SetText(StringExtensions::ToVariableFormatted(data->Title()));
}

void TemplateTokenName::SetEmphasis(bool isOn) {
    Tween::Scale(&Transform(), glm::vec3(isOn ? emphasis : 1.0f), emphasisSettings);
}

void TemplateTokenName::Place() {
    const bool isOnMap = token && token->Object().IsActiveInTree();
    Object().SetActive(isOnMap);
    if (isOnMap)
        PanelPositionHelper::ShowOnTransform(RectTransform::Of(Object()), token->Transform(), {0.0f, offset});
}
