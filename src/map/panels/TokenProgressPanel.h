#pragma once

#include "platform/scene/Component.h"
#include "platform/scene/Sequence.h"
#include "ui/framework/panels/PanelInterfaces.h"

#include <vector>

class CanvasGroup;
class TemplateTokenProgress;
class Token;

// Shows under the names of cities and countries how far the works there have come.
class TokenProgressPanel : public Component, public IUIPanel {
public:
    static void Describe(Description<TokenProgressPanel>& description);

    // Builds them anew in the next frame, however often it is called until then.
    void Setup();
    void Show() override;
    void Hide() override;
    bool IsShowing() const override { return isShowing; }

protected:
    void OnSwitchedOn() override;

private:
    Sequence Rebuild();
    void AddBlock(const Ref<Token>& token);
    void PlaceBlocks();

    Ref<CanvasGroup> canvasGroup;
    Ref<TemplateTokenProgress> templateTokenProgress;
    Ref<SceneObject> progressContentHolder;
    std::vector<Ref<TemplateTokenProgress>> instantiatedTokenProgress;
    bool isShowing = false;
    Sequence rebuilding;
};
