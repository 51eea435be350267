#pragma once

#include "platform/graphics/Window.h"
#include "platform/scene/Component.h"
#include "platform/scene/Event.h"
#include "platform/scene/FieldSource.h"
#include "platform/scene/Sequence.h"
#include "ui/menus/options/GraphicOptionsPreset.h"

#include <array>
#include <functional>
#include <span>
#include <string>
#include <vector>

class Font;

// The player's options: it applies each at once and writes all of them a second after a change.
//
// Those that other components show are told by events, which come before the value has changed here.
class OptionsManager : public Component {
public:
    using AntiAliasingMultisampling = ::AntiAliasingMultisampling;
    using TextureQualityState = ::TextureQualityState;
    using ShadowQualityState = ::ShadowQualityState;
    using RenderScaleState = ::RenderScaleState;
    using VSyncState = ::VSyncState;
    using SSAOState = ::SSAOState;
    using LightingQualityState = ::LightingQualityState;
    using PostProcessingState = ::PostProcessingState;
    enum class TypewriterState { On = 0, Off = 1 };
    enum class SkipTextState { Off = 0, On = 1 };
    enum class FontTypeState { Default = 0, Original = 1, Dyslexic = 2 };

    // -1 is as many as the system likes.
    static constexpr std::array<int, 5> targetFramerates{60, 120, -1, 30, 45};
    // The preset of those who set its parts themselves: it changes none of them.
    static constexpr int customPreset = 3;

    // Where the player finds an option. What can't be seen or heard here isn't offered.
    enum class Group { Sound, Reading, Picture, Nowhere };
    struct Offer {
        Group group = Group::Nowhere;
        const char* label = "";
        // The names of a choice, by its value; a measure has none.
        std::function<std::vector<std::string>(const OptionsManager& options)> choices;
        // A measure in words.
        std::string (*inWords)(float value) = nullptr;
        bool (*isSeen)() = nullptr; // none: always
    };

    // One option, as it is stored, set, given back its default and offered to the player.
    struct Option {
        const char* key;
        float lowest;
        float highest;
        bool isWhole; // a choice or a count, stored without decimals
        float (*value)(const OptionsManager& options);
        void (*set)(OptionsManager& options, float value);
        float (*initially)(const OptionsManager& options);
        Offer offer;
        // Its value in a preset, for those that belong to it.
        float (*inPreset)(const GraphicOptionsPreset& preset) = nullptr;
        bool isStoredAtDefault = true;
        bool isForDesktops = false;

        bool IsOffered() const;
    };
    // In the order in which they are applied. The first is the resolution, which is stored as a size.
    static std::span<const Option> Options();

    static void Describe(Description<OptionsManager>& description);
    // None while a scene comes or goes.
    static Ref<OptionsManager> Find();

    // Loads and applies everything; once a scene.
    void Initialize();

    // From 0 to 1.
    float MasterVolume() const { return masterVolume; }
    void SetMasterVolume(float value);
    float MusicVolume() const { return musicVolume; }
    void SetMusicVolume(float value);
    float SfxVolume() const { return sfxVolume; }
    void SetSfxVolume(float value);

    // An index into the available resolutions, the largest first.
    int ResolutionIndex() const { return resolutionIndex; }
    void SetResolutionIndex(int value);
    // 0 exclusive full screen, 1 full-screen window, 2 windowed.
    int WindowModeIndex() const { return windowModeIndex; }
    void SetWindowModeIndex(int value);

    // Only remembers the preset: its parts come through their own setters.
    int GraphicsIndex() const { return graphicsIndex; }
    void SetGraphicsIndex(int value);
    AntiAliasingMultisampling AntiAliasing() const { return antiAliasing; }
    void SetAntiAliasing(AntiAliasingMultisampling value);
    TextureQualityState TextureQuality() const { return textureQuality; }
    void SetTextureQuality(TextureQualityState value);
    ShadowQualityState ShadowQuality() const { return shadowQuality; }
    void SetShadowQuality(ShadowQualityState value);
    RenderScaleState RenderScale() const { return renderScale; }
    void SetRenderScale(RenderScaleState value);
    VSyncState VSync() const { return vSync; }
    void SetVSync(VSyncState value);
    SSAOState SSAO() const { return ssao; }
    void SetSSAO(SSAOState value);
    LightingQualityState LightingQuality() const { return lightingQuality; }
    void SetLightingQuality(LightingQualityState value);
    PostProcessingState PostProcessing() const { return postProcessing; }
    void SetPostProcessing(PostProcessingState value);
    // An index into the table above.
    int TargetFramerate() const { return targetFramerate; }
    void SetTargetFramerate(int value);

    FontTypeState FontType() const { return fontType; }
    void SetFontType(FontTypeState value);
    float FontSize() const { return fontSize; } // a factor from 1 to 1.5
    void SetFontSize(float value);
    float UIScale() const { return uiScale; } // from -10 to 10
    void SetUIScale(float value);
    TypewriterState Typewriter() const { return typewriter; }
    void SetTypewriter(TypewriterState value);
    SkipTextState SkipText() const { return skipText; }
    void SetSkipText(SkipTextState value);

    void RestoreDefaults();
    // Gives every text of the scene, shown or hidden, what lets it follow the font options.
    void SetupAllTextFonts();

