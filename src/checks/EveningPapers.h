#pragma once

#include "platform/scene/Ref.h"

#include <set>
#include <string>
#include <vector>

class DecreeData;
class MultipleChoicePageData;
class StoryEvening;

// The papers of an evening that is played without a screen: decrees are signed and paged decisions made, by
// the same lot as all other answers.
class EveningPapers {
public:
    explicit EveningPapers(StoryEvening& evening) : evening(evening) {}

    // Before the first turn the player chooses how the president looks.
    void TakePhotograph();

    // What scripts open.
    void Decide(const std::string& pagedDecisionPanel);
    void SignSome(const std::string& oneTimeDecreesPanel);

    // Between two parts of the story the president may look into the folder.
    void OpenFolder();

    // Decrees that a player could have read, and decisions with pages, on all evenings.
    const std::set<std::string>& Seen() const { return seen; }

private:
    std::vector<Ref<DecreeData>> Lay(const std::string& panel);
    void Sign(DecreeData& decree);
    // Which of a page's options, by their names: one number decides for all pages.
    std::vector<std::string> Tick(const MultipleChoicePageData& page, std::size_t way);
    void GoOn(const std::string& pagedDecisionPanel, const std::string& conversation);

    StoryEvening& evening;
    std::set<std::string> seen;
};
