#pragma once

#include "ui/story/FragmentPanel.h"

#include <string>

class BillData;
class Button;
class CanvasGroup;
class Signing;
class Text;

// The panel on which the player signs a bill or sends it back.
//
// It only shows and collects: what the answer changes stands in the bill's own instructions, which run once
// the panel has left the screen.
class BillPanel : public FragmentPanel {
public:
    static void Describe(Description<BillPanel>& description);

    void Setup(const Ref<BillData>& billData, bool isWarBill = false);
    void SignBill();
    void VetoBill();

    // A script function.
    void ForceStartBill(const std::string& nameInDatabase);

protected:
    void OnCreated() override;
    void Open() override;
    const char* MinimizedText() const override { return "Return to Bill"; }

private:
    Ref<BillData> CurrentBill() const;
    void ShowWhetherVetoIsAllowed(bool isAllowed);
    Sequence Sign(Ref<Run> run, std::string instruction);
    void Answer(const Ref<Run>& run, const std::string& instruction);

    Ref<Text> billTitleText;
    Ref<Text> billDescriptionText;
    Ref<Button> vetoButton;
    Ref<CanvasGroup> vetoButtonCanvasGroup;
    Ref<SceneObject> vetoButtonDisabledTooltip;
    Ref<Signing> signing;
};
