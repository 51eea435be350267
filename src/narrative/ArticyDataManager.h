#pragma once

#include "narrative/GameFlowAction.h"
#include "platform/scene/Event.h"
#include "platform/scene/Ref.h"

#include <string>
#include <vector>

struct AppBundleProperties;
struct RecordKind;
class AdvisorsPageData;
class AnalyticsEventData;
class AppBundleData;
class ArchetypeData;
class BillData;
class CarouselChoiceOptionData;
class CarouselChoicePageData;
class CharacterData;
class CharacterCustomizationOptionData;
class CharacterCustomizationPanelData;
class CharacterCustomizationTypeData;
class CharacterDetailsPanelData;
class CharacterDetailsSectionData;
class CityTokenData;
class CodexCategoryData;
class CodexEntryData;
class CodexTopicData;
class CollectionItemData;
class CompassData;
class CompassCharacterData;
class CompassCharacterGroupData;
class CompassConfigurationData;
class CompassTitleData;
class CompositionData;
class CompositionPageData;
class ConditionalAchievementData;
class ConditionalInstructionData;
class ConditionalTokenStatusEffectGroupData;
class ConnectionData;
class ConnectionPositionData;
class ConnectionsPanelData;
class ConversationData;
class CountryDetailsDemographicData;
class CountryDetailsPanelData;
class CountryTokenData;
class DLCCollectionItemData;
class DecisionData;
class DecreeData;
class DecreeApprovalData;
class DecreeApprovalCharacterData;
class EventTokenData;
class FactionData;
class FactionsPageData;
class GraphPanelData;
class HUDPanelData;
class HUDPeriodicStatModifierData;
class HUDStatData;
class HUDTextStatData;
class JournalEntryData;
class MapLayerData;
class MapSegmentData;
class MultipleChoiceOptionData;
class MultipleChoicePageData;
class NewsData;
class NewsCategoryData;
class OneTimeDecreesPanelData;
class OperationData;
class PagedDecisionPanelData;
class PolicyData;
class ReminderPanelData;
class ReminderPanelSegmentData;
class ReportData;
class ReusableDecreesPanelData;
class SituationData;
class StepData;
class StoryPackData;
class SummaryData;
class SummarySegmentData;
class TimelineData;
class TimelineElementData;
class TokenStatusEffectData;
class TooltipData;
class TurnData;
class TutorialPageData;
class TutorialPanelData;
class WarFragmentData;
class WarProductionPanelData;

// All records of the story, and the story pack that is played now.
//
// The records are read anew at every scene load: one that was kept from before says what was, not what is.
// The lists that are handed out are the caller's own, the records in them are shared. A getter with the name
// of its type hides that type in here, which is then written with :: in front.
class ArticyDataManager {
public:
    // Reads all records and takes the scene's story pack for the current one. Call it once the database and
    // the save stand in the dialogue runtime. Fails with std::runtime_error at a record that can't be read:
    // its kind and those after it then keep their earlier records.
    static void Initialize(const std::string& sceneName);

    static Ref<::StoryPackData> CurrentStoryPackData();
    static void SetCurrentStoryPackData(Ref<::StoryPackData> storyPack);
    static Event<Ref<::StoryPackData>> onCurrentStoryPackChanged;

    // Whether a record belongs to a bundle of this build and to the current story pack.
    static bool IsDataAvailable(const AppBundleProperties& properties);
    // The sets whose variables go into saves.
    static std::vector<std::string> GetIncludedVariableSetNames();

    // Runs the rules that are due at this moment, the highest priority first.
    static void EvaluateConditionalInstructions(GameFlowAction action, int turnNo, int stepNo);
    static void EvaluateConditionalInstruction(const Ref<::ConditionalInstructionData>& rule);

    // At the end of a story: what the story packs share starts afresh.
    static void ResetSharedData();

    // Every kind of record, in the order in which they are read.
    static const std::vector<const RecordKind*>& RecordKinds();

    // --- Records of the current story pack; of all of them while none is current.

    // The first token of that name, or none. A map asks for thousands of them.
    template <typename Record>
    static Ref<Record> FindToken(const std::string& nameInDatabase);

