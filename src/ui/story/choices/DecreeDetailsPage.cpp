#include "ui/story/choices/DecreeDetailsPage.h"

#include "narrative/ArticyDataManager.h"
#include "narrative/records/choices/DecreeApprovalCharacterData.h"
#include "narrative/records/choices/DecreeApprovalData.h"
#include "narrative/records/choices/DecreeData.h"
#include "narrative/records/people/CharacterData.h"
#include "narrative/scripting/ArticyLuaHelper.h"
#include "platform/scene/Description.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/ScrollView.h"
#include "platform/ui/Text.h"
#include "ui/framework/panels/Panels.h"
#include "ui/framework/prompts/PlayerPrompt.h"
#include "ui/framework/texts/StoryText.h"
#include "ui/framework/texts/StringExtensions.h"
#include "ui/story/choices/ReusableDecreesPanel.h"
#include "ui/story/choices/Signing.h"
#include "ui/story/choices/TemplateDecreeApproval.h"
#include "util/Log.h"
#include "util/Platform.h"
#include "util/SContentCreator.h"

static const ComponentClass<DecreeDetailsPage> registration;

void DecreeDetailsPage::Describe(Description<DecreeDetailsPage>& description) {
    using Self = DecreeDetailsPage;
    description
        .Fields<&Self::list, &Self::decreeDetailsTitle, &Self::decreeDetailsDescription, &Self::scrollView,
                &Self::costTextContainer, &Self::notes, &Self::costText, &Self::signButton, &Self::signing,
                &Self::decreeStateInfoContainer, &Self::templateDecreeStateInfo,
                &Self::decreeApprovalsContainer, &Self::templateDecreeApproval>()
        .Operations<&Self::OnSignClick, &Self::OnBackButtonClick>();
}

void DecreeDetailsPage::Setup(const Ref<DecreeData>& decreeData) {
    currentDecreeData = decreeData;
    const DecreeProperties& decree = decreeData->decreeProperties;
    decreeDetailsTitle->SetText(StringExtensions::ToVariableFormatted(decree.title));
    decreeDetailsDescription->SetText(StoryText::WithLinks(decree.description));
    costTextContainer->SetActive(StoryText::Show(costText, decree.costText));
    ShowState();
    ShowApprovals();
    Object().SetActive(true);
    scrollView->SetVerticalPosition(1.0f);
}

void DecreeDetailsPage::Hide() {
    Object().SetActive(false);
}

// --- whether it can be signed

void DecreeDetailsPage::ShowState() {
    using StateInfo = TemplateDecreeStateInfo::DecreeStateInfoType;
    const bool isEnacted = currentDecreeData->IsEnacted();
    const bool isReady = !isEnacted && currentDecreeData->IsValid();
    signButton->SetActive(isReady);
    signing->Object().SetActive(isEnacted || isReady);
    signing->Setup(isEnacted);
    if (Platform::IsMobile())
        PlaceCost();

    SContentCreator::RemoveAllInstances(*decreeStateInfoContainer, instantiatedDecreeStateInfo);
    if (isEnacted)
        return CreateDecreeStateInfo(StateInfo::Enacted, "You have already signed this decree.");
    if (isReady)
        return CreateDecreeStateInfo(StateInfo::Ready, "Ready for your signature.");
    for (const auto& error : currentDecreeData->decreeProperties.errorValidationDatas)
        if (ArticyLuaHelper::IsTrue(error.errorCondition))
            CreateDecreeStateInfo(StateInfo::Error, error.errorMessage);
}

// A low screen has room for it beside the signature. Without one, what speaks against the paper stands there.
void DecreeDetailsPage::PlaceCost() {
    if (signing->Object().IsActive())
        costTextContainer->SetParent(notes.Get(), 0);
    else
        costTextContainer->SetParent(decreeDetailsDescription->Object().Parent(), 1);
}

