#include "ui/story/CharacterCustomizationPanel.h"

#include "core/GameManager.h"
#include "flow/GameFlowManager.h"
#include "narrative/ArticyDataManager.h"
#include "narrative/records/flow/StoryPackData.h"
#include "narrative/records/people/CharacterCustomizationPanelData.h"
#include "narrative/records/people/CharacterCustomizationTypeData.h"
#include "platform/scene/Description.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "saves/PersistenceManager.h"
#include "ui/framework/focus/FocusablePanelComponent.h"
#include "ui/framework/looks/StoryPicture.h"
#include "ui/framework/panels/CenterPanelAnimation.h"
#include "ui/framework/panels/InputBlockerPanel.h"
#include "ui/framework/panels/Panels.h"
#include "ui/framework/prompts/PlayerPrompt.h"
#include "ui/framework/texts/StringExtensions.h"
#include "ui/story/PortraitPanel.h"
#include "ui/story/TemplateCustomizationOption.h"
#include "ui/story/choices/FollowUp.h"
#include "ui/story/choices/Stillness.h"
#include "util/Managers.h"
#include "util/SContentCreator.h"

#include <algorithm>
#include <utility>

static const ComponentClass<CharacterCustomizationPanel> registration;
static const PanelClass<CharacterCustomizationPanel> slot;

void CharacterCustomizationPanel::Describe(Description<CharacterCustomizationPanel>& description) {
    using Panel = CharacterCustomizationPanel;
    description.Inherits<PopupPanel>()
        .Fields<&Panel::panelTitle, &Panel::panelSubtitle, &Panel::characterName, &Panel::characterTitle,
                &Panel::characterInfoTitle_1, &Panel::characterInfoSubtitle_1, &Panel::characterInfoTitle_2,
                &Panel::characterInfoSubtitle_2, &Panel::characterInfoMiscImage, &Panel::portraitPanel,
                &Panel::templateCustomizationOption, &Panel::customizationOptionHolder,
                &Panel::inputBlockerPanel>()
        .Operations<&Panel::OnRandomize, &Panel::OnFinish>();
}

void CharacterCustomizationPanel::Setup(
    const Ref<CharacterCustomizationPanelData>& characterCustomizationPanelData) {
    currentCharacterCustomizationPanelData = characterCustomizationPanelData;
    isFinishing = false;
    GameManager::Instance()->SetGameState(GameState::CharacterCustomization);
    FillTexts();

    SContentCreator::RemoveAllInstances(*customizationOptionHolder, instantiatedCustomizationOptions);
    for (const std::string& name :
         characterCustomizationPanelData->characterCustomizationPanelProperties.characterCustomizationTypes) {
        const Ref<CharacterCustomizationTypeData> type =
            ArticyDataManager::Find<CharacterCustomizationTypeData>(name);
        if (!type)
            continue;
        TemplateCustomizationOption& option = SContentCreator::GetInstance(
            *templateCustomizationOption, *customizationOptionHolder, instantiatedCustomizationOptions);
        option.Setup(type);
    }
    Show();
}

void CharacterCustomizationPanel::FillTexts() const {
    const CharacterCustomizationPanelProperties& properties =
        currentCharacterCustomizationPanelData->characterCustomizationPanelProperties;
    const std::pair<const Ref<Text>&, const std::string&> texts[] = {
        {panelTitle, properties.panelTitle},
        {panelSubtitle, properties.panelSubtitle},
        {characterName, properties.characterName},
        {characterTitle, properties.characterTitle},
        {characterInfoTitle_1, properties.characterInfoTitle_1},
        {characterInfoSubtitle_1, properties.characterInfoSubtitle_1},
        {characterInfoTitle_2, properties.characterInfoTitle_2},
        {characterInfoSubtitle_2, properties.characterInfoSubtitle_2}};
    for (const auto& [shown, text] : texts)
        shown->SetText(StringExtensions::ToVariableFormatted(text));
    StoryPicture::Show(characterInfoMiscImage, StoryPicture::PathOf(properties.characterInfoMiscImage));
}

void CharacterCustomizationPanel::DrawPortrait() const {
    portraitPanel->Setup(ArticyDataManager::CurrentStoryPackData(), true);
}

CenterPanelAnimation& CharacterCustomizationPanel::Animation() const {
    return *Ref<CenterPanelAnimation>(Object().Get<CenterPanelAnimation>());
}

void CharacterCustomizationPanel::Move(bool isIn) {
    if (isIn) {
        Animation().Show();
        inputBlockerPanel->Show();
    } else {
        Animation().Hide();
        inputBlockerPanel->Hide();
    }
}

// Until something has changed: the same looks once more would be no surprise.
void CharacterCustomizationPanel::OnRandomize() {
    const bool hasChoice = std::ranges::any_of(instantiatedCustomizationOptions,
                                               [](const auto& option) { return option->HasChoice(); });
    bool hasChanged = false;
    do {
        for (const Ref<TemplateCustomizationOption>& option : instantiatedCustomizationOptions)
            hasChanged |= option->RandomizeCarouselOption();
    } while (hasChoice && !hasChanged);
}

// --- the end

void CharacterCustomizationPanel::OnFinish() {
    PlayerPrompt::Ask("Are you sure about your customization choices?",
                      [panel = Ref<CharacterCustomizationPanel>(this)] {
                          if (panel && !std::exchange(panel->isFinishing, true))
                              panel->Finish();
                      });
}

Sequence CharacterCustomizationPanel::Finish() {
    const Ref<CharacterCustomizationPanelData> record = currentCharacterCustomizationPanelData;
    const CharacterCustomizationPanelProperties& properties = record->characterCustomizationPanelProperties;
    Hide();
    const FollowUp followUp{properties.pagedDecisionPanelOnFinish, properties.conversationOnFinish};
    {
        const Stillness::Hold hold;
        co_await Seconds(Animation().GetHideDuration());
        co_await NextFrame();

        // The game is saved now, before anything runs: whoever quits in what follows isn't photographed
        // again. A conversation remembers by itself whether it was held.
        if (properties.pagedDecisionPanelOnFinish.empty())
            record->SetIsDone(true);
        onCharacterCustomizationFinished.Raise();
        co_await Until(&Stillness::IsChoiceSaved);
    }
    // What the turn has begun with lies beneath. It plays first, and the save waits for it.
    co_await Until([] { return !PersistenceManager::Instance()->IsSaving(); });
    followUp.Start([record] { record->SetIsDone(true); });
    GameManager::Instance()->SetGameState(GameState::FreeLook);
}
