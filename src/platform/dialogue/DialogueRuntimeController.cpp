#include "platform/dialogue/DialogueRuntimeController.h"

#include "platform/dialogue/DialogueDatabase.h"
#include "platform/dialogue/DialogueState.h"
#include "platform/scene/Console.h"
#include "platform/scene/Description.h"

#include <algorithm>

// Instructions may lead round in a circle, waiting for something in the game to change.
static constexpr int maxStepsAFrame = 100;

static const ComponentClass<DialogueRuntimeController> registration;

static std::string (*convert)(std::string_view text) = nullptr;

void DialogueRuntimeController::SetConversion(std::string (*toLua)(std::string_view text)) {
    convert = toLua;
}

void DialogueRuntimeController::Describe(Description<DialogueRuntimeController>& description) {
    using Self = DialogueRuntimeController;
    description.Fields<&Self::dialogueInterface>()
        .Operations<&Self::OnConversationContinue, &Self::StopConversation, &Self::Pause, &Self::Unpause>();
}

void DialogueRuntimeController::Tell(const std::function<void(ConversationListener&)>& message) {
    if (const Ref<DialogueInterface> listening = dialogueInterface)
        listening->Tell(message);
}

void DialogueRuntimeController::StartConversation(const std::string& title, Ref<SceneObject> newActor) {
    if (Begin(title, newActor))
        Drive();
}

void DialogueRuntimeController::ResumeConversation(const std::string& title, int entryId,
                                                   Ref<SceneObject> newActor) {
    if (!Begin(title, newActor))
        return;
    if (const DialogueEntry* entry = conversation->FindEntry(entryId))
        Play(*entry, true);
    else
        Console::Error("The conversation \"" + title + "\" has no entry " + std::to_string(entryId) +
                       " to go on at: it starts anew");
    Drive();
}

// False when there is nothing to play: an unknown title, or a listener that has changed its mind.
bool DialogueRuntimeController::Begin(const std::string& title, Ref<SceneObject> newActor) {
    MakeWay();
    Clear();
    conversation = DialogueState::FindConversation(title);
    actor = newActor;
    const int began = run;
    if (conversation) {
        current = &conversation->entries.front();
        step = Step::MoveOn;
    } else {
        Console::Error("There is no conversation \"" + title + '"');
    }
    Tell([&](ConversationListener& listener) { listener.OnConversationStart(newActor); });
    if (!conversation && run == began)
        Tell([&](ConversationListener& listener) { listener.OnConversationEnd(newActor); });
    return conversation && run == began;
}

int DialogueRuntimeController::CurrentEntryId() const {
    return current ? current->id : 0;
}

void DialogueRuntimeController::Clear() {
    ++run;
    conversation = nullptr;
    actor = nullptr;
    current = nullptr;
    offered.clear();
    step = Step::None;
    isPaused = false;
    if (dialogueInterface)
        dialogueInterface->ClearResponses();
}

void DialogueRuntimeController::StopConversation() {
    if (!conversation)
        return;
    const Ref<SceneObject> stopped = actor;
    Clear();
    Tell([&](ConversationListener& listener) { listener.OnConversationEnd(stopped); });
}

// A listener of the end message may start another conversation: that one ends in its turn.
void DialogueRuntimeController::MakeWay() {
    constexpr int maxEnds = 10; // a listener may answer every end with a beginning
    for (int ends = 0; conversation && ends < maxEnds; ++ends)
        StopConversation();
}

void DialogueRuntimeController::StopAllConversations() {
    if (conversation)
        Clear();
}

void DialogueRuntimeController::SetDialogueInterface(Ref<DialogueInterface> newInterface) {
    MakeWay();
    dialogueInterface = newInterface;
}

void DialogueRuntimeController::OnConversationContinue() {
    if (step != Step::WaitForContinue || isPaused)
        return;
    step = Step::MoveOn;
    Drive();
}

void DialogueRuntimeController::ChooseResponse(int entryId) {
    if (step != Step::WaitForChoice || std::find(offered.begin(), offered.end(), entryId) == offered.end())
        return;
    current = conversation->FindEntry(entryId);
    step = Step::PlayChoice;
    offered.clear();
    if (dialogueInterface)
        dialogueInterface->ClearResponses();
    Drive();
}

void DialogueRuntimeController::OnFrame() {
    stepsThisFrame = 0;
    Drive();
}

