#pragma once

#include "platform/scene/Component.h"

#include <vector>

class TemplateJournalTurn;

// The turns on a page of the journal, the latest one first and open.
class JournalTurns : public Component {
public:
    static void Describe(Description<JournalTurns>& description);

    void Clear();
    // A copy of a row, under its turn; that is made when it isn't there yet.
    SceneObject& AddRow(const SceneObject& templateRow, int turnNo);

private:
    TemplateJournalTurn& TurnOf(int turnNo);

    Ref<TemplateJournalTurn> templateJournalTurn;
    Ref<SceneObject> nothingYet; // while there is no turn
    std::vector<Ref<TemplateJournalTurn>> instantiatedJournalTurns;
};
