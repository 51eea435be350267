#pragma once

#include "platform/scene/Component.h"

#include <vector>

class TemplateTokenEffect;
class Token;
class TokenStatusEffectData;

// The assignments of one token: a row of small seals under its name.
class TemplateTokenProgress : public Component {
public:
    static void Describe(Description<TemplateTokenProgress>& description);

    void Setup(const Ref<Token>& token,
               const std::vector<Ref<TokenStatusEffectData>>& progressTokenStatusEffects);
    // To where the token is seen now. Nothing hangs over empty ground.
    void Place();

private:
    Ref<TemplateTokenEffect> templateTokenEffect;
    Ref<SceneObject> effectContentHolder;
    std::vector<Ref<TemplateTokenEffect>> instantiatedTokenEffects;
    float offset = -0.01f; // from the token's place, in world units: where its name begins
    Ref<Token> currentToken;
};
