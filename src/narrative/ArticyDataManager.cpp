#include "narrative/ArticyDataManager.h"

#include "core/util/EventsHelper.h"
#include "core/util/Log.h"
#include "narrative/StoryHost.h"
#include "narrative/records/AdvisorsPageData.h"
#include "narrative/records/AnalyticsEventData.h"
#include "narrative/records/AppBundleData.h"
#include "narrative/records/ArchetypeData.h"
#include "narrative/records/BillData.h"
#include "narrative/records/CarouselChoiceOptionData.h"
#include "narrative/records/CarouselChoicePageData.h"
#include "narrative/records/CharacterCustomizationOptionData.h"
#include "narrative/records/CharacterCustomizationPanelData.h"
#include "narrative/records/CharacterCustomizationTypeData.h"
#include "narrative/records/CharacterData.h"
#include "narrative/records/CharacterDetailsPanelData.h"
#include "narrative/records/CharacterDetailsSectionData.h"
#include "narrative/records/CityTokenData.h"
#include "narrative/records/CodexCategoryData.h"
#include "narrative/records/CodexEntryData.h"
#include "narrative/records/CodexTopicData.h"
#include "narrative/records/CollectionItemData.h"
#include "narrative/records/CompassCharacterData.h"
#include "narrative/records/CompassCharacterGroupData.h"
#include "narrative/records/CompassConfigurationData.h"
#include "narrative/records/CompassData.h"
#include "narrative/records/CompassTitleData.h"
#include "narrative/records/CompositionData.h"
#include "narrative/records/CompositionPageData.h"
#include "narrative/records/ConditionalAchievementData.h"
#include "narrative/records/ConditionalInstructionData.h"
#include "narrative/records/ConditionalTokenStatusEffectGroupData.h"
#include "narrative/records/ConnectionData.h"
#include "narrative/records/ConnectionPositionData.h"
#include "narrative/records/ConnectionsPanelData.h"
#include "narrative/records/ConversationData.h"
#include "narrative/records/CountryDetailsDemographicData.h"
#include "narrative/records/CountryDetailsPanelData.h"
#include "narrative/records/CountryTokenData.h"
#include "narrative/records/DLCCollectionItemData.h"
#include "narrative/records/DataHandler.h"
#include "narrative/records/DecisionData.h"
#include "narrative/records/DecreeApprovalCharacterData.h"
#include "narrative/records/DecreeApprovalData.h"
#include "narrative/records/DecreeData.h"
#include "narrative/records/EventTokenData.h"
#include "narrative/records/FactionData.h"
#include "narrative/records/FactionsPageData.h"
#include "narrative/records/FindRecord.h"
#include "narrative/records/GraphPanelData.h"
#include "narrative/records/HUDPanelData.h"
#include "narrative/records/HUDPeriodicStatModifierData.h"
#include "narrative/records/HUDStatData.h"
#include "narrative/records/HUDTextStatData.h"
#include "narrative/records/JournalEntryData.h"
#include "narrative/records/MapLayerData.h"
#include "narrative/records/MapSegmentData.h"
#include "narrative/records/MultipleChoiceOptionData.h"
#include "narrative/records/MultipleChoicePageData.h"
#include "narrative/records/NewsCategoryData.h"
#include "narrative/records/NewsData.h"
#include "narrative/records/OneTimeDecreesPanelData.h"
#include "narrative/records/OperationData.h"
#include "narrative/records/PagedDecisionPanelData.h"
#include "narrative/records/PolicyData.h"
#include "narrative/records/ReminderPanelData.h"
#include "narrative/records/ReminderPanelSegmentData.h"
#include "narrative/records/ReportData.h"
#include "narrative/records/ReusableDecreesPanelData.h"
#include "narrative/records/SituationData.h"
#include "narrative/records/StepData.h"
#include "narrative/records/StoryPackData.h"
#include "narrative/records/SummaryData.h"
#include "narrative/records/SummarySegmentData.h"
#include "narrative/records/TimelineData.h"
#include "narrative/records/TimelineElementData.h"
#include "narrative/records/TokenStatusEffectData.h"
#include "narrative/records/TooltipData.h"
#include "narrative/records/TurnData.h"
#include "narrative/records/TutorialPageData.h"
#include "narrative/records/TutorialPanelData.h"
#include "narrative/records/WarFragmentData.h"
#include "narrative/records/WarProductionPanelData.h"
#include "narrative/scripting/ArticyLuaHelper.h"
#include "platform/dialogue/DialogueState.h"
#include "platform/scene/Console.h"

