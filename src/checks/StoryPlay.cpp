#include "checks/StoryPlay.h"

#include "checks/EveryAnswer.h"
#include "checks/StoryCheck.h"
#include "checks/StoryEvening.h"
#include "narrative/StoryHost.h"
#include "narrative/scripting/ArticyLuaHelper.h"
#include "narrative/scripting/FunctionRegistry.h"
#include "platform/dialogue/DialogueDatabase.h"
#include "platform/dialogue/DialogueState.h"
#include "platform/dialogue/DialogueValue.h"
#include "platform/scene/Console.h"
#include "platform/scene/Graveyard.h"
#include "platform/scene/Scenes.h"
#include "platform/scene/Texts.h"

#include <algorithm>
#include <map>
#include <random>
#include <set>
#include <string_view>
#include <utility>

namespace {

constexpr unsigned mostEvenings = 1000; // some lines come on one of five hundred only

// The same on every machine.
StoryEvening::Choose Dice(unsigned seed) {
    return [random = std::mt19937(seed)](std::size_t count) mutable { return random() % count; };
}

bool IsSpoken(const DialogueEntry& entry) {
    return !entry.text.empty();
}

const DialogueActor* FindActor(const DialogueDatabase& story, std::string_view name) {
    const auto actor = std::ranges::find(story.actors, name, &DialogueActor::name);
    return actor == story.actors.end() ? nullptr : &*actor;
}

// The records that a list of another one names.
std::vector<const DialogueActor*> Listed(const DialogueDatabase& story, const DialogueActor& record,
                                         std::string_view list) {
    std::vector<const DialogueActor*> listed;
    for (const DialogueField& field : record.fields)
        if (field.title.starts_with(list))
            if (const DialogueActor* const actor = FindActor(story, field.text))
                listed.push_back(actor);
    return listed;
}

bool HasTurns(const DialogueDatabase& story, const DialogueActor& pack) {
    return std::ranges::any_of(story.actors, [&](const DialogueActor& turn) {
        const DialogueField* const assigned = turn.FindField("AssignedStoryPack");
        return turn.FindField("IsTurn") && assigned && assigned->text == pack.name;
    });
}

// What decides whether it comes, or its name.
std::string_view ConditionOf(const DialogueActor& record, std::string_view title) {
    const DialogueField* const condition = record.FindField(title);
    return condition ? condition->text : record.name;
}

// What a step can offer, as its writer calls it, and the field with its title on the map.
struct FragmentKind {
    std::string_view marker;
    const char* noun;
    const char* titleOnMap;
};
constexpr FragmentKind fragmentKinds[] = {{"IsConversation", "conversation", "ConversationTitle"},
                                          {"IsDecision", "decision", "HubDecisionName"},
                                          {"IsBill", "bill", "HubBillName"},
                                          {"IsWarFragment", "part of the war", "HubWarFragmentTitle"}};

const FragmentKind* FindFragmentKind(const DialogueActor& record) {
    for (const FragmentKind& kind : fragmentKinds)
        if (record.FindField(kind.marker))
            return &kind;
    return nullptr;
}

// Empty for anything else.
std::string FragmentNoun(const DialogueActor& record) {
    const FragmentKind* const kind = FindFragmentKind(record);
    return kind ? kind->noun : "";
}

// Chance may miss what only a few answers lead to, so a writer is told how often it was tried.
std::string NoEveningComesTo(std::string_view what) {
    return "none of " + std::to_string(mostEvenings) + " evenings comes to this " + std::string(what);
}

bool IsUnseen(const DialogueActor& record, const StoryEvening& evening) {
    return !FragmentNoun(record).empty() && !StoryCheck::IsLeftOut(record.name) &&
           !evening.playedFragments.contains(std::string(record.name));
}

bool IsUnseenDecree(const DialogueActor& record, const StoryEvening& evening) {
    return record.FindField("IsDecree") && !StoryCheck::IsLeftOut(record.name) &&
           !evening.papers.Seen().contains(std::string(record.name));
}

// What is there once its variable is true, as its writer calls it.
struct SwitchedKind {
    std::string_view marker;
    const char* noun;
    std::string_view variable;
};
constexpr SwitchedKind switchedKinds[] = {{"IsJournalEntry", "journal entry", "IsEnabledVariable"},
                                          {"IsNews", "news item", "IsEnabledVariable"},
                                          {"IsCollectionItem", "keepsake", "IsUnlockedVariable"},
                                          {"IsConditionalAchievement", "achievement", "Condition"}};

bool Sets(std::string_view script, std::string_view variable) {
    for (std::size_t at = script.find(variable); at != std::string_view::npos;
         at = script.find(variable, at + 1)) {
        std::string_view rest = script.substr(at + variable.size());
        rest.remove_prefix(std::min(rest.find_first_not_of(" \"]"), rest.size()));
        if (rest.starts_with('=') && !rest.starts_with("=="))
            return true;
    }
    return false;
}

// What the game logs, as one mistake however often it is told.
std::string WithoutTime(const std::string& logged) {
    constexpr std::string_view mark = " - Message: ";
    const std::size_t message = logged.find(mark);
    return message == std::string::npos ? logged : logged.substr(message + mark.size());
}

// Script errors are told in Lua, which no writer of a story has to know.
std::string WhyItFails(std::string_view error) {
    constexpr std::pair<std::string_view, std::string_view> reasons[] = {
        {"perform arithmetic", "it calculates with something that is no number"},
        {"compare", "it compares things of different kinds, as a text with a number"},
        {"is missing in", "it calls a function that this story's scene doesn't have"},
        {"never to end", "it never ends"}};
    for (const auto& [lua, reason] : reasons)
        if (error.find(lua) != std::string_view::npos)
            return "this fails while it is played: " + std::string(reason);
    return "this fails while it is played";
}

std::string HeardAs(const DialogueConversation& conversation, const DialogueEntry& entry) {
    return std::string(conversation.title) + ": " + std::string(entry.text);
}

// Where a writer looks first: what decides whether it comes, or what it says.
std::string_view PlaceOf(const DialogueEntry& entry) {
    for (const std::string_view text : {entry.condition, entry.text, entry.menuText})
        if (!text.empty())
            return text;
    return entry.script;
}

// By id: the lines that nobody hears, and what leads to them and isn't played either.
std::vector<bool> FindUnheard(const DialogueConversation& conversation, const StoryEvening& evening) {
    const std::set<int>& played = evening.played.at(std::string(conversation.title));
    std::vector<bool> unheard(conversation.entries.size());
    const auto isUnheard = [&](int id) { return unheard[static_cast<std::size_t>(id)]; };
    const auto isLost = [&](const DialogueEntry& entry) {
        if (IsSpoken(entry))
            return !evening.heard.contains(HeardAs(conversation, entry));
        return entry.isGroup ? std::ranges::all_of(entry.links, isUnheard)
                             : !played.contains(entry.id) && std::ranges::any_of(entry.links, isUnheard);
    };
    for (bool isChanged = true; isChanged;) {
        isChanged = false;
        for (std::size_t id = unheard.size() - 1; id > 0; --id) // what follows stands behind
            if (!unheard[id] && isLost(conversation.entries[id]))
                unheard[id] = isChanged = true;
    }
    return unheard;
}

// The variables in these conditions that no evening changes.
std::map<std::string, DialogueValue, std::less<>> FindUnchanged(std::string_view conditions,
                                                                StoryEvening& evening) {
    DialogueState::ResetKeepingDatabases();
    std::map<std::string, DialogueValue, std::less<>> unchanged;
    ArticyLuaHelper::ConvertExpression(conditions, [&](std::string_view name) {
        const bool isVariable = DialogueState::FindVariable(name) != nullptr;
        if (isVariable)
            unchanged.emplace(name, DialogueState::ReadVariable(name));
        return isVariable;
    });
    const auto look = [&](const std::string& /*title*/) {
        std::erase_if(unchanged, [](const auto& variable) {
            return !(DialogueState::ReadVariable(variable.first) == variable.second);
        });
    };
    evening.onConversation = look;
    for (unsigned seed = 1; seed <= mostEvenings && !unchanged.empty(); ++seed) {
        evening.Play(Dice(seed));
        look({});
    }
    evening.onConversation = nullptr;
    return unchanged;
}

} // namespace

