#include "ui/screens/LoadDatabaseButton.h"

#include "core/GameManager.h"
#include "platform/device/Device.h"
#include "platform/scene/Description.h"
#include "platform/ui/Button.h"
#include "saves/PersistenceManager.h"
#include "ui/framework/prompts/PlayerPrompt.h"

static const ComponentClass<LoadDatabaseButton> registration;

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
