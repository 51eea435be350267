#include "ui/story/ContinuePrompt.h"

#include "platform/scene/Description.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/Time.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/RectTransform.h"

#include <cmath>

static const ComponentClass<ContinuePrompt> registration;

// Each one draws anew and shows a frame: too many to be seen, and a third of what every frame would cost.
static constexpr float opacitySteps = 25.0f;

// Nobody reads one line for longer: the game was left open, and then its picture costs nothing.
static constexpr double secondsOfBreathing = 120.0;

void ContinuePrompt::Describe(Description<ContinuePrompt>& description) {
    using Self = ContinuePrompt;
    description.Fields<&Self::continueText, &Self::continueTextGroup, &Self::continueTextFade,
                       &Self::continueTextScale>();
}

void ContinuePrompt::Show() {
    Object().SetActive(true);
    Tween::Scale(continueText, glm::vec3(1.0f), continueTextScale);
    breathing.Stop();
    continueTextGroup->SetOpacity(1.0f);
    const double end = Time::Seconds() + secondsOfBreathing;
    breathing = Tween::Value(this, "breathing", 1.0f, 0.7f, continueTextFade, [this, end](float opacity) {
        const float stepped = std::round(opacity * opacitySteps) / opacitySteps;
        continueTextGroup->SetOpacity(Time::Seconds() < end ? stepped : 1.0f);
    });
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
