#pragma once

#include "platform/scene/Component.h"

#include <string>
#include <vector>

class CodexEntryData;
class TooltipData;

// The words that texts on the screen link to the codex, and those that they explain on the spot.
class KeywordsManager : public Component {
public:
    static void Describe(Description<KeywordsManager>& description);

    struct CodexEntryKeyword {
        Ref<CodexEntryData> codexEntryData;
        std::string keyword;
    };

    // Takes the words of the current story pack, of hidden codex entries too: those may show later.
    void SetupKeywords();

    // The longest first, so that "Great War" is linked before "War".
    const std::vector<CodexEntryKeyword>& GetCodexEntryKeywords() const { return codexEntryKeywords; }
    const std::vector<Ref<TooltipData>>& GetTooltipData() const { return tooltipData; }

private:
    std::vector<CodexEntryKeyword> codexEntryKeywords;
    std::vector<Ref<TooltipData>> tooltipData;
};
