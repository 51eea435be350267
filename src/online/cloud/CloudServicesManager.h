#pragma once

#include "platform/scene/Component.h"
#include "platform/scene/FieldSource.h"

// Brings the game's own texts of the remote configuration.
class CloudServicesManager : public Component {
public:
    static void Describe(Description<CloudServicesManager>& description);

    void SetupRemoteConfigValues();
    // The player's saves in the cloud; the pages that list saves are built anew once they are known.
    void InitializeStorage();
    void RefreshSavePages();

private:
    AssetPath achievementsConfigFile;
    AssetPath bannedNamesConfigFile;
    AssetPath levelsConfigFile;
    AssetPath profilesConfigFile;
};
