#include "online/ui/UserInfoWidget.h"

#include "online/cloud/CloudDocumentManager.h"
#include "online/cloud/UserDataObject.h"
#include "online/ui/CataloguePicture.h"
#include "platform/scene/Description.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/Text.h"
#include "util/DateTimeFormats.h"
#include "util/Managers.h"
#include "util/TimestampExtensions.h"

static const ComponentClass<UserInfoWidget> registration;

void UserInfoWidget::Describe(Description<UserInfoWidget>& description) {
    using Self = UserInfoWidget;
    description.Fields<&Self::editButtons, &Self::profileImage, &Self::affiliationIcon, &Self::username,
                       &Self::levelTitle, &Self::achievementsCount, &Self::affiliation, &Self::lastLogin>();
}

std::string UserInfoWidget::NameOfPlayer() {
    return UserDataObject::Account().IsInitialUsernameSet() ? UserDataObject::PublicUser().Username()
                                                            : "Guest";
}

void UserInfoWidget::OnSwitchedOn() {
    UserDataObject::Account().Follow(this, &UserInfoWidget::Setup);
    UserDataObject::PublicUser().Follow(this, &UserInfoWidget::Setup);
    Setup();
}

void UserInfoWidget::OnSwitchedOff() {
    UserDataObject::Account().Unfollow(this, &UserInfoWidget::Setup);
    UserDataObject::PublicUser().Unfollow(this, &UserInfoWidget::Setup);
}

void UserInfoWidget::Setup() {
    const PublicUserData& user = UserDataObject::PublicUser();
    const Ref<CloudDocumentManager> documents = Managers::Instance()->CloudDocumentManager();
    if (!documents)
        return;
    username->SetText(NameOfPlayer());
    levelTitle->SetText(user.Title());
    achievementsCount->SetText(std::to_string(user.UnlockedAchievements().size()));
    const auto* chosen = documents->Affiliations()->Find(user.AffiliationId());
    affiliation->SetText(chosen ? chosen->title : "");
    lastLogin->SetText(DateTimeFormats::ToFriendlyFormat(
        TimestampExtensions::ToLocalTime(UserDataObject::Account().LastLogin())));
    documents->ProfileImages()->LoadProfileImage(user.ProfilePictureId(), profileImage->Expect());
    documents->Affiliations()->LoadAffiliationImage(user.AffiliationId(), affiliationIcon->Expect());
}

void UserInfoWidget::SetEditButtonsEnabled(bool enable) {
    for (const Ref<SceneObject>& button : editButtons)
        button->SetActive(enable);
}
