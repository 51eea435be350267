#pragma once

#include "platform/scene/Component.h"
#include "ui/framework/panels/PanelInterfaces.h"

#include <string>
#include <vector>

class FoldableSection;
class LoadGamePage;
class PortraitPanel;
class SaveFile;
class TemplateSaveFile;

// A campaign on the Load page: its president's head, and its saves below its name.
class TemplateCampaign : public Component, public ITemplateComponent {
public:
    static void Describe(Description<TemplateCampaign>& description);

    // The newest save first; there is at least one.
    void Setup(const std::vector<Ref<SaveFile>>& saves, bool isOpen);
    // Saves have come or were replaced. Whichever is chosen or framed stays so.
    void Update(const std::vector<Ref<SaveFile>>& saves);
    const std::string& CampaignName() const;
    const std::vector<Ref<SaveFile>>& CampaignSaveFiles() const { return campaignSaveFiles; }
    const Ref<TemplateSaveFile>& GetFirstSaveFile() const { return instantiatedSaveFiles.front(); }
    bool IsOpen() const;
    void ReSetup() override {}

private:
    Ref<TemplateSaveFile> TakeRowOf(const Ref<SaveFile>& save,
                                    std::vector<Ref<TemplateSaveFile>>& rows) const;
    void ShowPresident();
    void OnDeleteCampaignClick();

    Ref<LoadGamePage> loadGamePage;
    Ref<FoldableSection> section;
    Ref<PortraitPanel> portraitPanel;
    Ref<TemplateSaveFile> templateSaveFile;

    std::vector<Ref<SaveFile>> campaignSaveFiles;
    std::vector<Ref<TemplateSaveFile>> instantiatedSaveFiles;
};
