#include "narrative/records/NarrativeRecord.h"

#include "narrative/StoryHost.h"
#include "narrative/records/FieldReader.h"
#include "platform/dialogue/DialogueState.h"
#include "platform/scene/Texts.h"
#include "util/Log.h"

#include <cstring>
#include <stdexcept>

void NarrativeRecord::Read(const RecordKind& kind, std::string actor) {
    recordKind = &kind;
    nameInDatabase = std::move(actor);
    const FieldReader reader(nameInDatabase);
    for (const RecordBlock& block : kind.blocks)
        reader.Read(*block.fields, block.locate(*this));
    OnRead();
}

const RecordField& NarrativeRecord::FieldOf(const void* member) {
    for (const RecordBlock& block : recordKind->blocks)
        for (const RecordField& field : *block.fields)
            if (field.locate(block.locate(*this)) == member)
                return field;
    throw std::logic_error("No table of " + nameInDatabase + " has the value to be written.");
}

void NarrativeRecord::WriteBack(const RecordField& field, const void* member) {
    switch (field.form) {
    case FieldForm::Text:
        return WriteField(field.titles.front(), *static_cast<const std::string*>(member));
    case FieldForm::Bool:
        return WriteField(field.titles.front(), *static_cast<const bool*>(member));
    case FieldForm::WholeNumber:
        return WriteField(field.titles.front(), *static_cast<const int*>(member));
    case FieldForm::Decimal:
        return WriteField(field.titles.front(), NumberText(*static_cast<const double*>(member)));
    case FieldForm::Enumeration: {
        int number = 0;
        std::memcpy(&number, member, sizeof number);
        return WriteField(field.titles.front(), number);
    }
    case FieldForm::TextList: {
        const auto& texts = *static_cast<const std::vector<std::string>*>(member);
        for (std::size_t slot = 0; slot < field.titles.size(); ++slot)
            WriteField(field.titles[slot], slot < texts.size() ? texts[slot] : "");
        return;
    }
    default:
        throw std::logic_error("A value of " + nameInDatabase + " is written that is only read.");
    }
}

void NarrativeRecord::ReportEndless(const RecordField& field) const {
    Log::Error("The field " + field.titles.front() + " of " + nameInDatabase +
               " should become a number, but it would have no end.");
}

void NarrativeRecord::StoreReading(bool& member, bool value) {
    if (member == value)
        return; // each change writes the save anew
    Store(member, value);
    StoryHost::Instance().saveReading(nameInDatabase, FieldOf(&member).titles.front(),
                                      DialogueValue(value).AsText());
}

void NarrativeRecord::WriteField(const std::string& title, const DialogueValue& value) {
    DialogueState::WriteField(nameInDatabase, title, value);
    StoryHost::Instance().addEntityUpdate(nameInDatabase, title, value.AsText());
}

bool NarrativeRecord::IsSwitchedOn(const std::string& variable) {
    return variable.empty() || DialogueState::ReadVariable(variable).AsBool();
}
