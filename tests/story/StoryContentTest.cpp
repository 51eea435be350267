#include "story/KastmoorStory.h"

#include "narrative/ArticyDataManager.h"
#include "narrative/records/AppBundleData.h"
#include "narrative/records/NarrativeRecord.h"
#include "platform/assets/AssetFiles.h"
#include "platform/dialogue/DialogueDatabase.h"
#include "platform/dialogue/DialogueState.h"
#include "platform/scene/Texts.h"
#include "support/ConsoleRecord.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <map>
#include <set>

namespace {

// The words in quotes behind a call: AddConversant("Odrin").
struct Call {
    std::string function;
    std::string argument;
};

std::vector<Call> CallsIn(std::string_view script) {
    std::vector<Call> calls;
    for (std::size_t open = script.find('('); open != std::string_view::npos;
         open = script.find('(', open + 1)) {
        std::size_t start = open;
        while (start > 0 && std::isalnum(static_cast<unsigned char>(script[start - 1])))
            --start;
        const std::string_view rest = script.substr(open + 1);
        const std::string_view argument =
            rest.starts_with('"') ? rest.substr(1, rest.find('"', 1) - 1) : std::string_view();
        if (start < open)
            calls.push_back({std::string(script.substr(start, open - start)), std::string(argument)});
    }
    return calls;
}

// "Step_3" is a "Step".
std::string WithoutNumber(std::string_view title) {
    const std::size_t end = title.find_last_not_of("0123456789");
    const bool isNumbered = end != std::string_view::npos && end + 1 < title.size() && title[end] == '_';
    return std::string(isNumbered ? title.substr(0, end) : title);
}

} // namespace

// The story that the game brings: what its writers get wrong is found here, not by a player.
class StoryContentTest : public testing::Test {
protected:
    StoryContentTest() {
        AssetFiles::SetRoots({VELMARCH_SOURCE_DIR "/assets", VELMARCH_SOURCE_DIR "/build/art"});
        KastmoorStory::Load();
        for (const DialogueActor* actor : DialogueState::GetActors())
            for (const RecordKind* kind : ArticyDataManager::RecordKinds())
                if (actor->FindField(kind->marker))
                    kinds[std::string(actor->name)] = kind;
    }
    ~StoryContentTest() override {
        AssetFiles::SetRoots({});
        DialogueState::Reset();
    }

    static std::map<std::string, const RecordField*> FieldsOf(const RecordKind& kind) {
        std::map<std::string, const RecordField*> fields;
        const auto add = [&](const RecordField& field) {
            for (const std::string& title : field.titles)
                fields[title] = &field;
        };
        for (const RecordBlock& block : kind.blocks)
            for (const RecordField& field : *block.fields) {
                add(field);
                std::for_each(field.columns.begin(), field.columns.end(), add);
            }
        return fields;
    }

    static void Check(bool holds, const std::string& complaint) { EXPECT_TRUE(holds) << complaint; }

    bool IsOfKind(const std::string& name, const std::string& kindNames) const {
        const auto found = kinds.find(name);
        return found != kinds.end() &&
               (' ' + kindNames + ' ').find(' ' + std::string(found->second->marker.substr(2)) + ' ') !=
                   std::string::npos;
    }

