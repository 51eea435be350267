#pragma once

#include "core/GameManager.h"
#include "flow/GameFlowManager.h"
#include "platform/scene/SceneFixture.h"
#include "saves/PersistenceManager.h"
#include "support/ConsoleRecord.h"
#include "support/TemporaryFolder.h"
#include "ui/hud/ContinueButtonPanel.h"
#include "util/Managers.h"

#include <functional>
#include <string>

// The whole game without a screen, on a small story of its own (tests/startup/game).
class GameFixture : public SceneFixture {
protected:
    GameFixture();
    void TearDown() override;

    // Begins a process, as far as the game can tell, and waits for its main menu.
    void Start();
    // And begins a campaign and its story.
    void StartInKastmoor();
    void Quit();
    // Until the scene stands and its story has been set up.
    void Enter(const std::string& scene, std::function<void()> callback = {});
    void WaitUntilReady();
    void Wait(double seconds) { Step(static_cast<int>(seconds * 60.0) + 1); }

    // A file of the test's own, in place of the game's.
    void ReplaceAsset(const std::string& name, const std::string& content);

    // Runs in a process of its own, a copy of this one; false when something failed there.
    bool RunApart(const std::function<void()>& work);

    static PersistenceManager& Saves() { return *PersistenceManager::Instance(); }
    static GameFlowManager& Flow() { return *Managers::Instance()->GameFlowManager(); }

    // As a story screen does it.
    static void PlayFragment(const Ref<StoryFragmentData>& fragment);
    static ContinueButtonPanel& EndTurnButton();
    // The titles of the messages to the player, who has then read them.
    static std::vector<std::string> Told();

    std::vector<std::string> SaveFileNames() const;

    TemporaryFolder folder;
    Ref<ConsoleRecord> record;
};
