#include "ui/story/choices/Stillness.h"

#include "core/saves/PersistenceManager.h"
#include "platform/scene/Description.h"
#include "ui/framework/Panels.h"
#include "ui/screens/SaveGameVisualPanel.h"

static const ComponentClass<Stillness> registration("Stillness");

void Stillness::Describe(Description<Stillness>& description) {
    description.Inherits<PopupPanel>();
}

Sequence Stillness::SaveChoice() {
    if (const Ref<SaveGameVisualPanel> notice = Panels::Instance()->SaveGameVisualPanel())
        notice->Show();
    Panels::Instance()->UpdatePanels();
    isSaving = true;
    PersistenceManager::Instance()->Autosave([stillness = Ref<Stillness>(this)] {
        if (stillness)
            stillness->isSaving = false;
    });
    co_await Until([this] { return !isSaving && !Panels::Instance()->IsPanelUpdatesInProgress(); });
}