    // What a call's argument must be: a record of one of these kinds, or a file.
    void CheckCalls(std::string_view script, const std::string& where) const {
        static const std::map<std::string, std::string> functions = {
            {"End", ""},
            {"AdvanceTimeline", ""},
            {"SetTokenObjectStates", ""},
            {"AddConversant", "Character"},
            {"RemoveConversant", "Character"},
            {"EnableToken", "CityToken CountryToken EventToken"},
            {"DisableToken", "CityToken CountryToken EventToken"},
            {"PrologueImage", "loadable/Prologue/*.png"},
            {"PlayMusic", "loadable/Audio/Music/*.ogg"},
            {"PlaySoundEffect", "loadable/Audio/Dialogue SFX/*.wav"},
        };
        for (const Call& call : CallsIn(script)) {
            const auto known = functions.find(call.function);
            if (known == functions.end()) {
                ADD_FAILURE() << where << " calls " << call.function << ", which this story hasn't used yet";
                continue;
            }
            std::string wanted = known->second;
            if (const std::size_t star = wanted.find('*'); star != std::string::npos) {
                wanted.replace(star, 1, call.argument);
                EXPECT_TRUE(AssetFiles::Find(wanted)) << where << ": there is no " << wanted;
            } else if (!wanted.empty()) {
                EXPECT_TRUE(IsOfKind(call.argument, wanted))
                    << where << ": " << call.function << "(\"" << call.argument << "\") names no " << wanted;
            }
        }
        // Until then the map still shows what was there before.
        const std::size_t change = script.rfind("ableToken(");
        Check(change == std::string_view::npos ||
                  script.find("SetTokenObjectStates()", change) != std::string_view::npos,
              where + " changes a token and doesn't call SetTokenObjectStates() after it");
    }

    Ref<ConsoleRecord> record = MakeShared<ConsoleRecord>();
    std::map<std::string, const RecordKind*> kinds; // by the record's name
};

TEST_F(StoryContentTest, LoadsWithoutAComplaint) {
    ArticyDataManager::Initialize("Kastmoor");
    EXPECT_EQ(record->Errors(), std::vector<std::string>());
}

// Scripts and saves know a record by its name alone.
TEST_F(StoryContentTest, NamesAreUnique) {
    std::set<std::string_view> names;
    for (const DialogueActor* actor : DialogueState::GetActors())
        EXPECT_TRUE(names.insert(actor->name).second) << actor->name;
}

// A field that is written wrong reads as empty, and nobody hears of it.
TEST_F(StoryContentTest, EveryFieldIsKnownAndWellWritten) {
    for (const DialogueActor* actor : DialogueState::GetActors()) {
        const auto kind = kinds.find(std::string(actor->name));
        if (kind == kinds.end())
            continue;
        const auto known = FieldsOf(*kind->second);
        for (const DialogueField& field : actor->fields) {
            const std::string where = std::string(actor->name) + "." + std::string(field.title);
            if (field.title == kind->second->marker || field.title == "Articy Id")
                continue;
            const auto found = known.find(std::string(field.title));
            if (found == known.end()) {
                ADD_FAILURE() << where << " is read by nobody";
                continue;
            }
            const RecordField& form = *found->second;
            const std::string text(field.text);
            switch (form.form) {
            case FieldForm::Bool:
                EXPECT_TRUE(text == "True" || text == "False") << where << " holds " << text;
                break;
            case FieldForm::WholeNumber:
            case FieldForm::Enumeration:
                EXPECT_TRUE(ParseNumber<int>(text)) << where << " holds " << text;
                break;
            case FieldForm::Picture:
                EXPECT_TRUE(AssetFiles::Find("loadable/" + form.folder + "/" + text + ".png"))
                    << where << ": there is no picture " << text << " in " << form.folder;
                break;
            case FieldForm::VariableValue:
                EXPECT_TRUE(DialogueState::FindVariable(text)) << where << ": there is no variable " << text;
                break;
            default:
                break;
            }
        }
    }
}

