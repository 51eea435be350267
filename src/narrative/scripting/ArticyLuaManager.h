#pragma once

#include "platform/scene/Component.h"
#include "platform/scene/Event.h"
#include "platform/scene/Sequence.h"

#include <string>
#include <vector>

// Runs the story's instructions in a scene, statement by statement, so that a
// Wait among them can hold the rest.
//
// One wait holds every instruction of the scene, and the first to end frees
// them all: the story's authors count on it.
class ArticyLuaManager : public Component {
public:
    static void Describe(Description<ArticyLuaManager>& description);

    // Takes Lua. Has run everything up to the first wait when it returns.
    void Run(const std::string& instruction);
    bool IsWaiting() const { return isWaiting; }

    // Script functions.
    void Wait(float seconds);
    static void Concat(std::string variable, std::string text);
    static void ApplyArchetype(const std::string& nameInDatabase);

    Event<> onHeldRun; // all that a wait has held

protected:
    void OnCreated() override;

private:
    void RunStatement(std::string statement);
    Sequence Hold(float seconds);

    bool isWaiting = false;
    std::vector<std::string> heldStatements;
};
