#pragma once

#include <functional>
#include <string>

// What the story goes on with after one of its panels: a paged decision or, where none is named, a
// conversation.
struct FollowUp {
    bool IsNamed() const { return !pagedDecisionPanel.empty() || !conversation.empty(); }
    // The callback runs after the last of the chain, and at once where nothing follows.
    void Start(const std::function<void()>& onFinish) const;

    std::string pagedDecisionPanel;
    std::string conversation;

private:
    bool TryStart(const std::function<void()>& onFinish) const;
};
