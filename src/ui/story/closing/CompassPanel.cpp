#include "ui/story/closing/CompassPanel.h"

#include "narrative/ArticyDataManager.h"
#include "narrative/records/people/CharacterDetailsPanelData.h"
#include "narrative/records/people/CompassCharacterData.h"
#include "narrative/records/people/CompassCharacterGroupData.h"
#include "narrative/records/people/CompassConfigurationData.h"
#include "narrative/records/people/CompassTitleData.h"
#include "narrative/scripting/ArticyLuaHelper.h"
#include "platform/dialogue/DialogueState.h"
#include "platform/scene/Description.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/Text.h"
#include "ui/framework/looks/LatePictures.h"
#include "ui/framework/texts/StoryText.h"
#include "ui/story/PortraitPanel.h"
#include "ui/story/closing/TemplateCharacterGroup.h"
#include "ui/story/closing/TemplateCompassSection.h"
#include "util/Log.h"
#include "util/SContentCreator.h"

#include <algorithm>
#include <set>

static const ComponentClass<CompassPanel> registration;

void CompassPanel::Describe(Description<CompassPanel>& description) {
    using Self = CompassPanel;
    description.Fields<&Self::compassTitle, &Self::compassSubtitle, &Self::topTitle, &Self::leftTitle,
                       &Self::rightTitle, &Self::bottomTitle, &Self::characterGroupContainer,
                       &Self::templateCharacterGroup, &Self::gridElementCount, &Self::gridContainer,
                       &Self::compassSectionContainer, &Self::templateCompassSection,
                       &Self::playerCompassSection, &Self::compassPlayerPortraitPanel>();
}

void CompassPanel::SetupCompass() {
    if (!compassPlayerPortraitPanel) {
        Log::Error("CharacterPortraitPanel not assigned");
        return;
    }
    const auto& configurations = ArticyDataManager::CompassConfigurationData();
    Object().SetActive(!configurations.empty());
    if (configurations.empty())
        return;
    compassConfigurationData = configurations.front();
    compassPlayerPortraitPanel->Setup(ArticyDataManager::CurrentStoryPackData(), true);
    FitGrid();
    SetupGroups();
    PlaceCharacters();
    SetupTitles();
}

// A large interface leaves little room: the names of the axes must still stand beside it, and the title
// above, the choice of groups below.
void CompassPanel::FitGrid() {
    constexpr glm::vec2 words(240.0f, 290.0f);
    const glm::vec2 room = (gridContainer->ParentRect()->Size() - words) / gridContainer->Size();
    gridContainer->SetLocalScale(glm::vec3(std::min({room.x, room.y, 1.0f})));
}

void CompassPanel::SetupGroups() {
    SContentCreator::RemoveAllInstances(*characterGroupContainer, instantiatedCharacterGroups);
    compassCharacterGroupDataList = ArticyDataManager::CompassCharacterGroupData();
    for (const Ref<CompassCharacterGroupData>& group : compassCharacterGroupDataList)
        SContentCreator::GetInstance(*templateCharacterGroup, *characterGroupContainer,
                                     instantiatedCharacterGroups)
            .Setup(group);
}

// After the player's place is known: a subtitle may depend on it.
void CompassPanel::SetupTitles() {
    const CompassConfigurationProperties& axes = compassConfigurationData->compassConfigurationProperties;
    StoryText::Show(topTitle, axes.topTitle);
    StoryText::Show(leftTitle, axes.leftTitle);
    StoryText::Show(rightTitle, axes.rightTitle);
    StoryText::Show(bottomTitle, axes.bottomTitle);

    const auto& titles = ArticyDataManager::CompassTitleData();
    if (titles.empty()) {
        StoryText::Show(compassTitle, "");
        StoryText::Show(compassSubtitle, "");
        return;
    }
    const CompassTitleProperties& title = titles.front()->compassTitleProperties;
    StoryText::Show(compassTitle, title.mainTitle);
    const auto subtitle = std::ranges::find_if(title.titleConditions, [](const auto& pair) {
        return !pair.condition.empty() && !pair.text.empty() && ArticyLuaHelper::IsTrue(pair.condition);
    });
    if (subtitle != title.titleConditions.end())
        StoryText::Show(compassSubtitle, subtitle->text);
}

// --- places

int CompassPanel::GetPlayerGridX() const {
    const CompassConfigurationProperties& axes = compassConfigurationData->compassConfigurationProperties;
    const int value = DialogueState::ReadVariable(axes.xVariable).AsInt();
    const int place = compassConfigurationData->GridX(value, gridElementCount);
    DialogueState::WriteVariable(axes.gridXVariable, place);
    return place;
}

int CompassPanel::GetPlayerGridY() const {
    const CompassConfigurationProperties& axes = compassConfigurationData->compassConfigurationProperties;
    const int value = DialogueState::ReadVariable(axes.yVariable).AsInt();
    const int place = compassConfigurationData->GridY(value, gridElementCount);
    DialogueState::WriteVariable(axes.gridYVariable, place);
    return place;
}

void CompassPanel::PlaceCharacters() {
    SContentCreator::RemoveAllInstances(*compassSectionContainer, instantiatedCompassSections);
    const int playerX = GetPlayerGridX();
    const int playerY = GetPlayerGridY();
    const int outermost = gridElementCount / 2;
    std::set<std::pair<int, int>> taken = {{playerX, playerY}};
    for (const Ref<CompassCharacterData>& character : ArticyDataManager::CompassCharacterData()) {
        const int x = character->compassCharacterProperties.gridX;
        const int y = character->compassCharacterProperties.gridY;
        if (std::max(std::abs(x), std::abs(y)) > outermost || !taken.emplace(x, y).second)
            continue;
        TemplateCompassSection& section = SContentCreator::GetInstance(
            *templateCompassSection, *compassSectionContainer, instantiatedCompassSections);
        section.Setup(character, FindGroup(*character));
        const bool isBeside = std::max(std::abs(x - playerX), std::abs(y - playerY)) == 1;
        Place(section, isBeside ? 2 * x - playerX : x, isBeside ? 2 * y - playerY : y);
    }
    if (const auto& details = ArticyDataManager::CharacterDetailsPanelData(); !details.empty())
        playerCompassSection->Setup(details.front());
    Place(*playerCompassSection, playerX, playerY);
    playerCompassSection->Object().SetSiblingIndex(-1);
    compassSectionContainer->Get<LatePictures>()->Refresh();
}

void CompassPanel::Place(const TemplateCompassSection& section, int x, int y) const {
    const glm::vec2 cell = gridContainer->Size() / static_cast<float>(gridElementCount);
    section.Object().Get<RectTransform>()->SetAnchoredPosition(cell * glm::vec2(x, y));
}

Ref<CompassCharacterGroupData> CompassPanel::FindGroup(const CompassCharacterData& character) const {
    for (const Ref<CompassCharacterGroupData>& group : compassCharacterGroupDataList) {
        const auto& members = group->compassCharacterGroupProperties.characters;
        if (std::ranges::find(members, character.nameInDatabase) != members.end())
            return group;
    }
    return nullptr;
}

void CompassPanel::OnCharacterGroupValueChanged(
    bool state, const Ref<CompassCharacterGroupData>& compassCharacterGroupData) {
    for (const Ref<TemplateCompassSection>& section : instantiatedCompassSections) {
        if (!compassCharacterGroupData ||
            section->GetCompassCharacterGroupData() != compassCharacterGroupData)
            continue;
        if (state)
            section->Show();
        else
            section->Hide();
    }
}
