#include "ui/story/choices/DecreeListPage.h"

#include "narrative/ArticyDataManager.h"
#include "narrative/records/choices/DecreeData.h"
#include "platform/scene/Description.h"
#include "platform/ui/ScrollView.h"
#include "platform/ui/Selectable.h"
#include "ui/story/choices/TemplateDecree.h"
#include "util/Platform.h"
#include "util/SContentCreator.h"

static const ComponentClass<DecreeListPage> registration;

void DecreeListPage::Describe(Description<DecreeListPage>& description) {
    using Self = DecreeListPage;
    description.Fields<&Self::container, &Self::decreeContainer, &Self::templateDecree,
                       &Self::noDecreesContainer, &Self::decreesScrollRect>();
}

std::vector<Ref<DecreeData>> DecreeListPage::FindDecreesOf(const std::string& panelName) {
    std::vector<Ref<DecreeData>> decrees = ArticyDataManager::DecreesData();
    std::erase_if(decrees, [&](const Ref<DecreeData>& decree) {
        return decree->decreeProperties.assignedDecreePanel != panelName;
    });
    return decrees;
}

void DecreeListPage::Setup(const std::vector<Ref<DecreeData>>& decrees) {
    SContentCreator::RemoveAllInstances(*decreeContainer, instantiatedDecrees);
    for (const Ref<DecreeData>& decree : decrees) {
        TemplateDecree& row =
            SContentCreator::GetInstance(*templateDecree, *decreeContainer, instantiatedDecrees);
        row.Setup(decree);
        row.onDecreeClick.Add(this, &DecreeListPage::OnDecreeClick);
    }
    noDecreesContainer->SetActive(decrees.empty());
}

void DecreeListPage::OnDecreeClick(Ref<DecreeData> decree) {
    onDecreeClick.Raise(decree);
}

void DecreeListPage::ScrollToTop() {
    decreesScrollRect->SetVerticalPosition(1.0f);
}

void DecreeListPage::ShowOpen(const Ref<DecreeData>& decree) {
    container->SetActive(!decree || !Platform::IsMobile());
    for (const Ref<TemplateDecree>& row : instantiatedDecrees)
        row->SetOpen(row->GetDecreeData() == decree);
    if (decree)
        lastOpen = decree;
}

Ref<Selectable> DecreeListPage::FindLastOpen() const {
    for (const Ref<TemplateDecree>& row : instantiatedDecrees)
        if (row->GetDecreeData() == lastOpen)
            return row->Object().Get<Selectable>();
    return nullptr;
}

void DecreeListPage::Stamp(const Ref<DecreeData>& decree) {
    for (const Ref<TemplateDecree>& row : instantiatedDecrees)
        if (row->GetDecreeData() == decree)
            row->Stamp();
}