#include <algorithm>
#include <string_view>
#include <unordered_map>
#include <utility>

Event<Ref<StoryPackData>> ArticyDataManager::onCurrentStoryPackChanged;

static Ref<StoryPackData> currentStoryPack;

// Grows with every load and every change of the current story pack: what was filtered before counts no more.
static int filterAge = 0;

template <typename Record>
struct RecordList {
    std::vector<Ref<Record>> records;
    std::vector<Ref<Record>> available; // of the current story pack
    int availableAge = -1;
    std::unordered_map<std::string_view, Ref<Record>> byName; // of those available
    int byNameAge = -1;
};

template <typename Record>
static RecordList<Record> lists;

template <typename Record>
static const std::vector<Ref<Record>>& All() {
    return lists<Record>.records;
}

template <typename Record>
static const std::vector<Ref<Record>>& Available() {
    RecordList<Record>& list = lists<Record>;
    if (!currentStoryPack)
        return list.records;
    if (list.availableAge != filterAge) {
        list.available.clear();
        for (const Ref<Record>& record : list.records)
            if (ArticyDataManager::IsDataAvailable(record->appBundleProperties))
                list.available.push_back(record);
        list.availableAge = filterAge;
    }
    return list.available;
}

template <typename Record>
Ref<Record> ArticyDataManager::FindToken(const std::string& nameInDatabase) {
    RecordList<Record>& list = lists<Record>;
    if (list.byNameAge != filterAge) {
        list.byName.clear();
        for (const Ref<Record>& record : Available<Record>())
            list.byName.emplace(record->nameInDatabase, record);
        list.byNameAge = filterAge;
    }
    const auto found = list.byName.find(nameInDatabase);
    return found == list.byName.end() ? nullptr : found->second;
}
template Ref<::CityTokenData> ArticyDataManager::FindToken(const std::string&);
template Ref<::CountryTokenData> ArticyDataManager::FindToken(const std::string&);
template Ref<::EventTokenData> ArticyDataManager::FindToken(const std::string&);

// Records of equal rank keep the order in which they were read.
template <typename Record>
static std::vector<Ref<Record>> HighestFirst(std::vector<Ref<Record>> records, int (Record::*rank)() const) {
    std::stable_sort(records.begin(), records.end(), [rank](const auto& one, const auto& other) {
        return ((*one).*rank)() > ((*other).*rank)();
    });
    return records;
}

// --- Reading

// One step for each kind, in the order in which they are read.
struct ReadingStep {
    const RecordKind* kind;
    void (*read)(const DataHandler::MarkedActors& actors);
};

template <typename... Records>
static std::vector<ReadingStep> StepsFor() {
    return {{&Records::kind, [](const DataHandler::MarkedActors& actors) {
                 lists<Records>.records = DataHandler::GetData<Records>(actors.Of(Records::kind));
             }}...};
}

static const std::vector<ReadingStep>& ReadingSteps() {
    static const std::vector<ReadingStep> steps = StepsFor<
        ::AppBundleData, ::StoryPackData, ::DLCCollectionItemData, ::TurnData, ::StepData, ::BillData,
        ::DecisionData, ::ConversationData, ::WarFragmentData, ::CodexEntryData, ::CodexCategoryData,
        ::CodexTopicData, ::JournalEntryData, ::NewsData, ::ReportData, ::PolicyData, ::SituationData,
        ::ConnectionPositionData, ::FactionData, ::CompositionData, ::FactionsPageData, ::AdvisorsPageData,
        ::CompositionPageData, ::ConnectionData, ::ConnectionsPanelData, ::CityTokenData, ::CountryTokenData,
        ::EventTokenData, ::TokenStatusEffectData, ::ConditionalTokenStatusEffectGroupData, ::CharacterData,
        ::ArchetypeData, ::CharacterCustomizationPanelData, ::CharacterCustomizationTypeData,
        ::CharacterCustomizationOptionData, ::PagedDecisionPanelData, ::MultipleChoiceOptionData,
        ::MultipleChoicePageData, ::CarouselChoiceOptionData, ::CarouselChoicePageData, ::DecreeData,
        ::OneTimeDecreesPanelData, ::ReusableDecreesPanelData, ::DecreeApprovalData,
        ::DecreeApprovalCharacterData, ::ReminderPanelData, ::ReminderPanelSegmentData, ::TimelineData,
        ::TimelineElementData, ::TooltipData, ::NewsCategoryData, ::MapSegmentData, ::MapLayerData,
        ::CollectionItemData, ::ConditionalAchievementData, ::CharacterDetailsPanelData,
        ::CharacterDetailsSectionData, ::CountryDetailsPanelData, ::CountryDetailsDemographicData,
        ::HUDPanelData, ::HUDStatData, ::HUDTextStatData, ::HUDPeriodicStatModifierData, ::SummaryData,
        ::SummarySegmentData, ::CompassData, ::CompassConfigurationData, ::CompassTitleData,
        ::CompassCharacterGroupData, ::CompassCharacterData, ::AnalyticsEventData,
        ::ConditionalInstructionData, ::WarProductionPanelData, ::TutorialPanelData, ::TutorialPageData,
        ::OperationData, ::GraphPanelData>();
    return steps;
}