StoryPlay::StoryPlay(std::shared_ptr<const DialogueDatabase> story, StoryFindings& findings)
    : story(std::move(story)), findings(findings) {}

void StoryPlay::Run() {
    std::map<int, std::string> scenes; // in the order in which their stories follow each other
    for (const DialogueActor& pack : story->actors) {
        const DialogueField* scene = pack.FindField("EngineSceneName");
        if (scene && HasTurns(*story, pack))
            scenes[pack.NumberIn("StoryPackIndex")] = scene->text;
    }
    std::vector<std::string> sceneNames;
    for (const auto& [index, scene] : scenes)
        sceneNames.push_back(scene);
    if (!sceneNames.empty())
        Play(sceneNames);
}

void StoryPlay::Play(const std::vector<std::string>& sceneNames) {
    const auto functions = FunctionRegistry::LuaFunctions(); // of the game, without those of the evening
    const StoryHost host = StoryHost::Instance();
    StoryEvening& evening = StoryEvening::Create(story, sceneNames);
    Console::OnEverything().Add(Ref<Referable>(&evening), [&evening](const ConsoleMessage& message) {
        if (message.kind == ConsoleKind::Error || message.kind == ConsoleKind::Exception)
            evening.Complain("playing this goes wrong: " + WithoutTime(message.text));
    });
    for (unsigned seed = 1; seed <= mostEvenings && !IsAllSeen(evening); ++seed)
        evening.Play(Dice(seed));
    if (evening.complaints.empty())
        TryEveryAnswer(evening);
    if (evening.complaints.empty())
        TellWhatIsUnheard(evening);
    TellComplaints(evening);
    TellUntitled(evening);
    StoryHost::Instance() = host;
    FunctionRegistry::LuaFunctions() = functions;
    Scenes::DestroyAll();
    Graveyard::Clear();
}

