#pragma once

#include "platform/scene/Component.h"

class FoldableSection;

// A turn in the notebook, with what stands there under its heading.
class TemplateJournalTurn : public Component {
public:
    static void Describe(Description<TemplateJournalTurn>& description);

    void Setup(int turnNo, bool isOpen);
    int GetTurnNumber() const { return turnNo; }
    SceneObject& Rows() const;

private:
    Ref<FoldableSection> section;
    int turnNo = 0;
};
