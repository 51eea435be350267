#include "ui/menus/options/OptionsManager.h"

#include "core/settings/LocalPlayerSettings.h"
#include "platform/assets/Assets.h"
#include "platform/audio/Audio.h"
#include "platform/device/Device.h"
#include "platform/dialogue/DialogueState.h"
#include "platform/graphics/Font.h"
#include "platform/graphics/FontLibrary.h"
#include "platform/graphics/Light.h"
#include "platform/graphics/Renderer.h"
#include "platform/graphics/Screen.h"
#include "platform/scene/Console.h"
#include "platform/scene/Description.h"
#include "platform/scene/EnumName.h"
#include "platform/ui/Text.h"
#include "ui/framework/looks/ScalableCanvas.h"
#include "ui/framework/panels/Panels.h"
#include "ui/menus/options/FontChangeHandler.h"
#include "ui/menus/options/FontSizeChangeHandler.h"
#include "util/Log.h"
#include "util/Managers.h"
#include "util/Platform.h"

#include <algorithm>
#include <cmath>
#include <cstddef>
#include <exception>
#include <type_traits>
#include <utility>

static const ComponentClass<OptionsManager> registration;
static const ManagerClass<OptionsManager> slot;

static constexpr int minResolutionWidth = 640;
static constexpr int minResolutionHeight = 480;

void OptionsManager::Describe(Description<OptionsManager>& description) {
    using Self = OptionsManager;
    description.Field("graphicPresets", &Self::graphicPresetFiles)
        .Fields<&Self::referenceResolution, &Self::minScaleResolution, &Self::dyslexicFamily,
                &Self::sansFamily>();
}

Ref<OptionsManager> OptionsManager::Find() {
    const Ref<Managers> managers = Managers::Instance();
    return managers ? managers->OptionsManager() : nullptr;
}

void OptionsManager::Initialize() {
    graphicPresets.clear();
    for (const AssetPath& file : graphicPresetFiles)
        if (auto preset = Assets::Load<GraphicOptionsPreset>(file))
            graphicPresets.push_back(std::move(preset));
    UpdateAvailableResolutions();
    SetEnglish();
    LoadOptions();
    SetupAllTextFonts();
}

// --- the table

template <auto getter, auto setter>
static OptionsManager::Option Row(const char* key, float lowest, float highest,
                                  float (*initially)(const OptionsManager&), OptionsManager::Offer offer) {
    using Value = std::invoke_result_t<decltype(getter), const OptionsManager&>;
    return {key,
            lowest,
            highest,
            !std::is_floating_point_v<Value>,
            [](const OptionsManager& options) { return static_cast<float>((options.*getter)()); },
            [](OptionsManager& options, float value) { (options.*setter)(static_cast<Value>(value)); },
            initially,
            std::move(offer)};
}

// A part of the graphics presets.
template <auto getter, auto setter, auto part>
static OptionsManager::Option PresetRow(const char* key, float highest, OptionsManager::Offer offer = {}) {
    OptionsManager::Option row = Row<getter, setter>(
        key, 0, highest,
        [](const OptionsManager& options) { return static_cast<float>(options.Preset().*part); },
        std::move(offer));
    row.inPreset = [](const GraphicOptionsPreset& preset) { return static_cast<float>(preset.*part); };
    return row;
}

static OptionsManager::Option OnDesktops(OptionsManager::Option row) {
    row.isForDesktops = true;
    return row;
}

template <int value>
static float Always(const OptionsManager&) {
    return value;
}

static float OwnPreset(const OptionsManager&) {
    if (!Platform::IsMobile())
        return 0;
    return Device::GraphicsMemory() > 1024 ? 1 : 2;
}

static float OwnRenderScale(const OptionsManager&) {
    if (!Platform::IsMobile())
        return static_cast<float>(RenderScaleState::High);
    return static_cast<float>(Device::GraphicsMemory() <= 3072 ? RenderScaleState::Low
                                                               : RenderScaleState::Medium);
}