// Chance rarely finds the one sequence of answers that leads nowhere.
void StoryPlay::TryEveryAnswer(StoryEvening& evening) {
    constexpr int moments = 2;         // in the life of different presidents, for each conversation
    constexpr int answersAtMost = 200; // the prologue has too many to try them all
    constexpr unsigned presidents = 6;
    std::map<std::string, int> tried;
    evening.onConversation = [&](const std::string& title) {
        if (++tried[title] > moments)
            return;
        const StoryEvening::Moment before = evening.Now();
        const StoryEvening::Choose choose = evening.choose;
        EveryAnswer answers;
        evening.choose = [&](std::size_t count) { return answers.Choose(count); };
        int count = 0;
        evening.isTrying = true;
        do {
            evening.PlayConversation(title);
            evening.GoBackTo(before);
        } while (answers.Next() && ++count < answersAtMost && evening.complaints.empty());
        evening.isTrying = false;
        evening.choose = choose;
    };
    for (unsigned seed = 1; seed <= presidents; ++seed)
        evening.Play(Dice(seed));
    evening.onConversation = nullptr;
}

bool StoryPlay::IsAllSeen(const StoryEvening& evening) const {
    const auto isHeard = [&](const DialogueConversation& conversation) {
        return std::ranges::all_of(conversation.entries, [&](const DialogueEntry& entry) {
            return !IsSpoken(entry) || evening.heard.contains(HeardAs(conversation, entry));
        });
    };
    return std::ranges::all_of(story->conversations, isHeard) &&
           std::ranges::none_of(story->actors,
                                [&](const DialogueActor& record) {
                                    return IsUnseen(record, evening) || IsUnseenDecree(record, evening);
                                }) &&
           evening.war.Won() == evening.war.Fought();
}

// The mistake is rarely in the condition itself, but where something should have changed what it asks for.
std::string StoryPlay::NothingChanges(std::string_view condition, StoryEvening& evening) {
    std::string told;
    for (const auto& [name, value] : FindUnchanged(condition, evening))
        told += (told.empty() ? ", and none changes " : " or ") + name;
    return told;
}

// Neither another record nor a script names it, nor an event of a war.
bool StoryPlay::IsForgotten(const DialogueActor& forgotten) const {
    const auto names = [&](std::string_view text) {
        return text == forgotten.name ||
               text.find('"' + std::string(forgotten.name) + '"') != std::string_view::npos;
    };
    for (const DialogueActor& record : story->actors)
        if (record.name != forgotten.name &&
            std::ranges::any_of(record.fields, names, [](const DialogueField& field) { return field.text; }))
            return false;
    return !EveningWar::IsEvent(forgotten.name) &&
           std::ranges::none_of(story->conversations, [&](const DialogueConversation& conversation) {
               return std::ranges::any_of(conversation.entries, names, &DialogueEntry::script);
           });
}

bool StoryPlay::TellForgotten(const StoryEvening& evening) {
    const std::size_t before = findings.Count();
    for (const DialogueActor& fragment : story->actors)
        if (IsUnseen(fragment, evening) && IsForgotten(fragment))
            findings.Add(fragment.name, "no step offers this " + FragmentNoun(fragment));
    for (const DialogueActor& step : story->actors)
        if (step.FindField("IsStep") && !StoryCheck::IsLeftOut(step.name) && IsForgotten(step))
            findings.Add(step.name, "no turn has this step");
    for (const DialogueActor& paper : story->actors)
        if ((paper.FindField("IsNews") || paper.FindField("IsReport")) && !paper.FindField("TurnNo") &&
            !StoryCheck::IsLeftOut(paper.name) && IsForgotten(paper))
            findings.Add(paper.name, "nobody can read this: it needs a TurnNo, or a script that shows it");
    for (const DialogueActor& panel : story->actors)
        if (panel.FindField("IsPagedDecisionPanel") && !StoryCheck::IsLeftOut(panel.name) &&
            !evening.papers.Seen().contains(std::string(panel.name)) && IsForgotten(panel))
            findings.Add(panel.name, "nothing opens this: a script needs ShowPagedDecisionsPanel(\"" +
                                         std::string(panel.name) + "\")");
    return findings.Count() > before;
}