const std::vector<const RecordKind*>& ArticyDataManager::RecordKinds() {
    static const std::vector<const RecordKind*> kinds = [] {
        std::vector<const RecordKind*> kinds;
        for (const ReadingStep& step : ReadingSteps())
            kinds.push_back(step.kind);
        return kinds;
    }();
    return kinds;
}

// The main menu belongs to no story pack and takes the first one's colours.
static Ref<StoryPackData> StoryPackOfScene(const std::string& sceneName) {
    const bool isInMainMenu = StoryHost::Instance().isInMainMenu();
    for (const Ref<StoryPackData>& storyPack : All<StoryPackData>())
        if (isInMainMenu ? storyPack->IsKastmoor()
                         : storyPack->storyPackConfigurationProperties.engineSceneName == sceneName)
            return storyPack;
    return nullptr;
}

void ArticyDataManager::Initialize(const std::string& sceneName) {
    ++filterAge;
    const DataHandler::MarkedActors actors;
    for (const ReadingStep& step : ReadingSteps())
        step.read(actors);
    SetCurrentStoryPackData(StoryPackOfScene(sceneName));
    Console::Information("Articy Data Manager initialized");
}

// --- The current story pack

Ref<::StoryPackData> ArticyDataManager::CurrentStoryPackData() {
    return currentStoryPack;
}

void ArticyDataManager::SetCurrentStoryPackData(Ref<::StoryPackData> storyPack) {
    if (!storyPack)
        return Log::Error("Trying to set Current Story Pack as null");
    if (storyPack == currentStoryPack)
        return;
    Console::Information("Current Story Pack changed to: " + storyPack->nameInDatabase);
    currentStoryPack = storyPack;
    ++filterAge;
    EventsHelper::InvokeWithExceptionHandling(onCurrentStoryPackChanged, storyPack);
}

bool ArticyDataManager::IsDataAvailable(const AppBundleProperties& properties) {
    const Ref<::AppBundleData> bundle = FindRecord(All<::AppBundleData>(), properties.appBundle);
    if (properties.appBundle.empty() || !bundle || !bundle->appBundleConfigurationProperties.isIncluded)
        return false;
    const std::vector<std::string>& storyPacks = properties.storyPacks;
    return !currentStoryPack || std::find(storyPacks.begin(), storyPacks.end(),
                                          currentStoryPack->nameInDatabase) != storyPacks.end();
}

std::vector<std::string> ArticyDataManager::GetIncludedVariableSetNames() {
    std::vector<std::string> names;
    for (const Ref<::AppBundleData>& bundle : All<::AppBundleData>()) {
        const AppBundleConfigurationProperties& properties = bundle->appBundleConfigurationProperties;
        if (properties.isIncluded)
            names.insert(names.end(), properties.includedVariableSets.begin(),
                         properties.includedVariableSets.end());
    }
    return names;
}

// --- Rules

static bool IsDue(const ConditionalInstructionProperties& rule, GameFlowAction action, int turnNo,
                  int stepNo) {
    const bool isDated = rule.checkOnTurnNo > 0 && rule.checkOnStepNo > 0 && rule.checkOnTurnNo == turnNo &&
                         rule.checkOnStepNo == stepNo;
    switch (action) {
    case GameFlowAction::StoryFragmentEnd:
        return rule.checkPerStoryFragment;
    case GameFlowAction::StepEnd:
        return rule.checkPerStep || isDated;
    case GameFlowAction::TurnEnd:
        return rule.checkPerTurn || isDated;
    }
    return false;
}

