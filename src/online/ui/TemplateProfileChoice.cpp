#include "online/ui/TemplateProfileChoice.h"

#include "online/ui/CataloguePicture.h"
#include "platform/scene/Description.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/Text.h"
#include "platform/ui/Toggle.h"

static const ComponentClass<TemplateProfileChoice> registration;

void TemplateProfileChoice::Describe(Description<TemplateProfileChoice>& description) {
    using Self = TemplateProfileChoice;
    description.Fields<&Self::toggle, &Self::picture, &Self::title, &Self::lockedRectTransform>()
        .Operations<&Self::OnValueChanged>();
}

void TemplateProfileChoice::Setup(const Ref<ProfileChoices>& page, const ProfileChoices::Choice& offered,
                                  bool isChosen) {
    choices = page;
    choice = offered;
    Object().SetName(choice.id);
    choice.load(picture->Expect());
    lockedRectTransform->SetActive(!choice.isUnlocked);
    if (title)
        title->SetText(choice.isUnlocked ? choice.title : "Locked");
    toggle->SetValueSilently(isChosen);
    if (isChosen)
        choices->OnSelected(choice);
}

void TemplateProfileChoice::OnValueChanged(bool isOn) {
    if (isOn)
        choices->OnSelected(choice);
}
