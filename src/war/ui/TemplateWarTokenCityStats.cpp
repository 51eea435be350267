#include "war/ui/TemplateWarTokenCityStats.h"

#include "platform/scene/Description.h"
#include "platform/tween/Tween.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/Text.h"
#include "ui/framework/panels/Panels.h"
#include "war/ui/WarNumber.h"
#include "war/ui/WarObjectivePanel.h"
#include "war/units/WarToken.h"

static const ComponentClass<TemplateWarTokenCityStats> registration;

void TemplateWarTokenCityStats::Describe(Description<TemplateWarTokenCityStats>& description) {
    using Self = TemplateWarTokenCityStats;
    description
        .Fields<&Self::cityName, &Self::defenceValue, &Self::organizationValue, &Self::playerBackground,
                &Self::enemyBackground, &Self::canvasGroup, &Self::animationSettings>();
}

static int ShelterOf(const WarToken& city) {
    if (city.IsBombed())
        return -1;
    return city.IsSupplied() || city.IsAirSupported() ? 1 : 0;
}

void TemplateWarTokenCityStats::Setup(const Ref<WarToken>& city) {
    currentWarToken = city;
    cityName->SetText(city->Type().unitName);
    playerBackground->SetActive(city->IsPlayers());
    enemyBackground->SetActive(!city->IsPlayers());
    WarNumber::Show(*defenceValue, city->GetCurrentDefence(), ShelterOf(*city));
    WarNumber::Show(*organizationValue, city->GetRemainingOrganization(), 0);
}

void TemplateWarTokenCityStats::Show() {
    if (isShowing)
        return;
    isShowing = true;
    Tween::Fade(canvasGroup, 1.0f, animationSettings);
    if (const Ref<WarObjectivePanel> objectives = Panels::Instance()->WarObjectivePanel())
        objectives->Hide(currentWarToken->GetCurrentWarTile());
}

void TemplateWarTokenCityStats::Hide() {
    if (!isShowing)
        return;
    isShowing = false;
    Tween::Fade(canvasGroup, 0.0f, animationSettings);
    const Ref<WarObjectivePanel> objectives = Panels::Instance()->WarObjectivePanel();
    if (objectives && currentWarToken)
        objectives->Show(currentWarToken->GetCurrentWarTile());
}

std::optional<glm::vec3> TemplateWarTokenCityStats::PlaceOnMap() const {
    return PlaceOf(currentWarToken);
}
