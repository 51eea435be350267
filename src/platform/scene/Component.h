#pragma once

#include "platform/scene/Ref.h"

#include <memory>

class SceneObject;
class Transform;
template <typename T>
class Description;

// A piece of behaviour on a scene object.
//
// A component is on while it and its object are. Its callbacks run on the main thread, in the order in which
// the components were created; an error that leaves one ends only that call and is written to the console. A
// class says once, in `static void Describe(Description<T>&)`, what scene files may set and call, and
// registers itself with a ComponentClass in its .cpp file.
class Component : public Referable {
public:
    Component() = default;
    Component(const Component&) = delete;
    Component& operator=(const Component&) = delete;
    ~Component() override = default;

    SceneObject& Object() const { return *object; }
    ::Transform& Transform() const;

    void SetEnabled(bool isEnabled);
    bool IsEnabled() const { return isEnabled; }
    // Enabled, and so is the object with all above it.
    bool IsOn() const { return isOn; }

    // Removes this component from its object at once; its memory goes at the end of the frame.
    void Destroy();
    bool IsDestroyed() const { return isDestroyed; }

protected:
    // The kind of transform that this class needs, for an object that was given none.
    virtual std::unique_ptr<::Transform> MakeTransform() const;

    virtual void OnCreated() {}    // once, when the object is active for the first time
    virtual void OnSwitchedOn() {} // after OnCreated and at every later switch
    virtual void OnSwitchedOff() {}
    virtual void OnDestroyed() {}
    virtual void OnFirstFrame() {}
    virtual void OnFrame() { callbacks.hasFrame = false; }
    virtual void OnLateFrame() { callbacks.hasLateFrame = false; }
    virtual void OnFixedStep() { callbacks.hasFixedStep = false; }
    virtual void OnApplicationPause(bool /*isPaused*/) {}
    virtual void OnApplicationFocus(bool /*hasFocus*/) {}
    virtual void OnApplicationQuit() {}

private:
    friend class SceneObject;
    friend class ComponentCallbacks;

    // This, when it is the one that places its object.
    virtual ::Transform* AsTransform() { return nullptr; }
    // Switches on or off if that is due.
    void Switch();
    // The last callbacks; every Ref to this reads as none afterwards.
    void End();

    // The bodies above unset these: a class without a callback of its own is asked only once.
    struct Callbacks {
        bool hasFrame : 1 = true;
        bool hasLateFrame : 1 = true;
        bool hasFixedStep : 1 = true;
    };

    SceneObject* object = nullptr;
    bool isEnabled = true;
    bool isOn = false;
    bool isCreated = false;
    bool isDestroyed = false;
    bool hadFirstFrame = false;
    Callbacks callbacks;
};
