#include "narrative/records/map/TokenStatusEffectData.h"

const FieldTable TokenStatusEffectProperties::table = {
    Text<&TokenStatusEffectProperties::title>("Title"),
    Text<&TokenStatusEffectProperties::subtitle>("Subtitle"),
    Required(Picture<&TokenStatusEffectProperties::imagePath>("ImageName", "Icons")),
    Enumeration<&TokenStatusEffectProperties::imageColor>("ImageColor"),
    WholeNumber<&TokenStatusEffectProperties::progressPercentage>("ProgressPercentage"),
    Bool<&TokenStatusEffectProperties::isNotificationActive>("IsNotificationActive"),
    Text<&TokenStatusEffectProperties::codexEntryTitle>("CodexEntryTitle", Means::Field("CodexEntry.Title")),
    Text<&TokenStatusEffectProperties::onProgressCompletedInstruction>("OnProgressCompletedInstruction",
                                                                       Means::Instruction),
    Text<&TokenStatusEffectProperties::onAddStatusEffectInstruction>("OnAddStatusEffectInstruction",
                                                                     Means::Instruction),
    Text<&TokenStatusEffectProperties::onRemoveStatusEffectInstruction>("OnRemoveStatusEffectInstruction",
                                                                        Means::Instruction),
    WholeNumber<&TokenStatusEffectProperties::startingTurn>("StartingTurn"),
    WholeNumber<&TokenStatusEffectProperties::endingTurn>("EndingTurn"),
};

const RecordKind TokenStatusEffectData::kind = {"IsTokenStatusEffect",
                                                New<TokenStatusEffectData>,
                                                {Block<&TokenStatusEffectData::tokenStatusEffectProperties>(),
                                                 Block<&TokenStatusEffectData::tagsProperties>()}};