bool StoryPlay::IsSet(std::string_view variable) const {
    const auto sets = [&](std::string_view script) { return Sets(script, variable); };
    return std::ranges::any_of(story->actors,
                               [&](const DialogueActor& record) {
                                   return std::ranges::any_of(record.fields, sets, &DialogueField::text);
                               }) ||
           std::ranges::any_of(story->conversations, [&](const DialogueConversation& conversation) {
               return std::ranges::any_of(conversation.entries, sets, &DialogueEntry::script);
           });
}

// Only what no script of the story switches on is worth many evenings: a war may do it as well.
void StoryPlay::TellNeverSwitchedOn(StoryEvening& evening) {
    std::string variables; // in one text: they share their evenings
    std::vector<std::pair<std::string_view, const char*>> waiting;
    for (const DialogueActor& record : story->actors)
        for (const SwitchedKind& kind : switchedKinds) {
            const DialogueField* const variable = record.FindField(kind.variable);
            const DialogueVariable* const known = record.FindField(kind.marker) && variable
                                                      ? DialogueState::FindVariable(variable->text)
                                                      : nullptr;
            if (!known || DialogueValue(known->initialValue).AsBool() || StoryCheck::IsLeftOut(record.name) ||
                IsSet(known->name) || !IsForgotten(record))
                continue;
            variables += std::string(variable->text) + ';';
            waiting.emplace_back(variable->text, kind.noun);
        }
    const auto unchanged = FindUnchanged(variables, evening);
    for (const auto& [variable, noun] : waiting)
        if (unchanged.contains(variable))
            findings.Add(variable, NoEveningComesTo(noun) + ", and none changes " + std::string(variable));
}

// As the story goes: what comes later may only wait for what the first one would have changed.
bool StoryPlay::TellFirstUnseen(StoryEvening& evening) {
    for (const DialogueActor& turn : story->actors) {
        if (!turn.FindField("IsTurn") || StoryCheck::IsLeftOut(turn.name))
            continue;
        if (!evening.reachedTurns.contains(std::string(turn.name))) {
            const std::string_view condition = ConditionOf(turn, "Condition");
            findings.Add(condition, NoEveningComesTo("turn") + NothingChanges(condition, evening));
            return true;
        }
        for (const DialogueActor* const step : Listed(*story, turn, "Step_"))
            for (const DialogueActor* const fragment : Listed(*story, *step, "StoryFragment_"))
                if (IsUnseen(*fragment, evening)) {
                    TellUnseen(*fragment, evening);
                    return true;
                }
    }
    return false;
}

void StoryPlay::TellUnseen(const DialogueActor& fragment, StoryEvening& evening) {
    const std::string message = NoEveningComesTo(FragmentNoun(fragment));
    const std::string_view condition = ConditionOf(fragment, "StoryFragmentCondition");
    if (!evening.displaced.contains(std::string(fragment.name)))
        findings.Add(condition, message + NothingChanges(condition, evening));
    else if (fragment.FindField("AssignedToken"))
        findings.Add(ConditionOf(fragment, "AssignedToken"), message + ": its place isn't on the map then");
    else
        findings.Add(fragment.name, message + ": it has no place on the map, an AssignedToken");
}

// The war counts as lost as long as its variable isn't true.
bool StoryPlay::TellLostWars(StoryEvening& evening) {
    const std::size_t before = findings.Count();
    for (const std::string& name : evening.war.Fought()) {
        if (evening.war.Won().contains(name))
            continue;
        const DialogueActor& operation = *FindActor(*story, name);
        const DialogueField* const result = operation.FindField("ResultVariable");
        if (result)
            findings.Add(result->text, "none of " + std::to_string(mostEvenings) +
                                           " evenings wins this operation" +
                                           NothingChanges(result->text, evening) +
                                           "; a town's file can name it, or an event change it");
        else if (operation.FindField("WinReport"))
            findings.Add(operation.name, "without a ResultVariable this operation is always lost");
    }
    return findings.Count() > before;
}