void ArticyDataManager::EvaluateConditionalInstructions(GameFlowAction action, int turnNo, int stepNo) {
    // Which rules are due is settled before the first one runs: it may date or reorder the others.
    std::vector<Ref<::ConditionalInstructionData>> rules = ConditionalInstructionData();
    std::erase_if(rules, [=](const auto& rule) {
        return !IsDue(rule->conditionalInstructionProperties, action, turnNo, stepNo);
    });
    for (const auto& rule : rules)
        EvaluateConditionalInstruction(rule);
}

void ArticyDataManager::EvaluateConditionalInstruction(const Ref<::ConditionalInstructionData>& rule) {
    if (!rule)
        return;
    const ConditionalInstructionProperties& properties = rule->conditionalInstructionProperties;
    if (properties.isOneTime && properties.isDone)
        return;
    // Before its instructions run: they may bring the story back here.
    if (properties.isOneTime)
        rule->SetIsDone(true);
    for (const auto& [condition, instruction] : properties.conditionalInstructions)
        if (ArticyLuaHelper::IsTrue(condition))
            ArticyLuaHelper::Run(instruction);
}

void ArticyDataManager::ResetSharedData() {
    for (const std::string& name : DialogueState::GetVariableNames())
        if (name.starts_with("SharedSupport"))
            DialogueState::ResetVariable(name);
    for (const Ref<::NewsData>& news : NewsData())
        if (news->appBundleProperties.storyPacks.size() > 1)
            news->SetTurnNo(-1);
}

// clang-format off

// --- Records of the current story pack

