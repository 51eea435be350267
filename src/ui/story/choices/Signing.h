#pragma once

#include "platform/scene/Component.h"
#include "platform/scene/Sequence.h"
#include "platform/tween/AnimationSettings.h"
#include "platform/ui/LayoutWatch.h"

#include <glm/vec2.hpp>

class CanvasGroup;
class RectTransform;
class Signature;
class Text;

// The foot of a paper that the president signs: the line with the name, the pen that lies ready, the
// signature and the seal.
class Signing : public Component {
public:
    static void Describe(Description<Signing>& description);

    void Setup(bool isSigned);
    // The pen writes, the seal falls, and there is a moment to look at it.
    Sequence Sign();

    // From above onto the paper.
    static void Stamp(const Ref<CanvasGroup>& seal, const AnimationSettings& settings);

protected:
    void OnCreated() override;
    void OnLateFrame() override;

private:
    Sequence Write();
    void ShowSigner();

    Ref<RectTransform> foot; // all but the name
    Ref<Text> countryText;   // at the head of the paper
    Ref<Text> signerText;
    Ref<Signature> signatureImage;
    Ref<RectTransform> pen;
    Ref<CanvasGroup> stamp;
    float signatureAnimationTime = 1.2f;
    AnimationSettings penSettings;
    AnimationSettings stampSettings;
    float stampedTime = 0.6f; // for a look at the signed paper
    glm::vec2 restingPlace{0.0f};
    LayoutWatch layout;
};