static float OwnFramerate(const OptionsManager&) {
    return Platform::IsMobile() && Device::SystemMemory() <= 2048 ? 3 : 0;
}

static float OwnUIScale(const OptionsManager&) {
    const glm::vec2 screen(Screen::Size());
    return Platform::IsMobile() && screen.x >= 1.5f * screen.y ? 10 : 0;
}

static auto OneOf(std::vector<std::string> names) {
    return [names = std::move(names)](const OptionsManager&) { return names; };
}

static std::vector<std::string> ResolutionNames(const OptionsManager& options) {
    std::vector<std::string> names;
    for (const glm::ivec2 size : options.GetAvailableResolutions())
        names.push_back(std::to_string(size.x) + " x " + std::to_string(size.y));
    return names;
}

static std::vector<std::string> PresetNames(const OptionsManager& options) {
    std::vector<std::string> names;
    for (const Ref<GraphicOptionsPreset>& preset : options.GraphicPresets())
        names.push_back(preset->presetName);
    return names;
}

static std::vector<std::string> FramerateNames(const OptionsManager&) {
    std::vector<std::string> names;
    for (const int framesPerSecond : OptionsManager::targetFramerates)
        names.push_back(framesPerSecond > 0 ? std::to_string(framesPerSecond) : "Unlimited");
    return names;
}

static std::string InPercent(float value) {
    return std::to_string(std::lround(value * 100.0f)) + "%";
}

static std::string AsSteps(float value) {
    const long steps = std::lround(value);
    return steps == 0 ? "Normal" : (steps > 0 ? "+" : "") + std::to_string(steps);
}

static OptionsManager::Option WindowModeRow() {
    OptionsManager::Option row = Row<&OptionsManager::WindowModeIndex, &OptionsManager::SetWindowModeIndex>(
        "WindowModeIndex", 0, 2, Always<0>,
        {OptionsManager::Group::Picture, "Window", OneOf({"Fullscreen", "Borderless", "Windowed"})});
    row.isStoredAtDefault = false;
    return OnDesktops(row);
}

static bool HasGraphicsCard() {
    return !Renderer::Current().IsSoftware();
}

static bool HasLight() {
    return Renderer::Current().CanShine();
}

