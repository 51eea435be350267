#include "ui/adapters/StoryPackHandler.h"

#include "core/GameManager.h"
#include "narrative/ArticyDataManager.h"
#include "narrative/records/flow/StoryPackData.h"
#include "platform/scene/Console.h"
#include "platform/scene/SceneObject.h"

void StoryPackHandler::OnSwitchedOn() {
    ArticyDataManager::onCurrentStoryPackChanged.Add(this, &StoryPackHandler::Setup);
}

void StoryPackHandler::OnFirstFrame() {
    GameManager::OnReady(this, &StoryPackHandler::Setup);
}

void StoryPackHandler::Setup() {
    if (!GameManager::IsReady())
        return;
    if (!HasTarget())
        return Complain(KindOfEntry() == "Text" ? "No text found" : "No images found");
    if (EntryCount() == 0)
        return Complain(KindOfEntry() + " list not setup");
    const Ref<StoryPackData> pack = ArticyDataManager::CurrentStoryPackData();
    if (!pack)
        return Complain("Unable to get current story pack");
    const int index = pack->storyPackConfigurationProperties.storyPackIndex;
    if (index < 0 || index >= static_cast<int>(EntryCount()))
        return Complain("Unable to find appropriate sprite at story pack index: " + std::to_string(index));
    Use(static_cast<std::size_t>(index));
}

void StoryPackHandler::Complain(const std::string& problem) const {
    Console::Error(problem + " (" + Object().Path() + ")");
}
