#include "online/cloud/AffiliationsData.h"

#include "online/cloud/PictureCatalogue.h"
#include "online/cloud/UserDataObject.h"
#include "platform/scene/Description.h"

namespace {

using Catalogue = PictureCatalogue<AffiliationsData::AffiliationConfig>;

const Catalogue catalogue = {.folder = "Icons/",
                             .defaultId = PublicUserData::defaultAffiliationId,
                             .unknownEntry = "Cant find affiliation config by id: ",
                             .missingImage = "Cant find affiliation image. Setting to default.",
                             .chooseDefault = [] {
                                 UserDataObject::PublicUser().SetAffiliationId(
                                     PublicUserData::defaultAffiliationId);
                             }};

} // namespace

void AffiliationsData::AffiliationConfig::Describe(Description<AffiliationConfig>& description) {
    using Self = AffiliationConfig;
    description.Fields<&Self::id, &Self::imagePath, &Self::title, &Self::isDefault>();
}

void AffiliationsData::Describe(Description<AffiliationsData>& description) {
    description.Fields<&AffiliationsData::AffiliationConfigs>();
}

const AffiliationsData::AffiliationConfig* AffiliationsData::Find(const std::string& id) const {
    return Catalogue::Find(AffiliationConfigs, id);
}

void AffiliationsData::LoadAffiliationImage(const std::string& id, const OnLoad& onLoad) const {
    catalogue.Load(AffiliationConfigs, id, onLoad);
}

void AffiliationsData::LoadAffiliationImage(const AffiliationConfig& config, const OnLoad& onLoad) const {
    catalogue.Load(AffiliationConfigs, config, onLoad);
}