std::span<const OptionsManager::Option> OptionsManager::Options() {
    using Own = OptionsManager;
    using Preset = GraphicOptionsPreset;
    using enum Group;
    static const std::array options{
        OnDesktops(Row<&Own::ResolutionIndex, &Own::SetResolutionIndex>(
            "Resolution", 0, 999, Always<0>, {Picture, "Resolution", ResolutionNames})),
        Row<&Own::MasterVolume, &Own::SetMasterVolume>("MasterVolume", 0, 1, Always<1>,
                                                       {Sound, "Volume", {}, InPercent}),
        Row<&Own::MusicVolume, &Own::SetMusicVolume>("MusicVolume", 0, 1, Always<1>,
                                                     {Sound, "Music", {}, InPercent}),
        Row<&Own::SfxVolume, &Own::SetSfxVolume>("SoundEffectsVolume", 0, 1, Always<1>,
                                                 {Sound, "Effects", {}, InPercent}),
        WindowModeRow(),
        Row<&Own::GraphicsIndex, &Own::SetGraphicsIndex>("GraphicsIndex", 0, 99, OwnPreset,
                                                         {Picture, "Quality", PresetNames}),
        PresetRow<&Own::AntiAliasing, &Own::SetAntiAliasing, &Preset::antiAliasingQuality>(
            "AntiAliasingMultisampling", 3,
            {Picture, "Anti-aliasing", OneOf({"High", "Medium", "Low", "None"}), nullptr, HasGraphicsCard}),
        PresetRow<&Own::TextureQuality, &Own::SetTextureQuality, &Preset::textureQuality>(
            "TextureQuality", 2, {Picture, "Textures", OneOf({"High", "Medium", "Low"})}),
        PresetRow<&Own::ShadowQuality, &Own::SetShadowQuality, &Preset::shadowQuality>(
            "ShadowQuality", 2, {Picture, "Shadows", OneOf({"High", "Low", "None"}), nullptr, HasLight}),
        OnDesktops(PresetRow<&Own::VSync, &Own::SetVSync, &Preset::vsyncState>(
            "VSync", 1, {Picture, "V-sync", OneOf({"Off", "On"})})),
        OnDesktops(PresetRow<&Own::SSAO, &Own::SetSSAO, &Preset::ssAOState>(
            "SSAO", 1, {Picture, "Ambient occlusion", OneOf({"Off", "On"}), nullptr, HasLight})),
        PresetRow<&Own::LightingQuality, &Own::SetLightingQuality, &Preset::lightingQuality>(
            "LightingQuality", 1, {Picture, "Lighting", OneOf({"High", "Low"}), nullptr, HasLight}),
        PresetRow<&Own::PostProcessing, &Own::SetPostProcessing, &Preset::postProcessingState>(
            "PostProcessing", 1, {Picture, "Post-processing", OneOf({"On", "Off"}), nullptr, HasLight}),
        Row<&Own::RenderScale, &Own::SetRenderScale>(
            "RenderScale", 0, 2, OwnRenderScale, {Picture, "Render scale", OneOf({"High", "Medium", "Low"})}),
        Row<&Own::TargetFramerate, &Own::SetTargetFramerate>("TargetFramerate", 0, 4, OwnFramerate,
                                                             {Picture, "Frame rate", FramerateNames}),
        Row<&Own::FontType, &Own::SetFontType>("FontTypeIndex", 0, 2, Always<0>,
                                               {Reading, "Font", OneOf({"Default", "Original", "Dyslexic"})}),
        Row<&Own::FontSize, &Own::SetFontSize>("FontSize", 1, 1.5, Always<1>,
                                               {Reading, "Text size", {}, InPercent}),
        Row<&Own::UIScale, &Own::SetUIScale>("UIScaleValue", -10, 10, OwnUIScale,
                                             {Reading, "Interface size", {}, AsSteps}),
        Row<&Own::Typewriter, &Own::SetTypewriter>("Typewriter", 0, 1, Always<0>,
                                                   {Reading, "Letter by letter", OneOf({"On", "Off"})}),
        Row<&Own::SkipText, &Own::SetSkipText>("SkipText", 0, 1, Always<0>,
                                               {Reading, "Skip lines already read", OneOf({"Off", "On"})}),
    };
    return options;
}

static std::span<const OptionsManager::Option> StoredOptions() {
    return OptionsManager::Options().subspan(1);
}

bool OptionsManager::Option::IsOffered() const {
    return offer.group != Group::Nowhere && !(isForDesktops && Platform::IsMobile()) &&
           (!offer.isSeen || offer.isSeen());
}

GraphicOptionsPreset OptionsManager::Preset() const {
    GraphicOptionsPreset preset;
    if (!graphicPresets.empty())
        preset = *graphicPresets[static_cast<std::size_t>(graphicsIndex)];
    if (Platform::IsMobile()) {
        preset.antiAliasingQuality = AntiAliasingMultisampling::None;
        preset.vsyncState = VSyncState::On;
        preset.ssAOState = SSAOState::Off;
        preset.lightingQuality = LightingQualityState::Low;
        preset.postProcessingState = PostProcessingState::Off;
    }
    return preset;
}

// --- loading

// A measure out of its range would stay for good: a screen scaled away can't be set back. A choice that there
// isn't is none.
static float Read(const OptionsManager::Option& option, float initially) {
    if (!option.isWhole) {
        const float stored = LocalPlayerSettings::GetFloat(option.key, initially);
        return std::isnan(stored) ? initially : std::clamp(stored, option.lowest, option.highest);
    }
    const auto stored =
        static_cast<float>(LocalPlayerSettings::GetInt(option.key, static_cast<int>(initially)));
    return stored < option.lowest || stored > option.highest ? initially : stored;
}

