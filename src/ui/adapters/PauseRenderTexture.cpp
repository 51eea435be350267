#include "ui/adapters/PauseRenderTexture.h"

#include "platform/scene/Description.h"
#include "platform/ui/Image.h"
#include "platform/ui/RectTransform.h"
#include "ui/framework/panels/Panels.h"

static const ComponentClass<PauseRenderTexture> registration;
static const PanelClass<PauseRenderTexture> slot;

void PauseRenderTexture::Describe(Description<PauseRenderTexture>& description) {
    description.Fields<&PauseRenderTexture::pauseImage>();
}

void PauseRenderTexture::TogglePauseRenderTexture(bool state, const Ref<Texture>& texture) {
    pauseImage->Object().SetActive(state);
    pauseImage->SetPicture(state ? texture : nullptr);
}

glm::vec2 PauseRenderTexture::GetRectTransformSize() const {
    return RectTransform::Of(Object()).Size();
}