    static std::vector<Ref<::AnalyticsEventData>> AnalyticsEventData();
    static std::vector<Ref<::BillData>> BillsData();
    static std::vector<Ref<::DecisionData>> DecisionsData();
    static std::vector<Ref<::ConversationData>> ConversationsData();
    static std::vector<Ref<::WarFragmentData>> WarFragmentsData();
    static std::vector<Ref<::CharacterData>> CharactersData();
    static std::vector<Ref<::ArchetypeData>> ArchetypesData();
    static std::vector<Ref<::CodexEntryData>> CodexEntriesData();
    static std::vector<Ref<::JournalEntryData>> JournalEntriesData();
    static std::vector<Ref<::NewsData>> NewsData();
    static std::vector<Ref<::ReportData>> ReportsData();
    static std::vector<Ref<::PolicyData>> PoliciesData();
    static std::vector<Ref<::SituationData>> SituationsData();
    static std::vector<Ref<::NewsCategoryData>> NewsCategoryData();
    static std::vector<Ref<::ConnectionsPanelData>> ConnectionsPanelData();
    static std::vector<Ref<::PagedDecisionPanelData>> PagedDecisionPanelsData();
    static std::vector<Ref<::OneTimeDecreesPanelData>> OneTimeDecreesPanelData();
    static std::vector<Ref<::ReusableDecreesPanelData>> ReusableDecreesPanelData();
    static std::vector<Ref<::DecreeData>> DecreesData();
    static std::vector<Ref<::ReminderPanelData>> ReminderPanelData();
    static std::vector<Ref<::ReminderPanelSegmentData>> ReminderPanelSegmentData();
    static std::vector<Ref<::CityTokenData>> CityTokensData();
    static std::vector<Ref<::CountryTokenData>> CountryTokensData();
    static std::vector<Ref<::EventTokenData>> EventTokensData();
    static std::vector<Ref<::TimelineData>> TimelineData();
    static std::vector<Ref<::TooltipData>> TooltipData();
    static std::vector<Ref<::MapSegmentData>> MapSegmentData();
    static std::vector<Ref<::MapLayerData>> MapLayerData();
    static std::vector<Ref<::CharacterDetailsPanelData>> CharacterDetailsPanelData();
    static std::vector<Ref<::CharacterDetailsSectionData>> CharacterDetailsSectionData();
    static std::vector<Ref<::CountryDetailsPanelData>> CountryDetailsPanelData();
    static std::vector<Ref<::CountryDetailsDemographicData>> CountryDetailsDemographicData();
    static std::vector<Ref<::HUDPanelData>> HUDPanelData();
    static std::vector<Ref<::HUDStatData>> HUDStatData();
    static std::vector<Ref<::HUDTextStatData>> HUDTextStatData();
    static std::vector<Ref<::SummaryData>> SummaryData();
    static std::vector<Ref<::SummarySegmentData>> SummarySegmentData();
    static std::vector<Ref<::CompassData>> CompassData();
    static std::vector<Ref<::CompassConfigurationData>> CompassConfigurationData();
    static std::vector<Ref<::CompassTitleData>> CompassTitleData();
    static std::vector<Ref<::CompassCharacterGroupData>> CompassCharacterGroupData();
    static std::vector<Ref<::CompassCharacterData>> CompassCharacterData();
    static std::vector<Ref<::ConditionalInstructionData>> ConditionalInstructionData();
    static std::vector<Ref<::WarProductionPanelData>> WarProductionPanelData();
    static std::vector<Ref<::TutorialPanelData>> TutorialPanelData();
    static std::vector<Ref<::OperationData>> OperationData();
    static std::vector<Ref<::GraphPanelData>> GraphPanelData();

    // --- Records of all story packs.

    static std::vector<Ref<::BillData>> AllBillsData();
    static std::vector<Ref<::DecisionData>> AllDecisionsData();
    static std::vector<Ref<::ConversationData>> AllConversationsData();
    static std::vector<Ref<::WarFragmentData>> AllWarFragmentsData();
    static std::vector<Ref<::CodexCategoryData>> CodexCategoryData();
    static std::vector<Ref<::CodexTopicData>> CodexTopicData();
    static std::vector<Ref<::CharacterCustomizationPanelData>> CharacterCustomizationPanelsData();
    static std::vector<Ref<::CharacterCustomizationTypeData>> CharacterCustomizationTypeData();
    static std::vector<Ref<::CharacterCustomizationOptionData>> CharacterCustomizationOptionData();
    static std::vector<Ref<::ConnectionPositionData>> ConnectionPositionData();
    static std::vector<Ref<::FactionData>> FactionData();
    static std::vector<Ref<::CompositionData>> CompositionData();
    static std::vector<Ref<::AdvisorsPageData>> AdvisorsPageData();
    static std::vector<Ref<::FactionsPageData>> FactionsPageData();
    static std::vector<Ref<::CompositionPageData>> CompositionPageData();
    static std::vector<Ref<::ConnectionData>> ConnectionData();
    static std::vector<Ref<::MultipleChoicePageData>> MultipleChoicePageData();
    static std::vector<Ref<::CarouselChoicePageData>> CarouselChoicePageData();
    static std::vector<Ref<::MultipleChoiceOptionData>> MultipleChoiceOptionData();
    static std::vector<Ref<::CarouselChoiceOptionData>> CarouselChoiceOptionData();
    static std::vector<Ref<::DecreeApprovalData>> DecreeApprovalData();
    static std::vector<Ref<::DecreeApprovalCharacterData>> DecreeApprovalCharacterData();
    static std::vector<Ref<::TokenStatusEffectData>> TokenStatusEffectsData();
    static std::vector<Ref<::ConditionalTokenStatusEffectGroupData>> ConditionalTokenStatusEffectGroupData();
    static std::vector<Ref<::TurnData>> TurnsData();
    static std::vector<Ref<::StepData>> StepData();
    static std::vector<Ref<::TimelineElementData>> TimelineElementData();
    static std::vector<Ref<::CollectionItemData>> CollectionItemData();
    static std::vector<Ref<::ConditionalAchievementData>> ConditionalAchievementData();
    static std::vector<Ref<::HUDPeriodicStatModifierData>> HUDPeriodicStatModifierData();
    static std::vector<Ref<::TutorialPageData>> TutorialPageData();
    static std::vector<Ref<::AppBundleData>> AppBundleData();
    static std::vector<Ref<::StoryPackData>> StoryPackData();
    static std::vector<Ref<::DLCCollectionItemData>> DlcCollectionItemData();
};