void OptionsManager::LoadOptions() {
    if (!Platform::IsMobile())
        LoadResolution();
    for (const Option& option : StoredOptions())
        option.set(*this, Read(option, option.initially(*this)));
}

void OptionsManager::LoadResolution() {
    const bool isStored = LocalPlayerSettings::HasKey("ResolutionWidth");
    const int stored = isStored ? FindStoredResolution() : 0;
    if (stored >= 0)
        resolutionIndex = stored;
}

void OptionsManager::RestoreDefaults() {
    for (const Option& option : StoredOptions())
        LocalPlayerSettings::DeleteKey(option.key);
    if (!Platform::IsMobile()) {
        LocalPlayerSettings::DeleteKey("ResolutionWidth");
        LocalPlayerSettings::DeleteKey("ResolutionHeight");
    }
    LocalPlayerSettings::Save();
    UpdateAvailableResolutions();
    LoadOptions();
}

// --- writing

void OptionsManager::SavePlayerPrefs() {
    if (!isSaveToPlayerPrefsInProgress)
        WriteSoon();
}

Sequence OptionsManager::WriteSoon() {
    isSaveToPlayerPrefsInProgress = true;
    co_await Seconds(1.0);
    WriteUnwritten();
}

void OptionsManager::WriteUnwritten() {
    if (!std::exchange(isSaveToPlayerPrefsInProgress, false))
        return;
    WriteResolution();
    for (const Option& option : StoredOptions()) {
        const float value = option.value(*this);
        if (!option.isStoredAtDefault && value == option.initially(*this))
            LocalPlayerSettings::DeleteKey(option.key);
        else if (option.isWhole)
            LocalPlayerSettings::SetInt(option.key, static_cast<int>(value));
        else
            LocalPlayerSettings::SetFloat(option.key, value);
    }
    LocalPlayerSettings::Save();
}

// The largest size is no choice of the player's: on another display it may be another one.
void OptionsManager::WriteResolution() const {
    if (Platform::IsMobile() || resolutionIndex == 0) {
        LocalPlayerSettings::DeleteKey("ResolutionWidth");
        LocalPlayerSettings::DeleteKey("ResolutionHeight");
        return;
    }
    LocalPlayerSettings::SetInt("ResolutionWidth", Resolution().x);
    LocalPlayerSettings::SetInt("ResolutionHeight", Resolution().y);
}

// --- sound

float OptionsManager::GetVolumeFromValue(float value) {
    return value > 0.0f ? std::clamp(20.0f * std::log(value), -80.0f, 0.0f) : -80.0f;
}

void OptionsManager::SetMasterVolume(float value) {
    masterVolume = value;
    Audio::SetDecibels(AudioGroup::Master, GetVolumeFromValue(value));
    SavePlayerPrefs();
}

void OptionsManager::SetMusicVolume(float value) {
    musicVolume = value;
    Audio::SetDecibels(AudioGroup::Music, GetVolumeFromValue(value));
    SavePlayerPrefs();
}

void OptionsManager::SetSfxVolume(float value) {
    sfxVolume = value;
    Audio::SetDecibels(AudioGroup::SoundEffects, GetVolumeFromValue(value));
    SavePlayerPrefs();
}

// --- screen

void OptionsManager::UpdateAvailableResolutions() {
    const std::vector<glm::ivec2> before = std::move(availableResolutions);
    if (Platform::IsMobile())
        availableResolutions = {Screen::Size()};
    else
        availableResolutions = Window::AvailableSizes();
    std::reverse(availableResolutions.begin(), availableResolutions.end());
    if (!before.empty() && before != availableResolutions)
        onResolutionsChanged.Raise();
}

int OptionsManager::FindStoredResolution() const {
    const glm::ivec2 current = Screen::Size();
    const glm::ivec2 stored(LocalPlayerSettings::GetInt("ResolutionWidth", current.x),
                            LocalPlayerSettings::GetInt("ResolutionHeight", current.y));
    const auto found = std::find(availableResolutions.begin(), availableResolutions.end(), stored);
    return found == availableResolutions.end() ? -1 : static_cast<int>(found - availableResolutions.begin());
}

