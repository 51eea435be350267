#include "core/settings/BuildConfiguration.h"

#include "platform/assets/Assets.h"
#include "platform/device/Device.h"
#include "platform/scene/Console.h"
#include "platform/scene/Scenes.h"
#include "platform/scene/Texts.h"

#include <array>
#include <optional>

Ref<BuildConfiguration> BuildConfiguration::instance;

void BuildConfiguration::SceneConfiguration::Describe(Description<SceneConfiguration>& description) {
    description.Fields<&SceneConfiguration::sceneName, &SceneConfiguration::assetReference>();
}

void BuildConfiguration::GameFeatures::Describe(Description<GameFeatures>& description) {
    using Self = GameFeatures;
    description.Fields<&Self::AnonymousSignIn, &Self::SignOut, &Self::WelcomePanel, &Self::CloudSave,
                       &Self::MenuExitButton>();
}

void BuildConfiguration::BuildDebugSettings::Describe(Description<BuildDebugSettings>& description) {
    using Self = BuildDebugSettings;
    description.Fields<&Self::skipPrologue, &Self::skipCharacterCustomization, &Self::startWithOperation,
                       &Self::debugWarFragmentNameInDatabase, &Self::isOperationNotFragmented,
                       &Self::forceEnableSaveButton, &Self::preventAutosave, &Self::endTurnButtonReloadsScene,
                       &Self::isDebugLogCanvasEnabled>();
}

void BuildConfiguration::Describe(Description<BuildConfiguration>& description) {
    using Self = BuildConfiguration;
    description.Fields<&Self::featureFlags, &Self::sceneConfigurations, &Self::storeType,
                       &Self::debugSettings, &Self::settingsKeyPhrase, &Self::readLinesKeyPhrase>();
}

Ref<BuildConfiguration> BuildConfiguration::Instance() {
    if (!instance)
        instance = Assets::Load<BuildConfiguration>(myAddress);
    if (!instance)
        Console::Error("Could not load build configuration asset!");
    return instance;
}

int BuildConfiguration::GetSceneIndex(const std::string& sceneName) const {
    for (std::size_t i = 0; i < sceneConfigurations.size(); ++i)
        if (sceneConfigurations[i].sceneName == sceneName)
            return static_cast<int>(i);
    return -1;
}

int BuildConfiguration::GetCurrentSceneIndex() const {
    return GetSceneIndex(Scenes::CurrentName());
}

namespace {

// A platform is told by its name or by its place in the list; an unknown place stays a number.
std::optional<std::string> FindPlatformName(std::string_view identifier) {
    constexpr std::array names = {"Editor", "Windows", "Mac",  "Android",
                                  "iOS",    "Switch",  "Xbox", "PlayStation"};
    for (const char* name : names)
        if (Lowered(name) == Lowered(identifier))
            return name;
    const std::optional<int> number = ParseNumber<int>(identifier);
    if (!number)
        return std::nullopt;
    if (*number < 0 || *number >= static_cast<int>(names.size()))
        return std::to_string(*number);
    return names[static_cast<std::size_t>(*number)];
}

} // namespace

std::string BuildConfiguration::DisplayVersion() {
    return DisplayForm(Device::ApplicationVersion());
}

std::string BuildConfiguration::DisplayForm(const std::string& version) {
    const std::vector<std::string_view> parts = Split(version, '.');
    if (parts.size() != 5)
        return version;
    const std::optional<std::string> platform = FindPlatformName(parts[3]);
    if (!platform)
        return version;
    const std::string number = version.substr(0, version.size() - parts[3].size() - parts[4].size() - 2);
    return number + " (" + *platform + ") Build: " + std::string(parts[4]);
}
