#include "ui/story/details/CharacterSections.h"

#include "narrative/ArticyDataManager.h"
#include "narrative/records/people/CharacterDetailsPanelData.h"
#include "narrative/records/people/CharacterDetailsSectionData.h"
#include "platform/graphics/Color.h"
#include "ui/framework/texts/StoryText.h"
#include "ui/framework/texts/TemplateInfoText.h"
#include "util/Log.h"
#include "util/SContentCreator.h"

Ref<CharacterDetailsPanelData> CharacterSections::Fill(const TemplateInfoText& row, const Color& valueColor,
                                                       SceneObject& container,
                                                       std::vector<Ref<TemplateInfoText>>& rows,
                                                       bool hasLinks) {
    SContentCreator::RemoveAllInstances(container, rows);
    const auto& panels = ArticyDataManager::CharacterDetailsPanelData();
    if (panels.empty()) {
        Log::Error("CharacterDetailsPanelData not assigned");
        return nullptr;
    }
    for (const std::string& name : panels.front()->characterDetailsPanelProperties.sections) {
        const Ref<CharacterDetailsSectionData> section =
            ArticyDataManager::Find<CharacterDetailsSectionData>(name);
        if (!section || !section->HasValue())
            continue;
        SContentCreator::GetInstance(row, container, rows)
            .Setup(section->characterDetailsSectionProperties.title, valueColor,
                   hasLinks ? StoryText::WithLinks(section->Value()) : section->Value(), true);
    }
    return panels.front();
}
