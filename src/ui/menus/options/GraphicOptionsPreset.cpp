#include "ui/menus/options/GraphicOptionsPreset.h"

template <>
struct EnumNames<AntiAliasingMultisampling> {
    static constexpr std::pair<const char*, AntiAliasingMultisampling> names[] = {
        {"High", AntiAliasingMultisampling::High},
        {"Medium", AntiAliasingMultisampling::Medium},
        {"Low", AntiAliasingMultisampling::Low},
        {"None", AntiAliasingMultisampling::None}};
};
template <>
struct EnumNames<TextureQualityState> {
    static constexpr std::pair<const char*, TextureQualityState> names[] = {
        {"High", TextureQualityState::High},
        {"Medium", TextureQualityState::Medium},
        {"Low", TextureQualityState::Low}};
};
template <>
struct EnumNames<ShadowQualityState> {
    static constexpr std::pair<const char*, ShadowQualityState> names[] = {
        {"High", ShadowQualityState::High},
        {"Low", ShadowQualityState::Low},
        {"None", ShadowQualityState::None}};
};
template <>
struct EnumNames<VSyncState> {
    static constexpr std::pair<const char*, VSyncState> names[] = {{"Off", VSyncState::Off},
                                                                   {"On", VSyncState::On}};
};
template <>
struct EnumNames<SSAOState> {
    static constexpr std::pair<const char*, SSAOState> names[] = {{"Off", SSAOState::Off},
                                                                  {"On", SSAOState::On}};
};
template <>
struct EnumNames<LightingQualityState> {
    static constexpr std::pair<const char*, LightingQualityState> names[] = {
        {"High", LightingQualityState::High}, {"Low", LightingQualityState::Low}};
};
template <>
struct EnumNames<PostProcessingState> {
    static constexpr std::pair<const char*, PostProcessingState> names[] = {
        {"On", PostProcessingState::On}, {"Off", PostProcessingState::Off}};
};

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
