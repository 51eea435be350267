#include "ui/hud/journal/JournalDecisionsPage.h"

#include "flow/GameFlowManager.h"
#include "narrative/ArticyDataManager.h"
#include "narrative/records/reading/JournalEntryData.h"
#include "platform/scene/Description.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/Text.h"
#include "ui/framework/texts/StoryText.h"
#include "ui/hud/journal/JournalTurns.h"
#include "util/Managers.h"

static const ComponentClass<JournalDecisionsPage> registration;

void JournalDecisionsPage::Describe(Description<JournalDecisionsPage>& description) {
    description.Fields<&JournalDecisionsPage::turns, &JournalDecisionsPage::templateJournalEntry>();
}

void JournalDecisionsPage::Setup() {
    turns->Clear();
    const std::vector<Ref<JournalEntryData>>& entries = ArticyDataManager::JournalEntriesData();
    for (int turnNo = Managers::Instance()->GameFlowManager()->CurrentTurnNo(); turnNo >= 1; --turnNo)
        for (const Ref<JournalEntryData>& entry : entries) {
            const JournalEntryProperties& properties = entry->journalEntryProperties;
            if (properties.turnNo != turnNo || !entry->IsEnabled())
                continue;
            turns->AddRow(*templateJournalEntry, turnNo)
                .Get<Text>()
                ->SetText(StoryText::WithLinks(properties.description));
        }
}
