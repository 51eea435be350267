#pragma once

#include "platform/scene/Component.h"
#include "ui/hud/codex/CodexEntries.h"

#include <string>
#include <vector>

class CodexTopicData;
class FoldableSection;
class RightPanelCategoryToggle;
class SearchField;
class TemplateCodexEntry;

// The codex's table of contents: the articles of a category under their topics, or what a search finds.
//
// A new article has its badge on its line, its topic, its category and the navigation bar.
class CodexMenuPage : public Component {
public:
    static void Describe(Description<CodexMenuPage>& description);

    // Back to the first category, as the story has it now.
    void Setup();
    // By the tabs below this page, the first for the category of index 0.
    void OnCategoryChanged(int index);
    int GetCategoryIndex() const { return currentCategoryIndex; }
    void ShowBadges();
    bool IsInputFieldEnabled() const;

protected:
    void OnCreated() override;

private:
    struct Topic {
        Ref<CodexTopicData> record;
        Ref<FoldableSection> section;
    };

    std::vector<RightPanelCategoryToggle*> CategoryToggles() const;
    void AddTopic(const Ref<CodexTopicData>& topic, const std::vector<CodexEntries::Headword>& headwords);
    void AddEntry(SceneObject& holder, const CodexEntries::Headword& headword) const;
    void SearchCodexEntries(const std::string& text);

    Ref<FoldableSection> templateCodexTopic;
    Ref<TemplateCodexEntry> templateCodexEntry;
    Ref<SceneObject> codexTopicContainer;
    Ref<SceneObject> searchResultsHolder;
    Ref<SceneObject> nothingFound;
    Ref<SearchField> search;

    std::vector<Topic> instantiatedCodexTopics;
    int currentCategoryIndex = 0;
};
