#include "online/cloud/ProfileImagesData.h"

#include "online/cloud/PictureCatalogue.h"
#include "online/cloud/UserDataObject.h"
#include "platform/scene/Description.h"

namespace {

using Catalogue = PictureCatalogue<ProfileImagesData::ProfileImageConfig>;

const Catalogue catalogue = {.folder = "Portraits/",
                             .defaultId = PublicUserData::defaultProfilePictureId,
                             .unknownEntry = "Cant find profile picture config by id: ",
                             .missingImage = "Cant find profile picture image. Setting to default.",
                             .chooseDefault = [] {
                                 UserDataObject::PublicUser().SetProfilePictureId(
                                     PublicUserData::defaultProfilePictureId);
                             }};

} // namespace

void ProfileImagesData::ProfileImageConfig::Describe(Description<ProfileImageConfig>& description) {
    using Self = ProfileImageConfig;
    description.Fields<&Self::id, &Self::imagePath, &Self::title, &Self::subtitle, &Self::isDefault>();
}

void ProfileImagesData::Describe(Description<ProfileImagesData>& description) {
    description.Fields<&ProfileImagesData::ProfileImagesConfigs>();
}

const ProfileImagesData::ProfileImageConfig* ProfileImagesData::Find(const std::string& id) const {
    return Catalogue::Find(ProfileImagesConfigs, id);
}

void ProfileImagesData::LoadProfileImage(const std::string& id, const OnLoad& onLoad) const {
    catalogue.Load(ProfileImagesConfigs, id, onLoad);
}

void ProfileImagesData::LoadProfileImage(const ProfileImageConfig& config, const OnLoad& onLoad) const {
    catalogue.Load(ProfileImagesConfigs, config, onLoad);
}