// Plays on until something has to be waited for.
void DialogueRuntimeController::Drive() {
    if (isDriving)
        return;
    isDriving = true;
    const std::shared_ptr<void> driving(nullptr, [this](void*) { isDriving = false; }); // also after an error
    while ((step == Step::MoveOn || step == Step::PlayChoice) && !isPaused &&
           stepsThisFrame < maxStepsAFrame) {
        ++stepsThisFrame;
        if (step == Step::PlayChoice)
            Play(*current, false);
        else
            MoveOn();
    }
}

void DialogueRuntimeController::MoveOn() {
    const auto playing = conversation; // a condition may end it
    const int began = run;
    Next next;
    FindNext(current->links, 0, next);
    if (run != began)
        return;
    if (next.entry)
        Play(*next.entry, false);
    else if (!next.choices.empty())
        ShowMenu(next.choices);
    else
        StopConversation();
}

static bool IsOpen(const DialogueEntry& entry) {
    return entry.condition.empty() || DialogueState::IsTrue(convert(entry.condition));
}

// Several scripts one after the other are still a script.
static std::string ScriptOf(const DialogueEntry& entry) {
    std::string script = entry.script.empty() ? "" : convert(entry.script);
    if (!script.empty() && script.back() != ';')
        script += ';';
    return script;
}

static bool IsPlayer(const DialogueEntry& entry) {
    return DialogueState::ReadField(entry.speaker, "IsPlayer").AsBool();
}

void DialogueRuntimeController::FindNext(std::span<const int> links, int depth, Next& next) const {
    constexpr int maxGroups = 32; // in each other; more lead round in a circle
    const int began = run;
    for (const int link : links) {
        const DialogueEntry* entry = conversation->FindEntry(link);
        const bool isOpen = entry && IsOpen(*entry);
        if (run != began)
            return;
        if (!isOpen)
            continue;
        if (entry->isGroup && depth < maxGroups)
            FindNext(entry->links, depth + 1, next);
        else if (IsPlayer(*entry))
            next.choices.push_back(entry);
        else
            next.entry = entry;
        if (next.entry || run != began)
            return;
    }
}

bool DialogueRuntimeController::IsAtLastLine() const {
    constexpr int maxInstructions = 32; // more lead round in a circle
    const auto playing = conversation;  // a condition may end it
    const int began = run;
    const DialogueEntry* entry = current;
    for (int i = 0; entry && i < maxInstructions; ++i) {
        Next next;
        FindNext(entry->links, 0, next);
        if (run != began)
            return false;
        if (!next.entry)
            return next.choices.empty();
        if (!next.entry->text.empty())
            return false;
        entry = next.entry;
    }
    return false;
}

void DialogueRuntimeController::Play(const DialogueEntry& entry, bool isResumed) {
    const auto playing = conversation; // the script may end it
    const int began = run;
    current = &entry; // also for a script that asks where the conversation stands
    const std::string script = isResumed ? "" : ScriptOf(entry);
    if (!script.empty())
        DialogueState::Run(script);
    if (run != began)
        return;

    auto line = MakeShared<ConversationLine>();
    line->text = entry.text;
    line->speaker = entry.speaker;
    line->isPlayer = IsPlayer(entry);
    line->entryId = entry.id;
    line->isResumed = isResumed;
    line->menuText = entry.menuText;
    line->script = script;
    line->mark = conversation->MarkOf(entry);

    step = line->text.empty() ? Step::MoveOn : Step::WaitForContinue;
    Tell([&](ConversationListener& listener) { listener.OnConversationLine(line); });
}

void DialogueRuntimeController::ShowMenu(const std::vector<const DialogueEntry*>& choices) {
    std::vector<ConversationResponse> responses;
    for (const DialogueEntry* choice : choices) {
        responses.push_back(
            {std::string(choice->menuText.empty() ? choice->text : choice->menuText), choice->id});
        offered.push_back(choice->id);
    }
    step = Step::WaitForChoice;
    const int began = run;
    if (dialogueInterface)
        dialogueInterface->ShowResponses(responses, this);
    Tell([&](ConversationListener& listener) { listener.OnConversationResponseMenu(responses); });
    if (run == began && step == Step::WaitForChoice && dialogueInterface)
        dialogueInterface->onResponsesShown.Raise();
}
