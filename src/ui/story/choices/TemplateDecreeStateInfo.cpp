#include "ui/story/choices/TemplateDecreeStateInfo.h"

#include "platform/scene/Description.h"
#include "platform/ui/Text.h"

static const ComponentClass<TemplateDecreeStateInfo> registration;

void TemplateDecreeStateInfo::Describe(Description<TemplateDecreeStateInfo>& description) {
    using Self = TemplateDecreeStateInfo;
    description.Fields<&Self::decreeStateInfoText, &Self::errorIcon, &Self::enactedIcon, &Self::readyIcon>();
}

void TemplateDecreeStateInfo::Setup(DecreeStateInfoType type, const std::string& text) {
    errorIcon->SetActive(type == DecreeStateInfoType::Error);
    enactedIcon->SetActive(type == DecreeStateInfoType::Enacted);
    readyIcon->SetActive(type == DecreeStateInfoType::Ready);
    decreeStateInfoText->SetText(text);
}
