#include "ui/menus/saves/TemplateCampaign.h"

#include "platform/scene/Description.h"
#include "platform/ui/Text.h"
#include "saves/SaveFile.h"
#include "ui/hud/parts/FoldableSection.h"
#include "ui/menus/saves/LoadGamePage.h"
#include "ui/menus/saves/SaveWords.h"
#include "ui/menus/saves/TemplateSaveFile.h"
#include "ui/story/PortraitPanel.h"
#include "util/SContentCreator.h"

#include <algorithm>
#include <utility>

static const ComponentClass<TemplateCampaign> registration;

void TemplateCampaign::Describe(Description<TemplateCampaign>& description) {
    using Self = TemplateCampaign;
    description.Fields<&Self::loadGamePage, &Self::section, &Self::portraitPanel, &Self::templateSaveFile>()
        .Operations<&Self::OnDeleteCampaignClick>();
}

const std::string& TemplateCampaign::CampaignName() const {
    return campaignSaveFiles.front()->saveData.campaignName;
}

bool TemplateCampaign::IsOpen() const {
    return section->IsOpen();
}

void TemplateCampaign::Setup(const std::vector<Ref<SaveFile>>& saves, bool isOpen) {
    SContentCreator::RemoveAllInstances(section->Content(), instantiatedSaveFiles);
    Update(saves);
    section->GetTitle()->SetText(SaveWords::Shown(CampaignName()));
    section->SetOpenAtOnce(isOpen);
}

void TemplateCampaign::Update(const std::vector<Ref<SaveFile>>& saves) {
    campaignSaveFiles = saves;
    std::vector<Ref<TemplateSaveFile>> rows = std::exchange(instantiatedSaveFiles, {});
    for (const Ref<SaveFile>& save : saves) {
        if (const Ref<TemplateSaveFile> row = TakeRowOf(save, rows)) {
            instantiatedSaveFiles.push_back(row);
            row->Object().SetSiblingIndex(-1);
            row->Update(save);
            continue;
        }
        SContentCreator::GetInstance(*templateSaveFile, section->Content(), instantiatedSaveFiles)
            .Setup(save, true,
                   [this](const Ref<SaveFile>& chosen) { loadGamePage->ShowSaveFileDetails(chosen); });
    }
    SContentCreator::RemoveAllInstances(section->Content(), rows);
    ShowPresident();
}

// Its own, or that of a save which it has replaced.
Ref<TemplateSaveFile> TemplateCampaign::TakeRowOf(const Ref<SaveFile>& save,
                                                  std::vector<Ref<TemplateSaveFile>>& rows) const {
    auto found = std::ranges::find(rows, save, &TemplateSaveFile::CurrentSaveFile);
    if (found == rows.end())
        found = std::ranges::find_if(rows, [this](const Ref<TemplateSaveFile>& row) {
            return std::ranges::count(campaignSaveFiles, row->CurrentSaveFile()) == 0;
        });
    if (found == rows.end())
        return nullptr;
    const Ref<TemplateSaveFile> row = *found;
    rows.erase(found);
    return row;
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
