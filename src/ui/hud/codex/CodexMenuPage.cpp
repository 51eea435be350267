#include "ui/hud/codex/CodexMenuPage.h"

#include "narrative/ArticyDataManager.h"
#include "narrative/records/reading/CodexCategoryData.h"
#include "narrative/records/reading/CodexEntryData.h"
#include "narrative/records/reading/CodexTopicData.h"
#include "platform/scene/Description.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/Characters.h"
#include "platform/ui/ScrollView.h"
#include "platform/ui/Text.h"
#include "platform/ui/Toggle.h"
#include "ui/framework/panels/Panels.h"
#include "ui/hud/RightPanelCategoryToggle.h"
#include "ui/hud/codex/TemplateCodexEntry.h"
#include "ui/hud/navigation/NavigationPanel.h"
#include "ui/hud/parts/FoldableSection.h"
#include "ui/hud/parts/Novelty.h"
#include "ui/hud/parts/SearchField.h"

#include <algorithm>

static const ComponentClass<CodexMenuPage> registration;

namespace {

Ref<CodexCategoryData> FindCategory(int index) {
    for (const Ref<CodexCategoryData>& category : ArticyDataManager::CodexCategoryData())
        if (category->codexCategoryProperties.codexCategoryIndex == index)
            return category;
    return nullptr;
}

std::vector<Ref<CodexTopicData>> OrderedTopics() {
    std::vector<Ref<CodexTopicData>> topics = ArticyDataManager::CodexTopicData();
    std::stable_sort(topics.begin(), topics.end(), [](const auto& one, const auto& other) {
        return WithoutCase(one->codexTopicProperties.title) < WithoutCase(other->codexTopicProperties.title);
    });
    return topics;
}

void Clear(const SceneObject& holder) {
    for (SceneObject* row : std::vector(holder.Children()))
        row->Destroy();
}

bool IsFound(const CodexEntryProperties& entry, const std::string& text) {
    return SearchField::Holds(entry.title, text) ||
           std::any_of(entry.keywords.begin(), entry.keywords.end(),
                       [&text](const std::string& keyword) { return SearchField::Holds(keyword, text); });
}

} // namespace

void CodexMenuPage::Describe(Description<CodexMenuPage>& description) {
    using Self = CodexMenuPage;
    description.Fields<&Self::templateCodexTopic, &Self::templateCodexEntry, &Self::codexTopicContainer,
                       &Self::searchResultsHolder, &Self::nothingFound, &Self::search>();
}

void CodexMenuPage::OnCreated() {
    int index = 0;
    for (const RightPanelCategoryToggle* tab : CategoryToggles()) {
        tab->GetToggle()->onValueChanged.Add(this, [this, index](bool isOn) {
            if (!isOn)
                return;
            OnCategoryChanged(index);
            codexTopicContainer->GetInParents<ScrollView>()->SetVerticalPosition(1.0f);
        });
        ++index;
    }
    search->onSearch.Add(this, &CodexMenuPage::SearchCodexEntries);
}

std::vector<RightPanelCategoryToggle*> CodexMenuPage::CategoryToggles() const {
    return Object().GetInChildren<RightPanelCategoryToggle>();
}

void CodexMenuPage::Setup() {
    const Ref<Toggle> first = CategoryToggles().front()->GetToggle();
    if (first->Value())
        OnCategoryChanged(0);
    else
        first->SetValue(true);
    search->SearchAgain();
}

void CodexMenuPage::OnCategoryChanged(int index) {
    currentCategoryIndex = index;
    Clear(*codexTopicContainer);
    instantiatedCodexTopics.clear();
    if (const Ref<CodexCategoryData> category = FindCategory(index)) {
        std::vector<CodexEntries::Headword> headwords = CodexEntries::ReadContents();
        std::erase_if(headwords, [&category](const CodexEntries::Headword& headword) {
            return headword.entry->codexEntryProperties.category != category->nameInDatabase;
        });
        for (const Ref<CodexTopicData>& topic : OrderedTopics())
            AddTopic(topic, headwords);
    }
    ShowBadges();
}

void CodexMenuPage::AddTopic(const Ref<CodexTopicData>& topic,
                             const std::vector<CodexEntries::Headword>& headwords) {
    Ref<FoldableSection> section;
    for (const CodexEntries::Headword& headword : headwords) {
        if (headword.entry->codexEntryProperties.topic != topic->nameInDatabase)
            continue;
        if (!section) {
            SceneObject& object = templateCodexTopic->Object().Copy(codexTopicContainer.Get());
            object.SetName(topic->codexTopicProperties.title);
            object.SetActive(true);
            section = object.Get<FoldableSection>();
            section->GetTitle()->SetText(topic->codexTopicProperties.title);
            section->SetOpenAtOnce(true);
            instantiatedCodexTopics.push_back({topic, section});
        }
        AddEntry(section->Content(), headword);
    }
}

void CodexMenuPage::AddEntry(SceneObject& holder, const CodexEntries::Headword& headword) const {
    SceneObject& row = templateCodexEntry->Object().Copy(&holder);
    row.SetName(headword.entry->nameInDatabase);
    row.SetActive(true);
    row.Get<TemplateCodexEntry>()->Setup(headword.entry, headword.page);
}

void CodexMenuPage::ShowBadges() {
    const std::vector<Ref<CodexEntryData>>& entries = ArticyDataManager::CodexEntriesData();
    bool isAnyNew = false;
    int index = 0;
    for (RightPanelCategoryToggle* tab : CategoryToggles())
        if (const Ref<CodexCategoryData> category = FindCategory(index++)) {
            const bool isNew = IsAnythingNew(entries, [&category](const CodexEntryData& entry) {
                return entry.codexEntryProperties.category == category->nameInDatabase;
            });
            tab->SetNotificationState(isNew);
            isAnyNew |= isNew;
        }
    for (const auto& [topic, section] : instantiatedCodexTopics)
        section->SetNotificationState(IsAnythingNew(entries, [&topic](const CodexEntryData& entry) {
            return entry.codexEntryProperties.topic == topic->nameInDatabase;
        }));
    if (const Ref<NavigationPanel> navigation = Panels::Instance()->NavigationPanel())
        navigation->SetNotificationState(NavigationToggleType::Codex, isAnyNew);
}

void CodexMenuPage::SearchCodexEntries(const std::string& text) {
    Clear(*searchResultsHolder);
    if (text.empty())
        return;
    bool isAnyFound = false;
    for (const CodexEntries::Headword& headword : CodexEntries::ReadContents())
        if (IsFound(headword.entry->codexEntryProperties, text)) {
            AddEntry(*searchResultsHolder, headword);
            isAnyFound = true;
        }
    nothingFound->SetActive(!isAnyFound);
}

bool CodexMenuPage::IsInputFieldEnabled() const {
    return search->IsEditing();
}
