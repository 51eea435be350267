#pragma once

#include "platform/scene/Component.h"
#include "ui/framework/panels/PanelInterfaces.h"

#include <vector>

class TemplateTokenName;
class Token;

// The names of all tokens on the map. It shows for the one that the player points at, whose name grows.
class TokenNamePanel : public Component, public IUIPanel {
public:
    static void Describe(Description<TokenNamePanel>& description);

    void SetupNames(const std::vector<Ref<Token>>& tokens);
    // Places are renamed.
    void WriteNames();
    // One whose name stands on a panel beside it; none: all names are on the map again.
    void LeaveOut(const Ref<Token>& token);
    // Whose name is written there, in pixels from the bottom left.
    Ref<Token> FindAt(glm::vec2 place) const;

    void Setup(const Ref<Token>& token);
    void Show() override;
    void Hide() override;
    bool IsShowing() const override { return isShowing; }

protected:
    void OnSwitchedOn() override;

private:
    void PlaceNames();
    void Emphasise(bool isOn);

    Ref<TemplateTokenName> templateTokenName;
    Ref<SceneObject> contentHolder;
    std::vector<Ref<TemplateTokenName>> instantiatedTokenNames;
    Ref<Token> currentToken;
    Ref<Token> leftOut;
    bool isShowing = false;
};
