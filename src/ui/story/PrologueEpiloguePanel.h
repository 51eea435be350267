#pragma once

#include "platform/scene/Component.h"

#include <glm/vec2.hpp>

#include <functional>
#include <string>

// Plays the prologue and the epilogue of a story.
class PrologueEpiloguePanel : public Component {
public:
    virtual void SetupPrologue() = 0;
    // Finishes the prologue without playing it.
    virtual void SetupPrologueSkip() = 0;
    virtual void SetupEpilogue() = 0;
    virtual void Hide() = 0;
    // Explains a word at a place of the screen.
    virtual void ShowTooltip(const std::string& /*tooltipNameInDatabase*/, glm::vec2 /*position*/) {}
    virtual void HideTooltip() {}
    virtual void RegisterToOnPrologueFinished(Ref<Referable> owner, std::function<void()> callback) = 0;
};
