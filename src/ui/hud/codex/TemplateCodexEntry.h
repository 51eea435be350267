#pragma once

#include "platform/scene/Component.h"

class CodexEntryData;
class NotificationIcon;
class Text;

// The line of an article in the codex's contents, and among what a search finds.
class TemplateCodexEntry : public Component {
public:
    static void Describe(Description<TemplateCodexEntry>& description);

    void Setup(const Ref<CodexEntryData>& entry, int page);
    void OnClick(); // wired to the row: opens the article, which isn't new any more

protected:
    void OnCreated() override;

private:
    void OnMarkChanged(Ref<CodexEntryData> entry, bool isNew);

    Ref<Text> titleText;
    Ref<Text> pageText;
    Ref<NotificationIcon> notificationIcon;
    Ref<CodexEntryData> currentCodexEntryData;
};