TEST_F(StoryContentTest, WhatARecordNamesExists) {
    const std::string fragments = "Conversation Decision Bill WarFragment";
    const std::string tokens = "CityToken CountryToken EventToken";
    const std::map<std::string, std::string> targets = {
        {"AppBundle", "AppBundle"},
        {"StoryPack", "StoryPack"},
        {"AssignedStoryPack", "StoryPack"},
        {"AssignedToken", tokens},
        {"Step", "Step"},
        {"StoryFragment", fragments},
        {"HUDSlot", "HUDStat HUDTextStat"},
        {"Modifier", "HUDPeriodicStatModifier"},
        {"CalculationConditionalInstruction", "ConditionalInstruction"},
        {"Type", "CharacterCustomizationType"},
        {"Option", "CharacterCustomizationOption"},
        {"TimelineElement", "TimelineElement"},
        {"StatusEffect", "TokenStatusEffect"},
        {"ConditionalStatusEffectGroup", "ConditionalTokenStatusEffectGroup"},
        {"PlayerActor", "Character"},
        {"PlayerItalicActor", "Character"},
    };
    for (const DialogueActor* actor : DialogueState::GetActors())
        for (const DialogueField& field : actor->fields) {
            const std::string where = std::string(actor->name) + "." + std::string(field.title);
            const std::string title = WithoutNumber(field.title);
            const std::string text(field.text);
            const auto target = targets.find(title);
            if (target != targets.end())
                Check(IsOfKind(text, target->second), where + " names no " + target->second);
            if (title.ends_with("Variable"))
                Check(DialogueState::FindVariable(text), where + ": there is no variable " + text);
            if (title == "Dialogue" || title == "PrologueConversation")
                Check(DialogueState::FindConversation(text) != nullptr,
                      where + ": there is no conversation " + text);
            if (title == "SoundEffect")
                Check(AssetFiles::Find("loadable/Audio/Token SFX/" + text + ".wav").has_value(),
                      where + ": no sound " + text);
        }
}

TEST_F(StoryContentTest, ScriptsCallWhatThereIs) {
    for (const DialogueActor* actor : DialogueState::GetActors())
        for (const DialogueField& field : actor->fields)
            if (field.title.find("Instruction") != std::string_view::npos ||
                field.title.ends_with("Variables"))
                CheckCalls(field.text, std::string(actor->name) + "." + std::string(field.title));
    for (const DialogueConversation& conversation : KastmoorStory::Database().conversations)
        for (const DialogueEntry& entry : conversation.entries)
            CheckCalls(entry.script,
                       std::string(conversation.title) + ": " + std::string(entry.GetText("Dialogue Text")));
}

// A variable of another set would be forgotten overnight.
TEST_F(StoryContentTest, SavesKeepEveryVariable) {
    ArticyDataManager::Initialize("Kastmoor");
    const std::vector<std::string> sets = ArticyDataManager::GetIncludedVariableSetNames();
    for (const std::string& variable : DialogueState::GetVariableNames())
        EXPECT_TRUE(std::any_of(sets.begin(), sets.end(), [&](const std::string& set) {
            return variable.starts_with(set);
        })) << variable;
}

TEST_F(StoryContentTest, RulesThatTheGameReliesOn) {
    const auto text = [](const DialogueActor& actor, std::string_view title) {
        const DialogueField* field = actor.FindField(title);
        return std::string(field ? field->text : "");
    };
    for (const DialogueActor* actor : DialogueState::GetActors()) {
        const std::string name(actor->name);
        if (IsOfKind(name, "StoryPack")) {
            for (const char* title : {"CurrentTurnVariable", "CurrentStepVariable"})
                EXPECT_EQ(DialogueState::ReadVariable(text(*actor, title)).AsInt(), 1)
                    << name << "." << title;
            EXPECT_EQ(text(*actor, "EpilogueConversation"), "") << name;
        }
        if (IsOfKind(name, "Character"))
            Check(text(*actor, "NoCodexEntry") == "True", name + " has no codex entry and must say so");
        if (IsOfKind(name, "CharacterCustomizationPanel"))
            Check((text(*actor, "ConversationOnFinish") + text(*actor, "PagedDecisionPanelOnFinish")).empty(),
                  name + " goes on to a panel that isn't there");
        // The map would start an assignment.
        if (IsOfKind(name, "TokenStatusEffect") && text(*actor, "ProgressPercentage") == "-1")
            Check(text(*actor, "StartingTurn") + text(*actor, "EndingTurn") == "-1-1",
                  name + " needs -1 for both turns");
    }
}
