#include "narrative/records/map/CountryTokenData.h"

#include "narrative/records/KindFields.h"
#include "narrative/scripting/ArticyLuaHelper.h"
#include "platform/dialogue/DialogueState.h"
#include "platform/scene/Texts.h"

const FieldTable CountryTokenProperties::table = {
    Text<&CountryTokenProperties::title>("Title"),
    Text<&CountryTokenProperties::subtitle>("Subtitle"),
    Enumeration<&CountryTokenProperties::relations>("Relations"),
    WholeNumber<&CountryTokenProperties::gdpWorldRank>("GDPWorldRank"),
    Decimal<&CountryTokenProperties::population>("Population"),
    Text<&CountryTokenProperties::capital>("Capital"),
    Text<&CountryTokenProperties::president>("President"),
    Text<&CountryTokenProperties::language>("Language"),
    Text<&CountryTokenProperties::government>("Government"),
    Picture<&CountryTokenProperties::bannerImagePath>("BannerImageName", "Tokens"),
    Picture<&CountryTokenProperties::bannerAvatarImagePath>("BannerAvatarImageName", "Tokens"),
    Picture<&CountryTokenProperties::backdropImagePath>("BackdropImageName", "Tokens"),
    Picture<&CountryTokenProperties::flagImagePath>("FlagImageName", "Codex Entries"),
    Text<&CountryTokenProperties::countryColourHexCode>("CountryColourHexCode", Means::Colour),
    Text<&CountryTokenProperties::soundEffect>("SoundEffect", Means::File("Audio/Token SFX/*.wav")),
    Bool<&CountryTokenProperties::isTokenEnabled>("IsTokenEnabled"),
    Bool<&CountryTokenProperties::hasNewStatusEffect>("HasNewStatusEffect"),
    TextList<&CountryTokenProperties::tokenStatusEffects>("StatusEffect", 9,
                                                          Means::Record("TokenStatusEffect")),
    TextList<&CountryTokenProperties::conditionalStatusEffectGroups>(
        "ConditionalStatusEffectGroup", 6, Means::Record("ConditionalTokenStatusEffectGroup")),
};

const RecordKind CountryTokenData::kind = {
    "IsCountryToken",
    New<CountryTokenData>,
    {Block<&CountryTokenData::countryTokenProperties>(), Block<&CountryTokenData::appBundleProperties>()}};

static const UnkeptFields militaryStrength("IsCountryToken",
                                           {
                                               {"MilitaryStrength_Condition_1", Means::Condition},
                                               {"MilitaryStrength_Condition_2", Means::Condition},
                                               {"MilitaryStrength_Condition_3", Means::Condition},
                                               {"MilitaryStrength_Condition_4", Means::Condition},
                                               {"MilitaryStrength_Result_1", Means::Words},
                                               {"MilitaryStrength_Result_2", Means::Words},
                                               {"MilitaryStrength_Result_3", Means::Words},
                                               {"MilitaryStrength_Result_4", Means::Words},
                                           });

CountryTokenProperties::MilitaryStrengthType CountryTokenData::MilitaryStrength() const {
    return CountryTokenProperties::CalculateMilitaryStrength(nameInDatabase);
}

CountryTokenProperties::MilitaryStrengthType
CountryTokenProperties::CalculateMilitaryStrength(const std::string& nameInDatabase) {
    constexpr int slots = 4;
    const auto result = [&](int slot) {
        const std::string title = "MilitaryStrength_Result_" + std::to_string(slot);
        return static_cast<MilitaryStrengthType>(DialogueState::ReadField(nameInDatabase, title).AsInt());
    };

    int conditions = 0;
    for (int slot = 1; slot <= slots; ++slot) {
        const std::string title = "MilitaryStrength_Condition_" + std::to_string(slot);
        const std::string condition = DialogueState::ReadField(nameInDatabase, title).AsText();
        if (::Trimmed(condition).empty())
            continue;
        ++conditions;
        if (ArticyLuaHelper::IsTrue(condition))
            return result(conditions);
    }
    return conditions < slots ? result(conditions + 1) : MilitaryStrengthType::Weak;
}
