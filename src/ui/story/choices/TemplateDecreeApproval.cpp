#include "ui/story/choices/TemplateDecreeApproval.h"

#include "narrative/records/choices/DecreeApprovalCharacterData.h"
#include "narrative/records/choices/DecreeApprovalData.h"
#include "narrative/records/people/CharacterData.h"
#include "narrative/scripting/ArticyLuaHelper.h"
#include "platform/scene/Description.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "ui/framework/looks/StoryPicture.h"
#include "ui/framework/panels/Panels.h"
#include "ui/framework/texts/StoryText.h"
#include "ui/framework/texts/StringExtensions.h"
#include "ui/hud/codex/CodexPanel.h"

static const ComponentClass<TemplateDecreeApproval> registration;

void TemplateDecreeApproval::Describe(Description<TemplateDecreeApproval>& description) {
    using Self = TemplateDecreeApproval;
    description
        .Fields<&Self::portraitImage, &Self::nameText, &Self::positiveMark, &Self::neutralMark,
                &Self::negativeMark, &Self::tooltipTitle, &Self::tooltipSubtitle, &Self::tooltipDescription>()
        .Operations<&Self::OnPortraitClick>();
}

void TemplateDecreeApproval::Setup(const DecreeApprovalData& approval,
                                   const DecreeApprovalCharacterData& person,
                                   const Ref<CharacterData>& character) {
    currentCharacter = character;
    portraitImage->SetPicturePath(StoryPicture::PathOf(character->characterProperties.portraitImagePath));
    const std::string name = StringExtensions::ToVariableFormatted(character->CharacterName());
    nameText->SetText(name.substr(name.rfind(' ') + 1)); // there is room for the surname

    const int value = GetApprovalValue(approval);
    positiveMark->SetActive(value > 0);
    neutralMark->SetActive(value == 0);
    negativeMark->SetActive(value < 0);

    const std::string& office = person.decreeApprovalCharacterProperties.characterTitleOverride;
    tooltipTitle->SetText(name);
    StoryText::Show(tooltipSubtitle, office.empty() ? character->CharacterTitle() : office);
    tooltipDescription->SetText(value == 0 ? "Neutral" : value > 0 ? "Approves" : "Disapproves");
}

int TemplateDecreeApproval::GetApprovalValue(const DecreeApprovalData& approval) {
    for (const auto& opinion : approval.decreeApprovalProperties.decreeApprovalConditions)
        if (ArticyLuaHelper::IsTrue(opinion.condition))
            return opinion.approval;
    return 0;
}

void TemplateDecreeApproval::OnPortraitClick() {
    if (const Ref<CodexPanel> codex = Panels::Instance()->CodexPanel())
        codex->GoToCodexEntryByTitle(currentCharacter->CharacterName());
}
