#include "ui/hud/codex/CodexEntries.h"

#include "narrative/ArticyDataManager.h"
#include "narrative/records/reading/CodexEntryData.h"
#include "platform/ui/Characters.h"

#include <map>

Ref<CodexEntryData> CodexEntries::FindEnabled(const std::string& title) {
    for (const Ref<CodexEntryData>& entry : ArticyDataManager::CodexEntriesData())
        if (entry->codexEntryProperties.title == title && entry->IsEnabled())
            return entry;
    return nullptr;
}

Ref<CodexEntryData> CodexEntries::FindCurrent(const Ref<CodexEntryData>& entry) {
    const Ref<CodexEntryData> current =
        entry->IsEnabled() ? entry : FindEnabled(entry->codexEntryProperties.title);
    return current ? current : entry;
}

std::vector<CodexEntries::Headword> CodexEntries::ReadContents() {
    std::map<std::pair<std::string, std::string>, Ref<CodexEntryData>> byTitle;
    for (const Ref<CodexEntryData>& entry : ArticyDataManager::CodexEntriesData()) {
        const std::string& title = entry->codexEntryProperties.title;
        Ref<CodexEntryData>& shown = byTitle[{WithoutCase(title), title}];
        if (!shown && entry->IsEnabled())
            shown = entry;
    }
    std::vector<Headword> contents;
    int page = 0;
    for (const auto& [title, entry] : byTitle) {
        ++page;
        if (entry)
            contents.push_back({entry, page});
    }
    return contents;
}
