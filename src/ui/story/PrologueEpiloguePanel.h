#pragma once

#include "platform/scene/Component.h"

#include <functional>

// Plays the prologue and the epilogue of a story.
class PrologueEpiloguePanel : public Component {
public:
    virtual void SetupPrologue() = 0;
    // Finishes the prologue without playing it.
    virtual void SetupPrologueSkip() = 0;
    virtual void SetupEpilogue() = 0;
    virtual void Hide() = 0;
    virtual void RegisterToOnPrologueFinished(Ref<Referable> owner, std::function<void()> callback) = 0;
};