std::vector<Ref<::AnalyticsEventData>> ArticyDataManager::AnalyticsEventData() { return Available<::AnalyticsEventData>(); }
std::vector<Ref<::BillData>> ArticyDataManager::BillsData() { return Available<::BillData>(); }
std::vector<Ref<::DecisionData>> ArticyDataManager::DecisionsData() { return Available<::DecisionData>(); }
std::vector<Ref<::ConversationData>> ArticyDataManager::ConversationsData() { return Available<::ConversationData>(); }
std::vector<Ref<::WarFragmentData>> ArticyDataManager::WarFragmentsData() { return Available<::WarFragmentData>(); }
std::vector<Ref<::CharacterData>> ArticyDataManager::CharactersData() { return Available<::CharacterData>(); }
std::vector<Ref<::ArchetypeData>> ArticyDataManager::ArchetypesData() { return Available<::ArchetypeData>(); }
std::vector<Ref<::CodexEntryData>> ArticyDataManager::CodexEntriesData() { return Available<::CodexEntryData>(); }
std::vector<Ref<::JournalEntryData>> ArticyDataManager::JournalEntriesData() { return HighestFirst(Available<::JournalEntryData>(), &::JournalEntryData::Index); }
std::vector<Ref<::NewsData>> ArticyDataManager::NewsData() { return HighestFirst(Available<::NewsData>(), &::NewsData::Index); }
std::vector<Ref<::ReportData>> ArticyDataManager::ReportsData() { return Available<::ReportData>(); }
std::vector<Ref<::PolicyData>> ArticyDataManager::PoliciesData() { return Available<::PolicyData>(); }
std::vector<Ref<::SituationData>> ArticyDataManager::SituationsData() { return Available<::SituationData>(); }
std::vector<Ref<::NewsCategoryData>> ArticyDataManager::NewsCategoryData() { return Available<::NewsCategoryData>(); }
std::vector<Ref<::ConnectionsPanelData>> ArticyDataManager::ConnectionsPanelData() { return Available<::ConnectionsPanelData>(); }
std::vector<Ref<::PagedDecisionPanelData>> ArticyDataManager::PagedDecisionPanelsData() { return Available<::PagedDecisionPanelData>(); }
std::vector<Ref<::OneTimeDecreesPanelData>> ArticyDataManager::OneTimeDecreesPanelData() { return Available<::OneTimeDecreesPanelData>(); }
std::vector<Ref<::ReusableDecreesPanelData>> ArticyDataManager::ReusableDecreesPanelData() { return Available<::ReusableDecreesPanelData>(); }
std::vector<Ref<::DecreeData>> ArticyDataManager::DecreesData() { return Available<::DecreeData>(); }
std::vector<Ref<::ReminderPanelData>> ArticyDataManager::ReminderPanelData() { return Available<::ReminderPanelData>(); }
std::vector<Ref<::ReminderPanelSegmentData>> ArticyDataManager::ReminderPanelSegmentData() { return Available<::ReminderPanelSegmentData>(); }
std::vector<Ref<::CityTokenData>> ArticyDataManager::CityTokensData() { return Available<::CityTokenData>(); }
std::vector<Ref<::CountryTokenData>> ArticyDataManager::CountryTokensData() { return Available<::CountryTokenData>(); }
std::vector<Ref<::EventTokenData>> ArticyDataManager::EventTokensData() { return Available<::EventTokenData>(); }
std::vector<Ref<::TimelineData>> ArticyDataManager::TimelineData() { return Available<::TimelineData>(); }
std::vector<Ref<::TooltipData>> ArticyDataManager::TooltipData() { return Available<::TooltipData>(); }
std::vector<Ref<::MapSegmentData>> ArticyDataManager::MapSegmentData() { return Available<::MapSegmentData>(); }
std::vector<Ref<::MapLayerData>> ArticyDataManager::MapLayerData() { return Available<::MapLayerData>(); }
std::vector<Ref<::CharacterDetailsPanelData>> ArticyDataManager::CharacterDetailsPanelData() { return Available<::CharacterDetailsPanelData>(); }
std::vector<Ref<::CharacterDetailsSectionData>> ArticyDataManager::CharacterDetailsSectionData() { return Available<::CharacterDetailsSectionData>(); }
std::vector<Ref<::CountryDetailsPanelData>> ArticyDataManager::CountryDetailsPanelData() { return Available<::CountryDetailsPanelData>(); }
std::vector<Ref<::CountryDetailsDemographicData>> ArticyDataManager::CountryDetailsDemographicData() { return Available<::CountryDetailsDemographicData>(); }
std::vector<Ref<::HUDPanelData>> ArticyDataManager::HUDPanelData() { return Available<::HUDPanelData>(); }
std::vector<Ref<::HUDStatData>> ArticyDataManager::HUDStatData() { return Available<::HUDStatData>(); }
std::vector<Ref<::HUDTextStatData>> ArticyDataManager::HUDTextStatData() { return Available<::HUDTextStatData>(); }
std::vector<Ref<::SummaryData>> ArticyDataManager::SummaryData() { return Available<::SummaryData>(); }
std::vector<Ref<::SummarySegmentData>> ArticyDataManager::SummarySegmentData() { return Available<::SummarySegmentData>(); }
std::vector<Ref<::CompassData>> ArticyDataManager::CompassData() { return Available<::CompassData>(); }
std::vector<Ref<::CompassConfigurationData>> ArticyDataManager::CompassConfigurationData() { return Available<::CompassConfigurationData>(); }
std::vector<Ref<::CompassTitleData>> ArticyDataManager::CompassTitleData() { return Available<::CompassTitleData>(); }
std::vector<Ref<::CompassCharacterGroupData>> ArticyDataManager::CompassCharacterGroupData() { return Available<::CompassCharacterGroupData>(); }
std::vector<Ref<::CompassCharacterData>> ArticyDataManager::CompassCharacterData() { return Available<::CompassCharacterData>(); }
std::vector<Ref<::ConditionalInstructionData>> ArticyDataManager::ConditionalInstructionData() { return HighestFirst(Available<::ConditionalInstructionData>(), &::ConditionalInstructionData::Priority); }
std::vector<Ref<::WarProductionPanelData>> ArticyDataManager::WarProductionPanelData() { return Available<::WarProductionPanelData>(); }
std::vector<Ref<::TutorialPanelData>> ArticyDataManager::TutorialPanelData() { return Available<::TutorialPanelData>(); }
std::vector<Ref<::OperationData>> ArticyDataManager::OperationData() { return Available<::OperationData>(); }
std::vector<Ref<::GraphPanelData>> ArticyDataManager::GraphPanelData() { return Available<::GraphPanelData>(); }

// --- Records of all story packs

