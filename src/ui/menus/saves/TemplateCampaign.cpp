#include "ui/menus/saves/TemplateCampaign.h"

#include "core/saves/SaveFile.h"
#include "core/util/SContentCreator.h"
#include "platform/scene/Description.h"
#include "platform/ui/Text.h"
#include "ui/hud/parts/FoldableSection.h"
#include "ui/menus/saves/LoadGamePage.h"
#include "ui/menus/saves/SaveWords.h"
#include "ui/menus/saves/TemplateSaveFile.h"
#include "ui/story/PortraitPanel.h"

#include <algorithm>

static const ComponentClass<TemplateCampaign> registration("TemplateCampaign");

void TemplateCampaign::Describe(Description<TemplateCampaign>& description) {
    description.Field("loadGamePage", &TemplateCampaign::loadGamePage)
        .Field("section", &TemplateCampaign::section)
        .Field("portraitPanel", &TemplateCampaign::portraitPanel)
        .Field("templateSaveFile", &TemplateCampaign::templateSaveFile)
        .Operation("OnDeleteCampaignClick", &TemplateCampaign::OnDeleteCampaignClick);
}

const std::string& TemplateCampaign::CampaignName() const {
    return campaignSaveFiles.front()->saveData.campaignName;
}

bool TemplateCampaign::IsOpen() const {
    return section->IsOpen();
}

void TemplateCampaign::Setup(const std::vector<Ref<SaveFile>>& saves, bool isOpen) {
    campaignSaveFiles = saves;
    section->GetTitle()->SetText(SaveWords::Shown(CampaignName()));
    SContentCreator::RemoveAllInstances(section->Content(), instantiatedSaveFiles);
    for (const Ref<SaveFile>& save : saves) {
        TemplateSaveFile& row =
            SContentCreator::GetInstance(*templateSaveFile, section->Content(), instantiatedSaveFiles);
        row.Setup(save, true,
                  [this](const Ref<SaveFile>& chosen) { loadGamePage->ShowSaveFileDetails(chosen); });
    }
    section->SetOpenAtOnce(isOpen);
    ShowPresident();
}

// Where no story has begun there is none yet.
void TemplateCampaign::ShowPresident() {
    const auto save = std::ranges::find_if(campaignSaveFiles, [](const Ref<SaveFile>& candidate) {
        return !candidate->saveData.currentStoryPack.empty();
    });
    const bool isKnown = save != campaignSaveFiles.end();
    portraitPanel->Object().SetActive(isKnown);
    if (isKnown)
        portraitPanel->Setup(**save, true);
}

void TemplateCampaign::OnDeleteCampaignClick() {
    loadGamePage->OnDeleteCampaignClick(*this);
}