static bool IsIn(const std::vector<glm::ivec2>& resolutions, int index) {
    return index >= 0 && index < static_cast<int>(resolutions.size());
}

glm::ivec2 OptionsManager::Resolution() const {
    return IsIn(availableResolutions, resolutionIndex)
               ? availableResolutions[static_cast<std::size_t>(resolutionIndex)]
               : Screen::Size();
}

void OptionsManager::SetResolutionIndex(int value) {
    if (!IsIn(availableResolutions, value))
        return;
    resolutionIndex = value;
    SavePlayerPrefs();
    ApplyScreenSettings();
}

void OptionsManager::SetWindowModeIndex(int value) {
    windowModeIndex = value;
    SavePlayerPrefs();
    ApplyScreenSettings();
}

Window::Mode OptionsManager::GetWindowedMode(int index) {
    if (index == 2)
        return Window::Mode::Windowed;
    return index == 1 ? Window::Mode::Borderless : Window::Mode::Fullscreen;
}

void OptionsManager::ApplyScreenSettings() {
    screenChange.Stop();
    screenChange = ApplyScreenSettingsSoon();
}

Sequence OptionsManager::ApplyScreenSettingsSoon() {
    co_await Seconds(0.1);
    if (Platform::IsMobile())
        co_return;
    UpdateAvailableResolutions();
    if (IsIn(availableResolutions, resolutionIndex))
        ChangeScreen(glm::max(Resolution(), glm::ivec2(minResolutionWidth, minResolutionHeight)));
    else
        SetResolutionIndex(0);
}

void OptionsManager::ChangeScreen(glm::ivec2 size) {
    const Window::Mode mode = GetWindowedMode(windowModeIndex);
    try {
        Window::SetMode(size, mode);
        return;
    } catch (const std::exception& error) {
        Log::Error("Failed to set resolution: " + std::to_string(size.x) + "x" + std::to_string(size.y) +
                   " in mode " + EnumName(mode) + ". Exception: " + error.what());
    }
    try {
        const bool isWindowed = mode == Window::Mode::Windowed;
        Window::SetMode(isWindowed ? glm::ivec2(1280, 720) : glm::ivec2(1920, 1080), Window::Mode::Windowed);
        windowModeIndex = 2;
    } catch (const std::exception& error) {
        Console::Error(std::string("Failed to set fallback resolution. Exception: ") + error.what());
    }
}

// --- graphics

void OptionsManager::SetGraphicsIndex(int value) {
    graphicsIndex = std::clamp(value, 0, std::max(static_cast<int>(graphicPresets.size()) - 1, 0));
    SavePlayerPrefs();
}

void OptionsManager::SetAntiAliasing(AntiAliasingMultisampling value) {
    antiAliasing = value;
    ApplyCameraQuality();
    SavePlayerPrefs();
}

void OptionsManager::SetTextureQuality(TextureQualityState value) {
    textureQuality = value;
    Screen::SetTextureDetail(static_cast<int>(value));
    SavePlayerPrefs();
}

void OptionsManager::SetShadowQuality(ShadowQualityState value) {
    constexpr std::array pixels{4096, 1024, 0};
    shadowQuality = value;
    Light::effects.shadowPixels = pixels[static_cast<std::size_t>(value)];
    SavePlayerPrefs();
}

void OptionsManager::SetRenderScale(RenderScaleState value) {
    renderScale = value;
    ApplyCameraQuality();
    SavePlayerPrefs();
}

void OptionsManager::ApplyCameraQuality() const {
    constexpr std::array samples{8, 4, 2, 1};
    constexpr std::array onDesktop{1.25f, 1.0f, 0.75f};
    constexpr std::array onPhones{1.0f, 0.85f, 0.75f};
    const auto sampleIndex = static_cast<std::size_t>(antiAliasing);
    const auto scaleIndex = static_cast<std::size_t>(renderScale);
    if (sampleIndex < samples.size() && scaleIndex < onDesktop.size())
        Screen::SetCameraQuality((Platform::IsMobile() ? onPhones : onDesktop)[scaleIndex],
                                 samples[sampleIndex]);
}