std::vector<Ref<::BillData>> ArticyDataManager::AllBillsData() { return All<::BillData>(); }
std::vector<Ref<::DecisionData>> ArticyDataManager::AllDecisionsData() { return All<::DecisionData>(); }
std::vector<Ref<::ConversationData>> ArticyDataManager::AllConversationsData() { return All<::ConversationData>(); }
std::vector<Ref<::WarFragmentData>> ArticyDataManager::AllWarFragmentsData() { return All<::WarFragmentData>(); }
std::vector<Ref<::CodexCategoryData>> ArticyDataManager::CodexCategoryData() { return All<::CodexCategoryData>(); }
std::vector<Ref<::CodexTopicData>> ArticyDataManager::CodexTopicData() { return All<::CodexTopicData>(); }
std::vector<Ref<::CharacterCustomizationPanelData>> ArticyDataManager::CharacterCustomizationPanelsData() { return All<::CharacterCustomizationPanelData>(); }
std::vector<Ref<::CharacterCustomizationTypeData>> ArticyDataManager::CharacterCustomizationTypeData() { return All<::CharacterCustomizationTypeData>(); }
std::vector<Ref<::CharacterCustomizationOptionData>> ArticyDataManager::CharacterCustomizationOptionData() { return All<::CharacterCustomizationOptionData>(); }
std::vector<Ref<::ConnectionPositionData>> ArticyDataManager::ConnectionPositionData() { return All<::ConnectionPositionData>(); }
std::vector<Ref<::FactionData>> ArticyDataManager::FactionData() { return All<::FactionData>(); }
std::vector<Ref<::CompositionData>> ArticyDataManager::CompositionData() { return All<::CompositionData>(); }
std::vector<Ref<::AdvisorsPageData>> ArticyDataManager::AdvisorsPageData() { return All<::AdvisorsPageData>(); }
std::vector<Ref<::FactionsPageData>> ArticyDataManager::FactionsPageData() { return All<::FactionsPageData>(); }
std::vector<Ref<::CompositionPageData>> ArticyDataManager::CompositionPageData() { return All<::CompositionPageData>(); }
std::vector<Ref<::ConnectionData>> ArticyDataManager::ConnectionData() { return All<::ConnectionData>(); }
std::vector<Ref<::MultipleChoicePageData>> ArticyDataManager::MultipleChoicePageData() { return All<::MultipleChoicePageData>(); }
std::vector<Ref<::CarouselChoicePageData>> ArticyDataManager::CarouselChoicePageData() { return All<::CarouselChoicePageData>(); }
std::vector<Ref<::MultipleChoiceOptionData>> ArticyDataManager::MultipleChoiceOptionData() { return All<::MultipleChoiceOptionData>(); }
std::vector<Ref<::CarouselChoiceOptionData>> ArticyDataManager::CarouselChoiceOptionData() { return All<::CarouselChoiceOptionData>(); }
std::vector<Ref<::DecreeApprovalData>> ArticyDataManager::DecreeApprovalData() { return All<::DecreeApprovalData>(); }
std::vector<Ref<::DecreeApprovalCharacterData>> ArticyDataManager::DecreeApprovalCharacterData() { return All<::DecreeApprovalCharacterData>(); }
std::vector<Ref<::TokenStatusEffectData>> ArticyDataManager::TokenStatusEffectsData() { return All<::TokenStatusEffectData>(); }
std::vector<Ref<::ConditionalTokenStatusEffectGroupData>> ArticyDataManager::ConditionalTokenStatusEffectGroupData() { return All<::ConditionalTokenStatusEffectGroupData>(); }
std::vector<Ref<::TurnData>> ArticyDataManager::TurnsData() { return All<::TurnData>(); }
std::vector<Ref<::StepData>> ArticyDataManager::StepData() { return All<::StepData>(); }
std::vector<Ref<::TimelineElementData>> ArticyDataManager::TimelineElementData() { return All<::TimelineElementData>(); }
std::vector<Ref<::CollectionItemData>> ArticyDataManager::CollectionItemData() { return All<::CollectionItemData>(); }
std::vector<Ref<::ConditionalAchievementData>> ArticyDataManager::ConditionalAchievementData() { return All<::ConditionalAchievementData>(); }
std::vector<Ref<::HUDPeriodicStatModifierData>> ArticyDataManager::HUDPeriodicStatModifierData() { return All<::HUDPeriodicStatModifierData>(); }
std::vector<Ref<::TutorialPageData>> ArticyDataManager::TutorialPageData() { return All<::TutorialPageData>(); }
std::vector<Ref<::AppBundleData>> ArticyDataManager::AppBundleData() { return All<::AppBundleData>(); }
std::vector<Ref<::StoryPackData>> ArticyDataManager::StoryPackData() { return All<::StoryPackData>(); }
std::vector<Ref<::DLCCollectionItemData>> ArticyDataManager::DlcCollectionItemData() { return All<::DLCCollectionItemData>(); }
