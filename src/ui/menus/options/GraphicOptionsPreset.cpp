#include "ui/menus/options/GraphicOptionsPreset.h"

void GraphicOptionsPreset::Describe(Description<GraphicOptionsPreset>& description) {
    using Self = GraphicOptionsPreset;
    description
        .Fields<&Self::presetName, &Self::antiAliasingQuality, &Self::textureQuality, &Self::shadowQuality,
                &Self::vsyncState, &Self::ssAOState, &Self::lightingQuality, &Self::postProcessingState>();
}
