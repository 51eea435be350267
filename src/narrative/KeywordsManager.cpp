#include "narrative/KeywordsManager.h"

#include "narrative/ArticyDataManager.h"
#include "narrative/records/reading/CodexEntryData.h"
#include "platform/scene/Description.h"
#include "platform/scene/Texts.h"
#include "util/Managers.h"

#include <algorithm>

static const ComponentClass<KeywordsManager> registration;
static const ManagerClass<KeywordsManager> slot;

void KeywordsManager::Describe(Description<KeywordsManager>&) {}

void KeywordsManager::SetupKeywords() {
    codexEntryKeywords.clear();
    for (const Ref<CodexEntryData>& entry : ArticyDataManager::CodexEntriesData())
        for (const std::string& keyword : entry->codexEntryProperties.keywords)
            codexEntryKeywords.push_back({entry, keyword});
    std::stable_sort(codexEntryKeywords.begin(), codexEntryKeywords.end(),
                     [](const CodexEntryKeyword& one, const CodexEntryKeyword& other) {
                         return CharacterCount(one.keyword) > CharacterCount(other.keyword);
                     });
    tooltipData = ArticyDataManager::TooltipData();
}
