#pragma once

#include "platform/scene/Component.h"
#include "platform/scene/Scenes.h"
#include "util/Log.h"

// The base of components of which one serves the whole game.
//
// Each scene brings its own copy, so that a scene can be started alone; the first copy that wakes stays for
// the whole run and later ones leave. A class that builds on another component names it as its base.
template <typename T, typename Base = Component>
class Singleton : public Base {
public:
    // The one live object, or none. Never creates one.
    static Ref<T> Instance() {
        if (!instance) {
            instance = Scenes::FindActive<T>();
            if (instance && HasDouble())
                Log::Error("[Singleton] Something went really wrong  - there should never be more than 1 "
                           "singleton! Reopening the scene might fix it.");
        }
        return instance;
    }

    static bool Exists() { return static_cast<bool>(instance); }

protected:
    // For OnCreated: false means that another one serves already and this one's object is on its way out.
    bool SurviveIfFirst() {
        if (Instance().Get() != this) {
            this->Object().Destroy();
            return false;
        }
        this->Object().Survive();
        return true;
    }

private:
    static bool HasDouble() {
        for (const T* candidate : Scenes::FindAll<T>())
            if (candidate != instance.Get() && candidate->Object().IsActiveInTree())
                return true;
        return false;
    }

    static inline Ref<T> instance;
};
