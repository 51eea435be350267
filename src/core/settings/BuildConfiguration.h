#pragma once

#include "platform/assets/DataAsset.h"

#include <string>
#include <vector>

// What this build of the game contains and how it behaves: its scenes in their fixed order, its features and
// the switches for development. Read-only while the game runs.
class BuildConfiguration : public DataAsset<BuildConfiguration> {
public:
    // A scene's place in the list is the number by which saves remember it.
    struct SceneConfiguration {
        std::string sceneName;
        std::string assetReference; // the path of its file

        static void Describe(Description<SceneConfiguration>& description);
    };

    struct GameFeatures {
        bool AnonymousSignIn = false;
        bool SignOut = false;
        bool WelcomePanel = false;
        bool CloudSave = false;
        bool MenuExitButton = false;

        static void Describe(Description<GameFeatures>& description);
    };

    enum class StoreType { None = 0, Steam = 1, GOG = 2, Epic = 3 };

    struct BuildDebugSettings {
        bool skipPrologue = false;
        bool skipCharacterCustomization = false;
        bool startWithOperation = false;
        std::string debugWarFragmentNameInDatabase;
        bool isOperationNotFragmented = false;
        bool forceEnableSaveButton = false;
        bool preventAutosave = false;
        bool endTurnButtonReloadsScene = false;
        bool isDebugLogCanvasEnabled = false;

        static void Describe(Description<BuildDebugSettings>& description);
    };

    static constexpr const char* myAddress = "settings/Build Configuration.xml";

    static void Describe(Description<BuildConfiguration>& description);

    static Ref<BuildConfiguration> Instance();
    static const GameFeatures& FeatureFlags() { return Instance()->featureFlags; }
    static const BuildDebugSettings& DebugSettings() { return Instance()->debugSettings; }

    // The version as the player sees it: "1.4.2 (Android) Build: 317".
    static std::string DisplayVersion();
    static std::string DisplayForm(const std::string& version);

    // -1 where there is no such scene.
    int GetSceneIndex(const std::string& sceneName) const;
    int GetCurrentSceneIndex() const;

    GameFeatures featureFlags;
    std::vector<SceneConfiguration> sceneConfigurations;
    StoreType storeType = StoreType::None;
    BuildDebugSettings debugSettings;
    std::string settingsKeyPhrase;  // scrambles the device's settings: changing it loses those of players
    std::string readLinesKeyPhrase; // the same for the list of dialogue lines that were read

private:
    static Ref<BuildConfiguration> instance;
};
