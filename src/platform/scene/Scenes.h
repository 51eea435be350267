#pragma once

#include "platform/scene/Event.h"
#include "platform/scene/SceneObject.h"

#include <string>
#include <vector>

// The loaded scene and the objects that survive scene loads.
class Scenes {
public:
    // Returns at once. The old scene lives at least five more frames, then it is replaced: the old objects
    // are destroyed, everything of the new scene is built, its created callbacks run, OnSceneLoaded is
    // raised, its first frames come. A file with errors is reported on the console, OnLoadFailed is raised
    // and the old scene stays.
    static void Load(const std::string& path); // in the catalogue: "scenes/Main Menu.xml"
    static bool IsLoading();

    // The name of the scene file's root: "Main Menu".
    static const std::string& CurrentName();
    static Event<const std::string&>& OnSceneLoaded();
    static Event<const std::string&>& OnLoadFailed();

    // Surviving objects first, then the scene's.
    static std::vector<SceneObject*> Roots();

    // Over all loaded objects, inactive and surviving ones included: surviving first, then tree pre-order.
    template <typename T>
    static std::vector<T*> FindAll() {
        std::vector<T*> found;
        for (SceneObject* root : Roots())
            for (T* match : root->GetInChildren<T>())
                found.push_back(match);
        return found;
    }
    // The first one whose object is active.
    template <typename T>
    static T* FindActive() {
        for (T* candidate : FindAll<T>())
            if (candidate->Object().IsActiveInTree())
                return candidate;
        return nullptr;
    }
    static SceneObject* Find(std::string_view path);

    // Called by the frame loop.
    static void ExchangeIfDue();
    static void DestroyAll();

private:
    friend class SceneObject;
    static std::vector<SceneObject*>& SceneRoots();
    static std::vector<SceneObject*>& SurvivingRoots();
};
