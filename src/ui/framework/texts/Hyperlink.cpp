#include "ui/framework/texts/Hyperlink.h"

Event<const std::string&>& Hyperlink::OnCodexEntryWanted() {
    static Event<const std::string&> onCodexEntryWanted;
    return onCodexEntryWanted;
}
