#pragma once

#include "startup/GameFixture.h"

#include <string>

// The beginning of a story as the game runs it, from the new campaign on; a short story of the tests' own.
class OpeningFixture : public GameFixture {
protected:
    OpeningFixture();

    void BeginCampaign(const std::string& name);
    void EnterStory();
    // As a click, or the gamepad's button, on the answer or button of that text.
    void Press(const std::string& text, double secondsAfter = 3.0);
    void Expect(const std::string& text) const;
    void Expect(const std::string& variable, const std::string& value) const;
};
