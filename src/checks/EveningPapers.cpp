#include "checks/EveningPapers.h"

#include "checks/StoryEvening.h"
#include "narrative/ArticyDataManager.h"
#include "narrative/records/choices/CarouselChoiceOptionData.h"
#include "narrative/records/choices/CarouselChoicePageData.h"
#include "narrative/records/choices/DecreeData.h"
#include "narrative/records/choices/MultipleChoiceOptionData.h"
#include "narrative/records/choices/MultipleChoicePageData.h"
#include "narrative/records/choices/OneTimeDecreesPanelData.h"
#include "narrative/records/choices/PagedDecisionPanelData.h"
#include "narrative/records/choices/ReusableDecreesPanelData.h"
#include "narrative/records/flow/ConversationData.h"
#include "narrative/records/flow/StoryPackData.h"
#include "narrative/records/people/CharacterCustomizationOptionData.h"
#include "narrative/records/people/CharacterCustomizationPanelData.h"
#include "narrative/records/people/CharacterCustomizationTypeData.h"
#include "narrative/scripting/ArticyLuaHelper.h"
#include "platform/dialogue/DialogueState.h"
#include "ui/story/PortraitPanel.h"
#include "ui/story/choices/PageChoice.h"

#include <algorithm>

void EveningPapers::TakePhotograph() {
    const StoryPackData& storyPack = *ArticyDataManager::CurrentStoryPackData();
    const auto photograph = PortraitPanel::FindCustomization(storyPack.nameInDatabase);
    if (!photograph || photograph->IsDone())
        return;
    const CharacterCustomizationPanelProperties& properties =
        photograph->characterCustomizationPanelProperties;
    for (const std::string& name : properties.characterCustomizationTypes) {
        const auto type = ArticyDataManager::Find<CharacterCustomizationTypeData>(name);
        if (!type)
            continue;
        const auto options = PortraitPanel::FindOptions(*type);
        if (options.empty())
            continue;
        const std::size_t chosen = evening.choose(options.size());
        DialogueState::WriteVariable(
            PortraitPanel::FindVariable(storyPack,
                                        type->characterCustomizationTypeProperties.customizationType),
            static_cast<int>(chosen));
        ArticyLuaHelper::Run(options[chosen]->characterCustomizationOptionProperties.instruction);
    }
    GoOn(properties.pagedDecisionPanelOnFinish, properties.conversationOnFinish);
}

// --- decrees

std::vector<Ref<DecreeData>> EveningPapers::Lay(const std::string& panel) {
    std::vector<Ref<DecreeData>> decrees = ArticyDataManager::DecreesData();
    std::erase_if(decrees, [&](const Ref<DecreeData>& decree) {
        return decree->decreeProperties.assignedDecreePanel != panel || !decree->IsEnabled();
    });
    for (const Ref<DecreeData>& decree : decrees)
        seen.insert(decree->nameInDatabase);
    std::erase_if(decrees,
                  [](const Ref<DecreeData>& decree) { return decree->IsEnacted() || !decree->IsValid(); });
    return decrees;
}

void EveningPapers::Sign(DecreeData& decree) {
    const DecreeProperties& properties = decree.decreeProperties;
    if (!properties.decreeCounselConversation.empty() &&
        ArticyLuaHelper::IsTrue(properties.decreeCounselCondition))
        GoOn("", properties.decreeCounselConversation);
    else
        decree.Enact();
}

void EveningPapers::OpenFolder() {
    for (const Ref<ReusableDecreesPanelData>& folder : ArticyDataManager::ReusableDecreesPanelData()) {
        if (!ArticyLuaHelper::IsTrue(folder->reusableDecreesPanelProperties.panelCondition))
            continue;
        const auto decrees = Lay(folder->nameInDatabase);
        const std::size_t chosen = evening.choose(decrees.size() + 2); // more often than not it stays closed
        if (chosen >= decrees.size())
            continue;
        Sign(*decrees[chosen]);
        evening.CatchUp();
    }
}