void DecreeDetailsPage::OnLateFrame() {
    if (!layout.HasChanged())
        return;
    MakeRoom();
    PlaceNotes();
}

// Beside a side panel, a large interface has no room for the list and the paper.
void DecreeDetailsPage::MakeRoom() {
    constexpr float roomForBoth = 880.0f;
    if (!Platform::IsMobile())
        list->SetActive(RectTransform::Of(*Object().Parent()).Width() >= roomForBoth);
}

// Beside a side panel, a phone's paper is just as wide as the signature.
void DecreeDetailsPage::PlaceNotes() {
    constexpr float roomForBoth = 700.0f;
    const bool isNarrow = signing->Object().IsActive() && RectTransform::Of(Object()).Width() < roomForBoth;
    SceneObject* place = (isNarrow ? decreeDetailsDescription->Object() : signing->Object()).Parent();
    if (notes->Parent() != place)
        notes->SetParent(place, isNarrow ? 1 : 0);
}

void DecreeDetailsPage::CreateDecreeStateInfo(TemplateDecreeStateInfo::DecreeStateInfoType type,
                                              const std::string& text) {
    SContentCreator::GetInstance(*templateDecreeStateInfo, *decreeStateInfoContainer,
                                 instantiatedDecreeStateInfo)
        .Setup(type, text);
}

// --- who is asked

void DecreeDetailsPage::ShowApprovals() {
    SContentCreator::RemoveAllInstances(*decreeApprovalsContainer, instantiatedDecreeApprovals);
    for (const std::string& name : currentDecreeData->decreeProperties.decreeApprovals) {
        const auto approval = ArticyDataManager::Find<DecreeApprovalData>(name);
        const auto person = approval ? ArticyDataManager::Find<DecreeApprovalCharacterData>(
                                           approval->decreeApprovalProperties.decreeApprovalCharacter)
                                     : nullptr;
        if (person && !ArticyLuaHelper::IsTrue(person->decreeApprovalCharacterProperties.condition))
            continue;
        const auto character =
            person
                ? ArticyDataManager::Find<CharacterData>(person->decreeApprovalCharacterProperties.character)
                : nullptr;
        if (character)
            SContentCreator::GetInstance(*templateDecreeApproval, *decreeApprovalsContainer,
                                         instantiatedDecreeApprovals)
                .Setup(*approval, *person, character);
        else
            Log::Error("Cant find who gives the approval with name: " + name);
    }
    decreeApprovalsContainer->SetActive(!instantiatedDecreeApprovals.empty());
}

// --- signing

bool DecreeDetailsPage::HasCounsel() const {
    const DecreeProperties& decree = currentDecreeData->decreeProperties;
    return !decree.decreeCounselConversation.empty() &&
           ArticyLuaHelper::IsTrue(decree.decreeCounselCondition);
}

// With the price: on the paper, large letters push it out of sight. Counsel costs nothing yet.
std::string DecreeDetailsPage::Question() const {
    const DecreeProperties& decree = currentDecreeData->decreeProperties;
    if (HasCounsel() && !decree.decreeCounselConfirmationText.empty())
        return decree.decreeCounselConfirmationText;
    const std::string question = "Are you sure about signing this decree?";
    const std::string cost = StringExtensions::ToVariableFormatted(decree.costText);
    return cost.empty() ? question : question + "<br>" + cost;
}

// Who is for and against it may stand below what can be seen.
void DecreeDetailsPage::OnSignClick() {
    if (scrollView->ReadOn())
        return;
    PlayerPrompt::Ask(Question(), [page = Ref<DecreeDetailsPage>(this)] {
        if (page)
            page->OnConfirmed();
    });
}

void DecreeDetailsPage::OnConfirmed() {
    if (HasCounsel())
        Panels::Instance()->ReusableDecreesPanel()->StartDecreeCounselConversation(currentDecreeData);
    else
        onSignConfirmed.Raise(currentDecreeData);
}