    // The chosen one, within what the device can draw.
    GraphicOptionsPreset Preset() const;
    const std::vector<Ref<GraphicOptionsPreset>>& GraphicPresets() const { return graphicPresets; }
    const std::vector<glm::ivec2>& GetAvailableResolutions() const { return availableResolutions; }
    int GetResolutionListIndex() const { return resolutionIndex; }
    glm::ivec2 Resolution() const;
    glm::vec2 GetReferenceResolution() const { return referenceResolution; }
    glm::vec2 GetMinScaleResolution() const { return minScaleResolution; }
    static float GetVolumeFromValue(float value); // decibels
    float ConvertUIScaleValueToResolution(float value) const;
    float GetHeightFromValue(float width) const;
    static Window::Mode GetWindowedMode(int index);

    // The same style in another family, or that family's regular one.
    const Font* GetDyslexicFont(const Font* defaultFont) const;
    const Font* GetSansFont(const Font* defaultFont) const;

    void SetEnglish();
    void SetChinese();

    // An owner with its method, or an owner with a function.
    template <typename... Listener>
    void RegisterToOnTextFontValueChanged(Listener... listener) {
        onChangedFontType.Add(listener...);
    }
    template <typename... Listener>
    void UnregisterFromOnTextFontValueChanged(Listener... listener) {
        onChangedFontType.Remove(listener...);
    }
    template <typename... Listener>
    void RegisterToOnFontSizeValueChanged(Listener... listener) {
        onChangedFontSize.Add(listener...);
    }
    template <typename... Listener>
    void UnregisterFromOnFontSizeValueChanged(Listener... listener) {
        onChangedFontSize.Remove(listener...);
    }
    template <typename... Listener>
    void RegisterToOnLightingQualityChanged(Listener... listener) {
        onChangedLightingQuality.Add(listener...);
    }
    template <typename... Listener>
    void UnregisterFromOnLightingQualityChanged(Listener... listener) {
        onChangedLightingQuality.Remove(listener...);
    }
    template <typename... Listener>
    void RegisterToOnTypewriterStateChanged(Listener... listener) {
        onChangedTypewriterState.Add(listener...);
    }
    template <typename... Listener>
    void UnregisterFromOnTypewriterStateChanged(Listener... listener) {
        onChangedTypewriterState.Remove(listener...);
    }
    // Another display offers other ones.
    template <typename... Listener>
    void RegisterToOnResolutionsChanged(Listener... listener) {
        onResolutionsChanged.Add(listener...);
    }
    template <typename... Listener>
    void RegisterToOnLanguageChanged(Listener... listener) {
        onLanguageChanged.Add(listener...);
    }

protected:
    void OnDestroyed() override { WriteUnwritten(); }
    void OnApplicationQuit() override { WriteUnwritten(); }
    // A phone may end the game while it is in the background, and tells nobody.
    void OnApplicationPause(bool isPaused) override {
        if (isPaused)
            WriteUnwritten();
    }

private:
    void LoadOptions();
    void LoadResolution();
    void WriteResolution() const;

    void ApplyCameraQuality() const;
    void UpdateAvailableResolutions();
    int FindStoredResolution() const;
    void ApplyScreenSettings();
    Sequence ApplyScreenSettingsSoon();
    void ChangeScreen(glm::ivec2 size);

    void SavePlayerPrefs();
    Sequence WriteSoon();
    void WriteUnwritten();

    float masterVolume = 1.0f;
    float musicVolume = 1.0f;
    float sfxVolume = 1.0f;
    int resolutionIndex = 0;
    int windowModeIndex = 0;
    int graphicsIndex = 0;
    AntiAliasingMultisampling antiAliasing = AntiAliasingMultisampling::None;
    TextureQualityState textureQuality = TextureQualityState::High;
    ShadowQualityState shadowQuality = ShadowQualityState::High;
    RenderScaleState renderScale = RenderScaleState::High;
    VSyncState vSync = VSyncState::Off;
    SSAOState ssao = SSAOState::Off;
    LightingQualityState lightingQuality = LightingQualityState::High;
    PostProcessingState postProcessing = PostProcessingState::On;
    int targetFramerate = 0;
    FontTypeState fontType = FontTypeState::Default;
    float fontSize = 1.0f;
    float uiScale = 0.0f;
    TypewriterState typewriter = TypewriterState::On;
    SkipTextState skipText = SkipTextState::Off;

    std::vector<AssetPath> graphicPresetFiles;
    std::vector<Ref<GraphicOptionsPreset>> graphicPresets;
    std::vector<glm::ivec2> availableResolutions;
    glm::vec2 referenceResolution{1920.0f, 1080.0f};
    glm::vec2 minScaleResolution{1600.0f, 900.0f};
    std::string dyslexicFamily = "OpenDyslexic";
    std::string sansFamily = "Rubik";

    Event<> onLanguageChanged;
    Event<> onResolutionsChanged;
    Event<FontTypeState> onChangedFontType;
    Event<float> onChangedFontSize;
    Event<TypewriterState> onChangedTypewriterState;
    Event<LightingQualityState> onChangedLightingQuality;

    Sequence screenChange;
    bool isSaveToPlayerPrefsInProgress = false;
};
