#include "narrative/records/map/EventTokenData.h"

const FieldTable EventTokenProperties::table = {
    Text<&EventTokenProperties::title>("Title"),
    Text<&EventTokenProperties::subtitle>("Subtitle"),
    Picture<&EventTokenProperties::imagePath>("ImageName", "Tokens"),
    Text<&EventTokenProperties::description>("Description"),
    Text<&EventTokenProperties::soundEffect>("SoundEffect", Means::File("Audio/Token SFX/*.wav")),
    Bool<&EventTokenProperties::isTokenEnabled>("IsTokenEnabled"),
};

const RecordKind EventTokenData::kind = {"IsEventToken",
                                         New<EventTokenData>,
                                         {Block<&EventTokenData::eventTokenProperties>(),
                                          Block<&EventTokenData::appBundleProperties>(),
                                          Block<&EventTokenData::tagsProperties>()}};
