#pragma once

#include "platform/scene/Component.h"
#include "platform/scene/Event.h"
#include "platform/scene/Sequence.h"
#include "platform/ui/LayoutWatch.h"
#include "ui/story/choices/TemplateDecreeStateInfo.h"

#include <string>
#include <vector>

class DecreeData;
class ScrollView;
class Signing;
class TemplateDecreeApproval;
class Text;

// A decree on paper: what it says and costs, who is for and against it, and whether it can be signed.
//
// It only asks the player. What a signature brings about is up to the panel that it lies in.
class DecreeDetailsPage : public Component {
public:
    static void Describe(Description<DecreeDetailsPage>& description);

    void Setup(const Ref<DecreeData>& decreeData);
    void Hide();
    void OnSignClick();
    void OnBackButtonClick() { onPutBack.Raise(); }
    const Ref<Signing>& GetSigning() const { return signing; }

    Event<Ref<DecreeData>> onSignConfirmed;
    Event<> onPutBack;

protected:
    void OnLateFrame() override;

private:
    void ShowState();
    void PlaceCost();
    void MakeRoom();
    void PlaceNotes();
    void CreateDecreeStateInfo(TemplateDecreeStateInfo::DecreeStateInfoType type, const std::string& text);
    void ShowApprovals();
    bool HasCounsel() const;
    std::string Question() const;
    void OnConfirmed();

    Ref<SceneObject> list; // that it lies beside
    Ref<Text> decreeDetailsTitle;
    Ref<Text> decreeDetailsDescription;
    Ref<ScrollView> scrollView;
    Ref<SceneObject> costTextContainer;
    Ref<SceneObject> notes; // beside the signature
    Ref<Text> costText;
    Ref<SceneObject> signButton;
    Ref<Signing> signing;
    Ref<SceneObject> decreeStateInfoContainer;
    Ref<TemplateDecreeStateInfo> templateDecreeStateInfo;
    Ref<SceneObject> decreeApprovalsContainer;
    Ref<TemplateDecreeApproval> templateDecreeApproval;

    std::vector<Ref<TemplateDecreeStateInfo>> instantiatedDecreeStateInfo;
    std::vector<Ref<TemplateDecreeApproval>> instantiatedDecreeApprovals;
    Ref<DecreeData> currentDecreeData;
    LayoutWatch layout;
};
