#include "ui/hud/journal/TemplateJournalTurn.h"

#include "platform/scene/Description.h"
#include "platform/ui/Text.h"
#include "ui/hud/parts/FoldableSection.h"

static const ComponentClass<TemplateJournalTurn> registration;

void TemplateJournalTurn::Describe(Description<TemplateJournalTurn>& description) {
    description.Fields<&TemplateJournalTurn::section>();
}

void TemplateJournalTurn::Setup(int newTurnNo, bool isOpen) {
    turnNo = newTurnNo;
    section->GetTitle()->SetText("Turn " + std::to_string(turnNo));
    section->SetOpenAtOnce(isOpen);
}

SceneObject& TemplateJournalTurn::Rows() const {
    return section->Content();
}