void OptionsManager::SetVSync(VSyncState value) {
    vSync = value;
    Window::SetVerticalSync(value == VSyncState::On);
    SavePlayerPrefs();
}

void OptionsManager::SetSSAO(SSAOState value) {
    ssao = value;
    Light::effects.hasContacts = value == SSAOState::On;
    SavePlayerPrefs();
}

void OptionsManager::SetLightingQuality(LightingQualityState value) {
    onChangedLightingQuality.Raise(value);
    lightingQuality = value;
    SavePlayerPrefs();
}

void OptionsManager::SetPostProcessing(PostProcessingState value) {
    postProcessing = value;
    Light::effects.isGraded = value == PostProcessingState::On;
    SavePlayerPrefs();
}

void OptionsManager::SetTargetFramerate(int value) {
    targetFramerate = value >= 0 && value < static_cast<int>(targetFramerates.size()) ? value : 0;
    const int framesPerSecond = targetFramerates[static_cast<std::size_t>(targetFramerate)];
    Device::SetTargetFrameRate(framesPerSecond > 0 ? std::optional(framesPerSecond) : std::nullopt);
    SavePlayerPrefs();
}

// --- reading

void OptionsManager::SetFontType(FontTypeState value) {
    onChangedFontType.Raise(value);
    fontType = value;
    SavePlayerPrefs();
}

void OptionsManager::SetFontSize(float value) {
    const float size = std::clamp(value, 1.0f, 1.5f);
    onChangedFontSize.Raise(size);
    fontSize = size;
    SavePlayerPrefs();
}

float OptionsManager::ConvertUIScaleValueToResolution(float value) const {
    return referenceResolution.x - (referenceResolution.x - minScaleResolution.x) * value / 10.0f;
}

float OptionsManager::GetHeightFromValue(float width) const {
    const glm::vec2 range = referenceResolution - minScaleResolution;
    return range.x == 0.0f ? referenceResolution.y
                           : minScaleResolution.y + (width - minScaleResolution.x) / range.x * range.y;
}

void OptionsManager::SetUIScale(float value) {
    uiScale = value;
    const float width = ConvertUIScaleValueToResolution(value);
    if (const Ref<Panels> panels = Panels::Instance())
        for (const Ref<ScalableCanvas>& canvas : panels->ScalableCanvasList())
            if (canvas)
                canvas->SetCanvasReferenceScale(width, GetHeightFromValue(width));
    SavePlayerPrefs();
}

void OptionsManager::SetTypewriter(TypewriterState value) {
    onChangedTypewriterState.Raise(value);
    typewriter = value;
    SavePlayerPrefs();
}

void OptionsManager::SetSkipText(SkipTextState value) {
    skipText = value;
    SavePlayerPrefs();
}

template <typename Handler>
static void SetupHandler(SceneObject& object) {
    Handler* handler = object.Get<Handler>();
    (handler ? *handler : object.Add<Handler>()).Setup();
}

void OptionsManager::SetupAllTextFonts() {
    onChangedFontType.RemoveAll();
    onChangedFontSize.RemoveAll();
    for (Text* text : Scenes::FindAll<Text>()) {
        SetupHandler<FontSizeChangeHandler>(text->Object());
        SetupHandler<FontChangeHandler>(text->Object());
    }
}

const Font* OptionsManager::GetDyslexicFont(const Font* defaultFont) const {
    return FontLibrary::Find(dyslexicFamily, defaultFont->Style());
}

const Font* OptionsManager::GetSansFont(const Font* defaultFont) const {
    return FontLibrary::Find(sansFamily, defaultFont->Style());
}

// --- language

void OptionsManager::SetEnglish() {
    DialogueState::SetLanguage("en");
    onLanguageChanged.Raise();
}

void OptionsManager::SetChinese() {
    DialogueState::SetLanguage("zh-CN");
    onLanguageChanged.Raise();
}
