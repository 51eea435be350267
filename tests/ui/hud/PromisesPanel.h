#pragma once

#include "ui/hud/SidePanel.h"

class Text;

// What the president has promised, the latest last: the side panel that docs/panels.md writes.
class PromisesPanel : public SidePanel {
public:
    static void Describe(Description<PromisesPanel>& description);

    // A script function: Promise("Paid by August")
    void Promise(const std::string& words);

protected:
    void OnCreated() override;

private:
    Ref<SceneObject> list;
    Ref<Text> templatePromise;
};
