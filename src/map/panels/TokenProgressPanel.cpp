#include "map/panels/TokenProgressPanel.h"

#include "map/Token.h"
#include "map/TokenManager.h"
#include "map/panels/TemplateTokenProgress.h"
#include "narrative/ArticyDataManager.h"
#include "narrative/records/map/TokenData.h"
#include "narrative/records/map/TokenStatusEffectData.h"
#include "platform/graphics/Camera.h"
#include "platform/scene/Description.h"
#include "platform/tween/AnimationSettings.h"
#include "platform/ui/CanvasGroup.h"
#include "ui/framework/panels/PanelMotion.h"
#include "ui/framework/panels/Panels.h"
#include "util/Managers.h"
#include "util/SContentCreator.h"

static const ComponentClass<TokenProgressPanel> registration;
static const PanelClass<TokenProgressPanel> slot;

static constexpr AnimationSettings atOnce{0.0f};

// Those that have a progress, running or finished.
static std::vector<Ref<TokenStatusEffectData>> FindAssignments(const TokenData& token) {
    std::vector<Ref<TokenStatusEffectData>> assignments;
    for (const std::string& name : token.TokenStatusEffects()) {
        const Ref<TokenStatusEffectData> effect = ArticyDataManager::Find<TokenStatusEffectData>(name);
        if (effect && effect->ProgressPercentage() >= 0 && effect->ProgressPercentage() <= 100)
            assignments.push_back(effect);
    }
    return assignments;
}

void TokenProgressPanel::Describe(Description<TokenProgressPanel>& description) {
    description.Fields<&TokenProgressPanel::canvasGroup, &TokenProgressPanel::templateTokenProgress,
                       &TokenProgressPanel::progressContentHolder>();
}

void TokenProgressPanel::OnSwitchedOn() {
    Camera::OnUpdated().Add(this, &TokenProgressPanel::PlaceBlocks);
}

void TokenProgressPanel::Setup() {
    if (!rebuilding.IsRunning())
        rebuilding = Rebuild();
}

Sequence TokenProgressPanel::Rebuild() {
    co_await NextFrame();
    SContentCreator::RemoveAllInstances(*progressContentHolder, instantiatedTokenProgress, true);
    for (const Ref<Token>& token : Managers::Instance()->TokenManager()->GetAllTokens())
        AddBlock(token);
    PlaceBlocks();
    Show();
}

void TokenProgressPanel::AddBlock(const Ref<Token>& token) {
    const Ref<TokenData> data = token->GetTokenData();
    if (!data || !data->CarriesStatusEffects())
        return;
    const std::vector<Ref<TokenStatusEffectData>> assignments = FindAssignments(*data);
    if (assignments.empty())
        return;
    TemplateTokenProgress& block = SContentCreator::GetInstance(
        *templateTokenProgress, *progressContentHolder, instantiatedTokenProgress);
    block.Object().SetName(token->GetTokenDataEntityName() + " Progress");
    block.Setup(token, assignments);
}

void TokenProgressPanel::PlaceBlocks() {
    for (const Ref<TemplateTokenProgress>& block : instantiatedTokenProgress)
        block->Place();
}

void TokenProgressPanel::Show() {
    isShowing = true;
    PanelMotion::Fade(canvasGroup, true, atOnce);
}

void TokenProgressPanel::Hide() {
    isShowing = false;
    PanelMotion::Fade(canvasGroup, false, atOnce);
}
