#pragma once

#include "platform/scene/Component.h"

class JournalTurns;
class Text;

// What the president has noted of each turn's decisions.
class JournalDecisionsPage : public Component {
public:
    static void Describe(Description<JournalDecisionsPage>& description);

    void Setup();

private:
    Ref<JournalTurns> turns;
    Ref<SceneObject> templateJournalEntry; // has the entry's text on it or below
};
