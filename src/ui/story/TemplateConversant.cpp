#include "ui/story/TemplateConversant.h"

#include "core/startup/GameManager.h"
#include "core/util/AssetLoader.h"
#include "core/util/StringExtensions.h"
#include "narrative/ArticyDataManager.h"
#include "narrative/records/CharacterData.h"
#include "narrative/records/StoryPackData.h"
#include "platform/graphics/Texture.h"
#include "platform/scene/Description.h"
#include "platform/tween/Tween.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/Image.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/Text.h"
#include "ui/framework/Panels.h"
#include "ui/hud/CodexPanel.h"
#include "ui/story/PortraitPanel.h"

static const ComponentClass<TemplateConversant> registration("TemplateConversant");

static constexpr int orderOverNeighbours = 10;

static Ref<StoryPackData> FindPackLedBy(const std::string& name) {
    for (const Ref<StoryPackData>& storyPack : ArticyDataManager::StoryPackData())
        if (storyPack->storyPackProperties.leaderName == name)
            return storyPack;
    return nullptr;
}

void TemplateConversant::Describe(Description<TemplateConversant>& description) {
    description.Field("conversantImage", &TemplateConversant::conversantImage)
        .Field("portraitPanel", &TemplateConversant::portraitPanel)
        .Field("portraitContainer", &TemplateConversant::portraitContainer)
        .Field("canvasGroup", &TemplateConversant::canvasGroup)
        .Field("canvas", &TemplateConversant::canvas)
        .Field("speakerMark", &TemplateConversant::speakerMark)
        .Field("defaultSize", &TemplateConversant::defaultSize)
        .Field("activatedSize", &TemplateConversant::activatedSize)
        .Field("nameHeight", &TemplateConversant::nameHeight)
        .Field("tooltipTitle", &TemplateConversant::tooltipTitle)
        .Field("tooltipSubtitle", &TemplateConversant::tooltipSubtitle)
        .Field("showSettings", &TemplateConversant::showSettings)
        .Field("hideSettings", &TemplateConversant::hideSettings)
        .Operation("OnClick", &TemplateConversant::OnClick);
}

void TemplateConversant::Setup(const Ref<CharacterData>& characterData) {
    currentCharacterData = characterData;
    ShowPortrait();
    RectTransform::Of(Object()).SetPreferredSize(glm::vec2(0.0f));
    canvasGroup->SetOpacity(0.0f);
    canvas->SetSortingOrder(0);
    speakerMark->SetActive(false);
    tooltipTitle->SetText(StringExtensions::ToVariableFormatted(characterData->CharacterName()));
    const std::string title = StringExtensions::ToVariableFormatted(characterData->CharacterTitle());
    tooltipSubtitle->SetText(title);
    tooltipSubtitle->Object().SetActive(!title.empty());
    Show();
}

void TemplateConversant::ShowPortrait() {
    const CharacterProperties& character = currentCharacterData->characterProperties;
    const Ref<StoryPackData> ledPack = FindPackLedBy(character.name);
    portraitContainer->SetActive(static_cast<bool>(ledPack));
    conversantImage->Object().SetActive(!ledPack);
    if (ledPack)
        return portraitPanel->Setup(ledPack, false);
    const std::string& path = character.portraitImagePath;
    conversantImage->SetPicture(AssetLoader::LoadAsset<Texture>(path, AssetLoader::FileExtension::PNG));
}

void TemplateConversant::Hide() {
    speakerMark->SetActive(false);
    Resize(0.0f, 0.0f, hideSettings);
}

void TemplateConversant::ActivateConversant() {
    speakerMark->SetActive(true);
    Resize(activatedSize, 1.0f, showSettings);
}

void TemplateConversant::DeactivateConversant() {
    speakerMark->SetActive(false);
    Resize(defaultSize, 1.0f, showSettings);
}

void TemplateConversant::Resize(float size, float opacity, const AnimationSettings& settings) {
    const float height = size > 0.0f ? size + nameHeight : 0.0f;
    Tween::PreferredSize(&RectTransform::Of(Object()), {size, height}, settings);
    Tween::Fade(canvasGroup, opacity, settings);
}

void TemplateConversant::OnClick() {
    const Ref<::CodexPanel> codex = Panels::Instance()->CodexPanel();
    if (codex && currentCharacterData && !currentCharacterData->characterProperties.noCodexEntry)
        codex->GoToCodexEntryByTitle(currentCharacterData->CharacterName());
}

void TemplateConversant::OnPointerEnter(const PointerEvent&) {
    canvas->SetSortingOrder(orderOverNeighbours);
}

void TemplateConversant::OnPointerExit(const PointerEvent&) {
    canvas->SetSortingOrder(0);
}

void TemplateConversant::OnSelect() {
    if (GameManager::Instance()->IsCurrentInputGamepad())
        canvas->SetSortingOrder(orderOverNeighbours);
}

void TemplateConversant::OnDeselect() {
    if (GameManager::Instance()->IsCurrentInputGamepad())
        canvas->SetSortingOrder(0);
}
