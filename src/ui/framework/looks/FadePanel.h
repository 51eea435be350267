#pragma once

#include "platform/scene/Sequence.h"
#include "util/Singleton.h"

#include <string>
#include <vector>

struct AssetPath;
class TemplateFade;

// Covers the screen while one scene or turn gives way to the next. It outlives the scenes, and so do its
// covers: each goes by itself once it has faded out.
class FadePanel : public Singleton<FadePanel> {
public:
    static void Describe(Description<FadePanel>& description);

    // At once; with autoHide it goes by itself after the fade time.
    void Setup(const std::string& titleText, const AssetPath& picture, bool autoHide);
    float GetFadeTime() const; // seconds
    bool IsShowing() const { return !instantiatedFades.empty(); }
    // What lies under a cover hears nothing from the player.
    static bool IsOverScreen() { return Instance() && Instance()->IsShowing(); }
    void Hide();
    void DestroyFadeInstance(const Ref<TemplateFade>& instance);

protected:
    void OnCreated() override { SurviveIfFirst(); }

private:
    Sequence HideAfterFade(Ref<TemplateFade> fade);

    Ref<TemplateFade> templateFade;
    Ref<SceneObject> fadeContainer;
    std::vector<Ref<TemplateFade>> instantiatedFades;
};
