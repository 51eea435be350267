#include "core/settings/OptionsManager.h"

#include "core/settings/LocalPlayerSettings.h"
#include "core/startup/Managers.h"
#include "core/util/Log.h"
#include "core/util/Platform.h"
#include "narrative/EnumName.h"
#include "platform/assets/Assets.h"
#include "platform/audio/Audio.h"
#include "platform/device/Device.h"
#include "platform/dialogue/DialogueState.h"
#include "platform/graphics/Font.h"
#include "platform/graphics/FontLibrary.h"
#include "platform/graphics/Screen.h"
#include "platform/scene/Console.h"
#include "platform/scene/Description.h"
#include "platform/ui/Text.h"
#include "ui/framework/Panels.h"
#include "ui/menus/FontChangeHandler.h"
#include "ui/menus/FontSizeChangeHandler.h"
#include "ui/menus/MainMenuPanel.h"
#include "ui/menus/ScalableCanvas.h"

#include <algorithm>
#include <cmath>
#include <cstddef>
#include <exception>

static const ComponentClass<OptionsManager> registration("OptionsManager");
static const ManagerClass<OptionsManager> slot;

static constexpr int minResolutionWidth = 640;
static constexpr int minResolutionHeight = 480;

void OptionsManager::Describe(Description<OptionsManager>& description) {
    description.Field("graphicPresets", &OptionsManager::graphicPresetFiles)
        .Field("referenceResolution", &OptionsManager::referenceResolution)
        .Field("minScaleResolution", &OptionsManager::minScaleResolution)
        .Field("dyslexicFamily", &OptionsManager::dyslexicFamily)
        .Field("sansFamily", &OptionsManager::sansFamily);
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

void OptionsManager::OnDestroyed() {
    if (isSaveToPlayerPrefsInProgress)
        WriteNow();
}

void OptionsManager::OnApplicationQuit() {
    if (isSaveToPlayerPrefsInProgress)
        WriteNow();
}

// --- loading

template <typename State>
static State ReadState(const char* key, State defaultValue) {
    return static_cast<State>(LocalPlayerSettings::GetInt(key, static_cast<int>(defaultValue)));
}

void OptionsManager::LoadOptions() {
    SetMasterVolume(LocalPlayerSettings::GetFloat("MasterVolume", 1.0f));
    SetMusicVolume(LocalPlayerSettings::GetFloat("MusicVolume", 1.0f));
    SetSfxVolume(LocalPlayerSettings::GetFloat("SoundEffectsVolume", 1.0f));
    if (!Platform::IsMobile())
        LoadScreen();
    LoadGraphics();
    LoadReading();
}

void OptionsManager::LoadScreen() {
    const bool isStored = LocalPlayerSettings::HasKey("ResolutionWidth");
    const int stored = isStored ? FindStoredResolution() : 0;
    if (stored >= 0)
        resolutionIndex = stored;
    SetWindowModeIndex(LocalPlayerSettings::GetInt("WindowModeIndex", 0));
}

GraphicOptionsPreset OptionsManager::Preset() const {
    if (graphicPresets.empty())
        return {};
    return *graphicPresets[static_cast<std::size_t>(graphicsIndex)];
}

void OptionsManager::LoadGraphics() {
    const bool isMobile = Platform::IsMobile();
    const int ownPreset = !isMobile ? 0 : Device::GraphicsMemory() > 1024 ? 1 : 2;
    const int lastPreset = std::max(static_cast<int>(graphicPresets.size()) - 1, 0);
    SetGraphicsIndex(std::clamp(LocalPlayerSettings::GetInt("GraphicsIndex", ownPreset), 0, lastPreset));

    GraphicOptionsPreset defaults = Preset();
    RenderScaleState ownScale = RenderScaleState::High;
    int ownFramerate = 0;
    if (isMobile) {
        defaults.antiAliasingQuality = AntiAliasingMultisampling::None;
        defaults.vsyncState = VSyncState::On;
        defaults.ssAOState = SSAOState::Off;
        defaults.lightingQuality = LightingQualityState::Low;
        defaults.postProcessingState = PostProcessingState::Off;
        ownScale = Device::GraphicsMemory() <= 3072 ? RenderScaleState::Low : RenderScaleState::Medium;
        ownFramerate = Device::SystemMemory() <= 2048 ? 3 : 0;
    }
    SetAntiAliasing(ReadState("AntiAliasingMultisampling", defaults.antiAliasingQuality));
    SetTextureQuality(ReadState("TextureQuality", defaults.textureQuality));
    SetShadowQuality(ReadState("ShadowQuality", defaults.shadowQuality));
    SetVSync(ReadState("VSync", defaults.vsyncState));
    SetSSAO(ReadState("SSAO", defaults.ssAOState));
    SetLightingQuality(ReadState("LightingQuality", defaults.lightingQuality));
    SetPostProcessing(ReadState("PostProcessing", defaults.postProcessingState));
    SetRenderScale(ReadState("RenderScale", ownScale));
    SetTargetFramerate(LocalPlayerSettings::GetInt("TargetFramerate", ownFramerate));
}

void OptionsManager::LoadReading() {
    const glm::vec2 screen(Screen::Size());
    const float ownScale = Platform::IsMobile() && screen.x >= 1.5f * screen.y ? 10.0f : 0.0f;
    SetFontType(ReadState("FontTypeIndex", FontTypeState::Default));
    SetFontSize(LocalPlayerSettings::GetFloat("FontSize", 1.0f));
    SetUIScale(LocalPlayerSettings::GetFloat("UIScaleValue", ownScale));
    SetTypewriter(ReadState("Typewriter", TypewriterState::On));
    SetSkipText(ReadState("SkipText", SkipTextState::Off));
}

void OptionsManager::RestoreDefaults() {
    for (const char* key : {"MasterVolume", "MusicVolume", "SoundEffectsVolume", "WindowModeIndex",
                            "GraphicsIndex", "VSync", "SSAO", "TargetFramerate", "AntiAliasingMultisampling",
                            "TextureQuality", "ShadowQuality", "RenderScale", "FontTypeIndex", "UIScaleValue",
                            "FontSize", "Typewriter", "LightingQuality", "PostProcessing", "SkipText"})
        LocalPlayerSettings::DeleteKey(key);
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
    WriteNow();
}

static void WriteInt(const char* key, int value) {
    LocalPlayerSettings::SetInt(key, value);
}
template <typename State>
static void WriteState(const char* key, State value) {
    WriteInt(key, static_cast<int>(value));
}

void OptionsManager::WriteNow() {
    isSaveToPlayerPrefsInProgress = false;
    LocalPlayerSettings::SetFloat("MasterVolume", masterVolume);
    LocalPlayerSettings::SetFloat("MusicVolume", musicVolume);
    LocalPlayerSettings::SetFloat("SoundEffectsVolume", sfxVolume);

    // The largest size is no choice of the player's: on another display it may be another one.
    const bool isSizeChosen = !Platform::IsMobile() && resolutionIndex != 0;
    if (isSizeChosen) {
        WriteInt("ResolutionWidth", Resolution().x);
        WriteInt("ResolutionHeight", Resolution().y);
    } else {
        LocalPlayerSettings::DeleteKey("ResolutionWidth");
        LocalPlayerSettings::DeleteKey("ResolutionHeight");
    }
    if (windowModeIndex != 0)
        WriteInt("WindowModeIndex", windowModeIndex);
    else
        LocalPlayerSettings::DeleteKey("WindowModeIndex");

    WriteState("FontTypeIndex", fontType);
    WriteState("LightingQuality", lightingQuality);
    WriteState("Typewriter", typewriter);
    WriteState("PostProcessing", postProcessing);
    LocalPlayerSettings::SetFloat("UIScaleValue", uiScale);
    LocalPlayerSettings::SetFloat("FontSize", fontSize);
    WriteState("AntiAliasingMultisampling", antiAliasing);
    WriteState("TextureQuality", textureQuality);
    WriteState("ShadowQuality", shadowQuality);
    WriteState("RenderScale", renderScale);
    WriteState("VSync", vSync);
    WriteState("SSAO", ssao);
    WriteInt("TargetFramerate", targetFramerate);
    WriteInt("GraphicsIndex", graphicsIndex);
    WriteState("SkipText", skipText);
    LocalPlayerSettings::Save();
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
    const std::size_t countBefore = availableResolutions.size();
    availableResolutions.clear();
    if (Platform::IsMobile())
        availableResolutions.push_back(Screen::Size());
    else
        availableResolutions = Window::AvailableSizes();
    std::reverse(availableResolutions.begin(), availableResolutions.end());

    const Ref<Panels> panels = Panels::Instance();
    const bool hasChanged = countBefore != 0 && countBefore != availableResolutions.size();
    if (const Ref<MainMenuPanel> menu = hasChanged && panels ? panels->MainMenuPanel() : nullptr)
        menu->UpdateOptionValues();
}

int OptionsManager::FindStoredResolution() const {
    const glm::ivec2 current = Screen::Size();
    const glm::ivec2 stored(LocalPlayerSettings::GetInt("ResolutionWidth", current.x),
                            LocalPlayerSettings::GetInt("ResolutionHeight", current.y));
    const auto found = std::find(availableResolutions.begin(), availableResolutions.end(), stored);
    return found == availableResolutions.end() ? -1 : static_cast<int>(found - availableResolutions.begin());
}

void OptionsManager::ResetResolutionSettings() {
    if (!Platform::IsMobile())
        SetResolutionIndex(FindStoredResolution());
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
    graphicsIndex = value;
    SavePlayerPrefs();
}

void OptionsManager::SetAntiAliasing(AntiAliasingMultisampling value) {
    antiAliasing = value;
    ApplyCameraQuality();
    SavePlayerPrefs();
}

void OptionsManager::SetTextureQuality(TextureQualityState value) {
    textureQuality = value;
    SavePlayerPrefs();
}

void OptionsManager::SetShadowQuality(ShadowQualityState value) {
    shadowQuality = value;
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
    SavePlayerPrefs();
}

void OptionsManager::SetLightingQuality(LightingQualityState value) {
    onChangedLightingQuality.Raise(value);
    lightingQuality = value;
    SavePlayerPrefs();
}

void OptionsManager::SetPostProcessing(PostProcessingState value) {
    postProcessing = value;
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
