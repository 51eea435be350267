#pragma once

#include "platform/scene/Component.h"
#include "platform/tween/AnimationSettings.h"

class RectTransform;
class Text;
class Token;

// The name of one token, written on the map under it.
class TemplateTokenName : public Component {
public:
    static void Describe(Description<TemplateTokenName>& description);

    void Setup(const Ref<Token>& newToken);
    void Write(); // the name that the record has now
    const Ref<Token>& GetToken() const { return token; }
    // Larger, while the player points at the token; a gamepad's player sees which button opens it.
    void SetEmphasis(bool isOn);
    // To where the token is seen now.
    void Place();
    bool IsAt(glm::vec2 place) const;

private:
    void MakeRoomForPlate();

    Ref<Text> nameText;
    Ref<RectTransform> gamepadSign; // beside the name
    float offset = -0.01f;          // from the token's place, in world units
    float emphasis = 1.15f;
    AnimationSettings emphasisSettings;
    Ref<Token> token;
};
