#include "ui/story/choices/TemplateDecreeStateInfo.h"

#include "platform/scene/Description.h"
#include "platform/ui/Text.h"

static const ComponentClass<TemplateDecreeStateInfo> registration("TemplateDecreeStateInfo");

void TemplateDecreeStateInfo::Describe(Description<TemplateDecreeStateInfo>& description) {
    description.Field("decreeStateInfoText", &TemplateDecreeStateInfo::decreeStateInfoText)
        .Field("errorIcon", &TemplateDecreeStateInfo::errorIcon)
        .Field("enactedIcon", &TemplateDecreeStateInfo::enactedIcon)
        .Field("readyIcon", &TemplateDecreeStateInfo::readyIcon);
}

void TemplateDecreeStateInfo::Setup(DecreeStateInfoType type, const std::string& text) {
    errorIcon->SetActive(type == DecreeStateInfoType::Error);
    enactedIcon->SetActive(type == DecreeStateInfoType::Enacted);
    readyIcon->SetActive(type == DecreeStateInfoType::Ready);
    decreeStateInfoText->SetText(text);
}
