#include "online/cloud/CloudServicesManager.h"

#include "core/GameManager.h"
#include "online/cloud/CloudSaveSlots.h"
#include "online/cloud/RemoteConfigData.h"
#include "platform/assets/Assets.h"
#include "platform/scene/Description.h"
#include "saves/PersistenceManager.h"
#include "ui/framework/panels/Panels.h"
#include "ui/menus/MainMenuPanel.h"
#include "ui/menus/saves/CampaignLoader.h"
#include "ui/screens/EscapeMenuPanel.h"
#include "util/Managers.h"

static const ComponentClass<CloudServicesManager> registration;
static const ManagerClass<CloudServicesManager> slot;

// On a new device there was no campaign to continue before its first saves were fetched.
static void ContinueOnNewDevice() {
    if (PersistenceManager::Instance()->ActiveSaveFile()->saveData.campaignName.empty() &&
        CampaignLoader::CanExchange())
        CampaignLoader::SettleActiveSave();
}

void CloudServicesManager::Describe(Description<CloudServicesManager>& description) {
    using Self = CloudServicesManager;
    description.Fields<&Self::achievementsConfigFile, &Self::bannedNamesConfigFile, &Self::levelsConfigFile,
                       &Self::profilesConfigFile>();
}

void CloudServicesManager::SetupRemoteConfigValues() {
    const auto read = [](const AssetPath& file) { return Assets::ReadText(file.path).value_or(""); };
    RemoteConfigData::Initialize(read(achievementsConfigFile), read(bannedNamesConfigFile),
                                 read(levelsConfigFile), read(profilesConfigFile));
}

void CloudServicesManager::InitializeStorage() {
    CloudSaveSlots::OnInitializationCompleted().Add(this, &CloudServicesManager::RefreshSavePages);
    CloudSaveSlots::Initialize();
}

void CloudServicesManager::RefreshSavePages() {
    ContinueOnNewDevice();
    const Ref<Panels> panels = Panels::Instance();
    if (!GameManager::IsReady() || !panels)
        return; // the pages are built with the scene
    if (GameManager::Instance()->IsInMainMenu() && panels->MainMenuPanel())
        panels->MainMenuPanel()->SetupSaveLoadPages();
    else if (panels->EscapeMenuPanel())
        panels->EscapeMenuPanel()->SetupSaveLoadPages();
}