// A conversation that is never played is one mistake, however many lines it has, and other lines may only
// wait for what it would have changed.
void StoryPlay::TellWhatIsUnheard(StoryEvening& evening) {
    if (TellForgotten(evening) || TellFirstUnseen(evening) || TellLostWars(evening))
        return;
    for (const DialogueConversation& conversation : story->conversations)
        if (!StoryCheck::IsLeftOut(conversation.title) &&
            !evening.played.contains(std::string(conversation.title)))
            findings.Add(conversation.title, NoEveningComesTo("conversation"));
    for (const DialogueActor& record : story->actors)
        if (!record.FindField("IsConversation") && IsUnseen(record, evening))
            findings.Add(record.name, NoEveningComesTo(FragmentNoun(record)));
    for (const DialogueActor& record : story->actors)
        if (IsUnseenDecree(record, evening))
            findings.Add(record.name, NoEveningComesTo("decree"));
    TellNeverSwitchedOn(evening);
    if (findings.Count() > 0)
        return;
    for (const DialogueConversation& conversation : story->conversations)
        if (!StoryCheck::IsLeftOut(conversation.title))
            TellUnheardLines(conversation, evening);
}

// Only where they begin: what comes after such a line alone is a consequence.
void StoryPlay::TellUnheardLines(const DialogueConversation& conversation, const StoryEvening& evening) {
    const std::vector<bool> unheard = FindUnheard(conversation, evening);
    std::set<int> following;
    std::set<int> consequences;
    for (const DialogueEntry& entry : conversation.entries)
        (unheard[static_cast<std::size_t>(entry.id)] ? consequences : following)
            .insert(entry.links.begin(), entry.links.end());
    for (const DialogueEntry& entry : conversation.entries)
        if (unheard[static_cast<std::size_t>(entry.id)] &&
            (following.contains(entry.id) || !consequences.contains(entry.id)))
            findings.Add(PlaceOf(entry), NoEveningComesTo("line"));
}

// What only a script or a war opens needs none.
void StoryPlay::TellUntitled(const StoryEvening& evening) {
    for (const DialogueActor& record : story->actors) {
        if (!evening.offered.contains(std::string(record.name)))
            continue;
        const std::string title = FindFragmentKind(record)->titleOnMap;
        const DialogueField* const field = record.FindField(title);
        if (!field || Trimmed(field->text).empty())
            findings.Add(record.name, "the map offers this without a name: it needs " + title);
    }
}

// Where a script stands in the story, told by what it became; nothing when it is none of the story's.
std::string_view StoryPlay::FindScript(std::string_view script) const {
    const auto withoutEnd = [](std::string_view lua) { return lua.substr(0, lua.find_last_not_of(';') + 1); };
    const auto isIt = [&](std::string_view text) {
        return !text.empty() &&
               (text == script || withoutEnd(ArticyLuaHelper::ConvertExpression(text)) == withoutEnd(script));
    };
    for (const DialogueConversation& conversation : story->conversations)
        for (const DialogueEntry& entry : conversation.entries)
            for (const std::string_view text : {entry.script, entry.condition})
                if (isIt(text))
                    return text;
    for (const DialogueActor& record : story->actors)
        for (const DialogueField& field : record.fields)
            if (isIt(field.text))
                return field.text;
    return {};
}

// The line, the conversation or the record that went wrong.
std::string_view StoryPlay::FindPlace(std::string_view subject, int entryId) const {
    const auto conversation = std::ranges::find(story->conversations, subject, &DialogueConversation::title);
    if (conversation != story->conversations.end()) {
        const DialogueEntry* const entry = entryId == 0 ? nullptr : conversation->FindEntry(entryId);
        return entry ? PlaceOf(*entry) : conversation->title;
    }
    const DialogueActor* const record = FindActor(*story, subject);
    return record ? record->name : std::string_view();
}

void StoryPlay::TellComplaints(const StoryEvening& evening) {
    constexpr std::string_view scriptMark = "\nin: "; // the console tells it behind the error
    std::set<std::string_view> failed;
    for (const StoryEvening::Complaint& complaint : evening.complaints) {
        const std::string_view message = complaint.message;
        const std::size_t mark = message.find(scriptMark);
        const std::string_view script = mark == std::string_view::npos
                                            ? std::string_view()
                                            : FindScript(message.substr(mark + scriptMark.size()));
        if (script.empty())
            findings.Add(FindPlace(complaint.subject, complaint.entryId), complaint.message);
        else if (failed.insert(script).second)
            findings.Add(script, WhyItFails(message.substr(0, mark)));
    }
}
