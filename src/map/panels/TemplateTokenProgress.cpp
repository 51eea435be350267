#include "map/panels/TemplateTokenProgress.h"

#include "map/Token.h"
#include "map/panels/TemplateTokenEffect.h"
#include "narrative/records/map/TokenData.h"
#include "narrative/records/map/TokenStatusEffectData.h"
#include "platform/scene/Description.h"
#include "platform/ui/RectTransform.h"
#include "ui/framework/panels/PanelPositionHelper.h"
#include "util/SContentCreator.h"

static const ComponentClass<TemplateTokenProgress> registration;

void TemplateTokenProgress::Describe(Description<TemplateTokenProgress>& description) {
    description.Fields<&TemplateTokenProgress::templateTokenEffect,
                       &TemplateTokenProgress::effectContentHolder, &TemplateTokenProgress::offset>();
}

void TemplateTokenProgress::Setup(const Ref<Token>& token,
                                  const std::vector<Ref<TokenStatusEffectData>>& progressTokenStatusEffects) {
    currentToken = token;
    for (const Ref<TokenStatusEffectData>& effect : progressTokenStatusEffects) {
        TemplateTokenEffect& seal = SContentCreator::GetInstance(*templateTokenEffect, *effectContentHolder,
                                                                 instantiatedTokenEffects);
        if (!seal.Setup(token->GetTokenData(), effect))
            seal.Object().SetActive(false);
    }
}

void TemplateTokenProgress::Place() {
    const bool isOnMap = currentToken && currentToken->Object().IsActiveInTree();
    Object().SetActive(isOnMap);
    if (isOnMap)
        PanelPositionHelper::ShowOnTransform(RectTransform::Of(Object()), currentToken->Transform(),
                                             {0.0f, offset});
}