void EveningPapers::SignSome(const std::string& oneTimeDecreesPanel) {
    const Ref<OneTimeDecreesPanelData> panel =
        ArticyDataManager::Find<OneTimeDecreesPanelData>(oneTimeDecreesPanel);
    if (!panel)
        return;
    const OneTimeDecreesPanelProperties& properties = panel->oneTimeDecreesPanelProperties;
    for (int i = 0; i < properties.maxNumberOfEnactedDecrees; ++i)
        if (const auto decrees = Lay(oneTimeDecreesPanel); !decrees.empty())
            Sign(*decrees[evening.choose(decrees.size())]);
    GoOn(properties.pagedDecisionPanelOnFinish, properties.conversationOnFinish);
}

// --- decisions

// One number decides for all pages: with one for each, nobody could try all answers.
void EveningPapers::Decide(const std::string& pagedDecisionPanel) {
    const Ref<PagedDecisionPanelData> panel =
        ArticyDataManager::Find<PagedDecisionPanelData>(pagedDecisionPanel);
    if (!panel)
        return;
    seen.insert(pagedDecisionPanel);
    constexpr std::size_t ways = 6;
    const PagedDecisionPanelProperties& properties = panel->pagedDecisionPanelProperties;
    std::vector<PageChoice> choices;
    std::size_t way = evening.choose(ways);
    const std::size_t turn = way < ways / 2 ? 0 : 1; // the same place on all pages, or always the next one
    for (const std::string& name : properties.pages) {
        way += turn;
        if (const auto page = ArticyDataManager::Find<CarouselChoicePageData>(name)) {
            const auto& options = page->carouselChoicePageProperties.options;
            if (options.empty()) {
                evening.complaints.insert({name, 0, "this page has no Option"});
                continue;
            }
            const auto option =
                ArticyDataManager::Find<CarouselChoiceOptionData>(options[way % options.size()]);
            choices.emplace_back(*option, option->carouselChoiceOptionProperties);
        } else if (const auto list = ArticyDataManager::Find<MultipleChoicePageData>(name)) {
            for (const std::string& ticked : Tick(*list, way)) {
                const auto option = ArticyDataManager::Find<MultipleChoiceOptionData>(ticked);
                choices.emplace_back(*option, option->multipleChoiceOptionProperties);
            }
        }
    }
    StoryFlow::TakeChoices(properties, choices);
    GoOn(properties.pagedDecisionPanelOnFinish, properties.conversationOnFinish);
}

// As many as the page allows, or as few as it asks for: a number that is counted down may reach its end.
std::vector<std::string> EveningPapers::Tick(const MultipleChoicePageData& page, std::size_t way) {
    std::vector<std::string> open = page.multipleChoicePageProperties.options;
    std::erase_if(open, [](const std::string& option) {
        return !ArticyLuaHelper::IsTrue(ArticyDataManager::Find<MultipleChoiceOptionData>(option)
                                            ->multipleChoiceOptionProperties.condition);
    });
    const auto least = static_cast<std::size_t>(page.multipleChoicePageProperties.minimumChoiceCount);
    if (open.size() < least) {
        evening.Complain(page.nameInDatabase + " asks for " + std::to_string(least) +
                         " options, and on some evenings fewer are open");
        return open;
    }
    if (!open.empty())
        std::rotate(open.begin(), open.begin() + static_cast<std::ptrdiff_t>(way % open.size()), open.end());
    const int most = page.multipleChoicePageProperties.maximumChoiceCount; // -1: no limit
    open.resize(way % 2 == 0 ? std::clamp(static_cast<std::size_t>(most), least, open.size()) : least);
    return open;
}

void EveningPapers::GoOn(const std::string& pagedDecisionPanel, const std::string& conversation) {
    if (!pagedDecisionPanel.empty())
        return Decide(pagedDecisionPanel);
    if (const auto record = ArticyDataManager::Find<ConversationData>(conversation))
        evening.PlayNext(record);
}
