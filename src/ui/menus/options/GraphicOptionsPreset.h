#pragma once

#include "platform/assets/DataAsset.h"

#include <string>

// The enumerations of the graphics options, stored by value. Mind that On is not always 1.
enum class AntiAliasingMultisampling { High = 0, Medium = 1, Low = 2, None = 3 };
enum class TextureQualityState { High = 0, Medium = 1, Low = 2 };
enum class ShadowQualityState { High = 0, Low = 1, None = 2 };
enum class RenderScaleState { High = 0, Medium = 1, Low = 2 };
enum class VSyncState { Off = 0, On = 1 };
enum class SSAOState { Off = 0, On = 1 };
enum class LightingQualityState { High = 0, Low = 1 };
enum class PostProcessingState { On = 0, Off = 1 };

// The parts of one level of graphics quality, from assets/settings/graphics/.
class GraphicOptionsPreset : public DataAsset<GraphicOptionsPreset> {
public:
    static void Describe(Description<GraphicOptionsPreset>& description);

    std::string presetName;
    AntiAliasingMultisampling antiAliasingQuality = AntiAliasingMultisampling::None;
    TextureQualityState textureQuality = TextureQualityState::High;
    ShadowQualityState shadowQuality = ShadowQualityState::High;
    VSyncState vsyncState = VSyncState::On;
    SSAOState ssAOState = SSAOState::Off;
    LightingQualityState lightingQuality = LightingQualityState::High;
    PostProcessingState postProcessingState = PostProcessingState::On;
};
