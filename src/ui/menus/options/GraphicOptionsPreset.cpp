#include "ui/menus/options/GraphicOptionsPreset.h"

void GraphicOptionsPreset::Describe(Description<GraphicOptionsPreset>& description) {
    description.Field("presetName", &GraphicOptionsPreset::presetName)
        .Field("antiAliasingQuality", &GraphicOptionsPreset::antiAliasingQuality)
        .Field("textureQuality", &GraphicOptionsPreset::textureQuality)
        .Field("shadowQuality", &GraphicOptionsPreset::shadowQuality)
        .Field("vsyncState", &GraphicOptionsPreset::vsyncState)
        .Field("ssAOState", &GraphicOptionsPreset::ssAOState)
        .Field("lightingQuality", &GraphicOptionsPreset::lightingQuality)
        .Field("postProcessingState", &GraphicOptionsPreset::postProcessingState);
}
