#include "ui/screens/LoadDatabaseButton.h"

#include "core/saves/PersistenceManager.h"
#include "core/startup/GameManager.h"
#include "platform/device/Device.h"
#include "platform/scene/Description.h"
#include "platform/ui/Button.h"
#include "ui/screens/PlayerPrompt.h"

static const ComponentClass<LoadDatabaseButton> registration("LoadDatabaseButton");

void LoadDatabaseButton::Describe(Description<LoadDatabaseButton>&) {}

void LoadDatabaseButton::OnCreated() {
    Object().SetActive(Device::IsDevelopmentBuild());
    Object().Get<Button>()->onClick.Add(this, &LoadDatabaseButton::OnClick);
}

Sequence LoadDatabaseButton::LoadDatabase() {
    PlayerPrompt::Tell("Loading database from file...");
    co_await Seconds(0.5);
    PersistenceManager::Instance()->LoadDatabase([] {
        PlayerPrompt::Tell("Database refreshed. Reloading scene.");
        GameManager::Instance()->ReloadCurrentScene();
    });
}
