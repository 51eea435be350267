#include "ui/story/details/CharacterSections.h"

#include "core/util/Log.h"
#include "core/util/SContentCreator.h"
#include "core/util/StringExtensions.h"
#include "map/panels/TemplateInfoText.h"
#include "narrative/ArticyDataManager.h"
#include "narrative/records/CharacterDetailsPanelData.h"
#include "narrative/records/CharacterDetailsSectionData.h"
#include "narrative/records/FindRecord.h"
#include "platform/graphics/Color.h"

Ref<CharacterDetailsPanelData> CharacterSections::Fill(const TemplateInfoText& row, const Color& valueColor,
                                                       SceneObject& container,
                                                       std::vector<Ref<TemplateInfoText>>& rows) {
    SContentCreator::RemoveAllInstances(container, rows);
    const auto panels = ArticyDataManager::CharacterDetailsPanelData();
    if (panels.empty()) {
        Log::Error("CharacterDetailsPanelData not assigned");
        return nullptr;
    }
    const auto sections = ArticyDataManager::CharacterDetailsSectionData();
    for (const std::string& name : panels.front()->characterDetailsPanelProperties.sections) {
        const Ref<CharacterDetailsSectionData> section = FindRecord(sections, name);
        if (!section || !section->HasValue())
            continue;
        // The variables first: what they hold may be a link.
        const std::string value =
            StringExtensions::ToHyperlinkFormatted(StringExtensions::ToVariableFormatted(section->Value()));
        SContentCreator::GetInstance(row, container, rows)
            .Setup(section->characterDetailsSectionProperties.title, valueColor, value, true);
    }
    return panels.front();
}
