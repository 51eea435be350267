#pragma once

#include "startup/GameFixture.h"

#include <string>

// The small test game with everything that accounts need, on several devices of one player.
class OnlineFixture : public GameFixture {
protected:
    void SetUp() override;
    void TearDown() override;

    // Ends the game and starts it again, on that device, up to its main menu.
    void Take(const std::string& device);
    void SignUp();
    void SignIn();
    void Settle() { Wait(0.5); } // what goes on behind the game

    int requests = 0; // that would have left this machine

private:
    void Await(const std::function<void(std::function<void()>)>& begin);
};
