#include "ui/story/ContinuePrompt.h"

#include "platform/scene/Description.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/RectTransform.h"

static const ComponentClass<ContinuePrompt> registration("ContinuePrompt");

void ContinuePrompt::Describe(Description<ContinuePrompt>& description) {
    description.Field("continueText", &ContinuePrompt::continueText)
        .Field("continueTextGroup", &ContinuePrompt::continueTextGroup)
        .Field("continueTextFade", &ContinuePrompt::continueTextFade)
        .Field("continueTextScale", &ContinuePrompt::continueTextScale);
}

void ContinuePrompt::Show() {
    Object().SetActive(true);
    Tween::Scale(continueText, glm::vec3(1.0f), continueTextScale);
    breathing.Stop();
    continueTextGroup->SetOpacity(1.0f);
    breathing = Tween::Fade(continueTextGroup, 0.25f, continueTextFade);
    breathing.LoopForever(LoopKind::BackAndForth);
}

void ContinuePrompt::Hide() {
    Object().SetActive(false);
}

void ContinuePrompt::Click() {
    Tween::Scale(continueText, {1.0f, 0.8f, 1.0f}, continueTextScale)
        .Then([text = continueText, settings = continueTextScale] {
            if (text)
                Tween::Scale(text, glm::vec3(1.0f), settings);
        });
}
