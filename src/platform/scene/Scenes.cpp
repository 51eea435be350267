/*
 * Keeps the roots of the loaded scene and of the survivors, and replaces the scene on request.
 * Load only notes the path; ExchangeIfDue, called by the frame loop, later builds the new scene
 * beside the old one. Only when that has worked are the old roots destroyed and the new root
 * awakened.
 */
#include "platform/scene/Scenes.h"

#include "platform/scene/Console.h"
#include "platform/scene/Graveyard.h"
#include "platform/scene/SceneFile.h"
#include "platform/scene/Theme.h"
#include "platform/scene/Time.h"

namespace {

constexpr int framesBeforeExchange = 5;

std::string requested;
long long requestedAt = 0;
std::string currentName;

} // namespace

std::vector<SceneObject*>& Scenes::SceneRoots() {
    static std::vector<SceneObject*> roots;
    return roots;
}

std::vector<SceneObject*>& Scenes::SurvivingRoots() {
    static std::vector<SceneObject*> roots;
    return roots;
}

Event<const std::string&>& Scenes::OnSceneLoaded() {
    static Event<const std::string&> onSceneLoaded;
    return onSceneLoaded;
}

Event<const std::string&>& Scenes::OnLoadFailed() {
    static Event<const std::string&> onLoadFailed;
    return onLoadFailed;
}

void Scenes::Load(const std::string& path) {
    requested = path;
    requestedAt = Time::Frame();
}

bool Scenes::IsLoading() {
    return !requested.empty();
}
const std::string& Scenes::CurrentName() {
    return currentName;
}

std::vector<SceneObject*> Scenes::Roots() {
    // A copy, so DestroyAll can walk it while Destroy takes roots out of the lists.
    std::vector<SceneObject*> roots = SurvivingRoots();
    roots.insert(roots.end(), SceneRoots().begin(), SceneRoots().end());
    return roots;
}

SceneObject* Scenes::Find(std::string_view path) {
    const std::size_t slash = path.find('/');
    for (SceneObject* root : Roots()) {
        if (root->Name() != path.substr(0, slash))
            continue;
        if (slash == std::string_view::npos)
            return root;
        if (SceneObject* found = root->Find(path.substr(slash + 1)))
            return found;
    }
    return nullptr;
}

void Scenes::ExchangeIfDue() {
    // Asked for in frame 100, a scene is exchanged from frame 105 on; a further Load before that
    // replaces the path and starts the count anew.
    if (requested.empty() || Time::Frame() < requestedAt + framesBeforeExchange)
        return;
    const std::string path = std::exchange(requested, "");
    // Noted before the build, as a root made without a parent joins the same list.
    const std::vector<SceneObject*> old = SceneRoots();

    SceneObject* root = nullptr;
    try {
        Theme::SetScene(path);
        root = &SceneFile::Build(path);
    } catch (...) {
        Console::Exception(std::current_exception(), path);
        OnLoadFailed().Raise(path);
        return;
    }
    for (SceneObject* object : old)
        object->Destroy();
    Graveyard::Clear();

    // Set before Awaken, so the created callbacks already read the new name.
    currentName = root->Name();
    root->Awaken();
    OnSceneLoaded().Raise(currentName);
}

void Scenes::DestroyAll() {
    for (SceneObject* root : Roots())
        root->Destroy();
    requested.clear();
    currentName.clear();
}
