#include "war/ui/WarContextualHoverPanel.h"

#include "platform/scene/Description.h"
#include "platform/tween/Tween.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/Image.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/Text.h"
#include "ui/framework/looks/StoryPicture.h"
#include "ui/framework/panels/Panels.h"
#include "util/SContentCreator.h"
#include "war/operations/WarOperationManager.h"
#include "war/ui/ContextualEffects.h"
#include "war/ui/TemplateContextualEffect.h"
#include "war/units/WarToken.h"

#include <algorithm>
#include <utility>

static const ComponentClass<WarContextualHoverPanel> registration;
static const PanelClass<WarContextualHoverPanel> slot;

void WarContextualHoverPanel::Describe(Description<WarContextualHoverPanel>& description) {
    using Self = WarContextualHoverPanel;
    description.Fields<&Self::canvasGroup, &Self::playerHeaderBackground, &Self::enemyHeaderBackground,
                       &Self::unitIcon, &Self::headerText, &Self::subHeaderText, &Self::cityDefenceValueText,
                       &Self::defaultDefenceColor, &Self::suppliedDefenceColor, &Self::imageContainer,
                       &Self::image, &Self::templateContextualEffect, &Self::contextualEffectsContainer,
                       &Self::animationSettings>();
}

void WarContextualHoverPanel::Setup(const Ref<WarToken>& unit) {
    if (!unit)
        return;
    currentUnit = unit;
    FillHeader(*unit);
    FillEffects(*unit);
    StayAboveStrip();
    Fade(true);
}

void WarContextualHoverPanel::Refresh(const Ref<WarToken>& unit) {
    hasChanged = hasChanged || (isShowing && unit == currentUnit);
}

// One order changes much in a frame.
void WarContextualHoverPanel::OnLateFrame() {
    if (std::exchange(hasChanged, false) && isShowing && currentUnit && !currentUnit->IsDead())
        Setup(currentUnit);
}

void WarContextualHoverPanel::FillHeader(const WarToken& unit) {
    playerHeaderBackground->SetActive(unit.IsPlayers());
    enemyHeaderBackground->SetActive(!unit.IsPlayers());
    unitIcon->SetPicturePath(StoryPicture::PathOf("Icons/" + unit.Type().deploymentIcon));
    headerText->SetText(unit.Type().unitName);
    subHeaderText->SetText(std::string(unit.IsPlayers() ? "Player" : "Enemy") +
                           (unit.IsCity() ? " City" : " Unit"));
    cityDefenceValueText->SetText(std::to_string(unit.GetCurrentDefence()));
    cityDefenceValueText->SetColor(unit.IsSupplied() ? suppliedDefenceColor : defaultDefenceColor);
    if (!imageContainer)
        return; // phones have no room for it
    imageContainer->SetActive(!unit.Type().unitImage.empty());
    image->SetPicturePath(StoryPicture::PathOf(unit.Type().unitImage));
}

void WarContextualHoverPanel::FillEffects(const WarToken& unit) {
    SContentCreator::RemoveAllInstances(*contextualEffectsContainer, instantiatedContextualEffects);
    for (const auto& [name, description] : ContextualEffects::Of(unit))
        SContentCreator::GetInstance(*templateContextualEffect, *contextualEffectsContainer,
                                     instantiatedContextualEffects)
            .Setup(name, description);
}

// Whoever is under everything at once has a smaller card.
void WarContextualHoverPanel::StayAboveStrip() {
    // With the distances below and above it. The exercise has a button more there.
    const float heightOfStrip = WarOperationManager::IsTutorial() ? 236.0f : 180.0f;
    RectTransform& card = RectTransform::Of(Object());
    const float room = card.ParentRect()->Height() + card.AnchoredPosition().y - heightOfStrip;
    card.SetLocalScale(glm::vec3(std::min(1.0f, room / card.Height())));
}

void WarContextualHoverPanel::Hide() {
    Fade(false);
}

void WarContextualHoverPanel::Fade(bool isIn) {
    if (isIn != std::exchange(isShowing, isIn))
        Tween::Fade(canvasGroup, isIn ? 1.0f : 0.0f, animationSettings);
}
