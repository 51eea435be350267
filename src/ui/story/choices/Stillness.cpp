#include "ui/story/choices/Stillness.h"

#include "flow/GameFlowManager.h"
#include "platform/scene/Description.h"
#include "saves/PersistenceManager.h"
#include "ui/framework/panels/Panels.h"
#include "ui/screens/SaveGameVisualPanel.h"
#include "util/Managers.h"

static const ComponentClass<Stillness> registration;
static const PanelClass<Stillness> slot;

void Stillness::Describe(Description<Stillness>& description) {
    description.Inherits<PopupPanel>();
}

Stillness::Hold::Hold() : stillness(Panels::Instance()->Stillness()) {
    stillness->Show();
}

Sequence Stillness::SaveChoice() {
    const Ref<GameFlowManager> flow = Managers::Instance()->GameFlowManager();
    if (flow->IsStoryFragmentActive())
        co_return;
    if (const Ref<SaveGameVisualPanel> notice = Panels::Instance()->SaveGameVisualPanel())
        notice->Show();
    Panels::Instance()->UpdatePanels();
    PersistenceManager::Instance()->Autosave();
    co_await Until(&IsChoiceSaved);
}

bool Stillness::IsChoiceSaved() {
    return Managers::Instance()->GameFlowManager()->IsStoryFragmentActive() ||
           (!PersistenceManager::Instance()->IsSaving() && !Panels::Instance()->IsPanelUpdatesInProgress());
}
