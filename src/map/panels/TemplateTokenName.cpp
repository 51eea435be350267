#include "map/panels/TemplateTokenName.h"

#include "map/Token.h"
#include "narrative/records/map/TokenData.h"
#include "platform/scene/Description.h"
#include "platform/tween/Tween.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/Text.h"
#include "ui/framework/panels/PanelPositionHelper.h"
#include "ui/framework/panels/Panels.h"
#include "ui/framework/texts/StringExtensions.h"
#include "ui/hud/BottomLeftPanel.h"

#include <algorithm>
#include <cmath>

static const ComponentClass<TemplateTokenName> registration;

void TemplateTokenName::Describe(Description<TemplateTokenName>& description) {
    using Self = TemplateTokenName;
    description.Fields<&Self::nameText, &Self::gamepadSign, &Self::offset, &Self::emphasis,
                       &Self::emphasisSettings>();
}

void TemplateTokenName::Setup(const Ref<Token>& newToken) {
    token = newToken;
    Write();
}

void TemplateTokenName::Write() {
    if (const Ref<TokenData> data = token->GetTokenData())
        nameText->SetText(StringExtensions::ToVariableFormatted(data->Title()));
}

void TemplateTokenName::SetEmphasis(bool isOn) {
    constexpr float gap = 8.0f;
    gamepadSign->Object().SetActive(isOn);
    const Rectangle end = nameText->CaretAt(nameText->CharacterCount());
    gamepadSign->SetLocalPosition({end.high.x + gap, end.Center().y, 0.0f});
    Tween::Scale(&Transform(), glm::vec3(isOn ? emphasis : 1.0f), emphasisSettings);
}

void TemplateTokenName::Place() {
    const bool isOnMap = token && token->Object().IsActiveInTree();
    Object().SetActive(isOnMap);
    if (!isOnMap)
        return;
    PanelPositionHelper::ShowOnTransform(RectTransform::Of(Object()), token->Transform(), {0.0f, offset});
    MakeRoomForPlate();
}

// The president's name may lie over it: then it stands under its token's right half.
void TemplateTokenName::MakeRoomForPlate() {
    constexpr float gap = 10.0f;
    const Ref<BottomLeftPanel> corner = Panels::Instance()->BottomLeftPanel();
    if (!corner)
        return;
    RectTransform& rect = RectTransform::Of(Object());
    const glm::vec2 plate = rect.ParentRect()->FromScreen(corner->PlateCorner());
    const glm::vec2 place = rect.LocalPosition();
    const float half = nameText->PreferredWidth() * 0.5f;
    const bool isAbove = place.y - rect.Height() > plate.y;
    const float hidden = isAbove ? 0.0f : std::clamp(plate.x + gap - place.x + half, 0.0f, half);
    rect.SetPivot({0.5f - hidden / rect.Width(), rect.Pivot().y});
}

// Its place is wider than most names.
bool TemplateTokenName::IsAt(glm::vec2 place) const {
    const RectTransform& rect = RectTransform::Of(Object());
    const float written = std::min(nameText->PreferredWidth() / rect.Width(), 1.0f);
    const Rectangle area = rect.WorldArea();
    return Object().IsActiveInTree() && area.Contains(place) &&
           std::abs(place.x - area.Center().x) < written * 0.5f * (area.high.x - area.low.x);
}
