#include "platform/scene/ComponentCallbacks.h"

#include "platform/scene/Component.h"
#include "platform/scene/Console.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/Scenes.h"
#include "platform/scene/Time.h"

#include <algorithm>
#include <typeinfo>

namespace {

std::vector<Component*> firstFrames;
std::vector<Component*> frames;
std::vector<Component*> lateFrames;
std::vector<Component*> fixedSteps;
double fixedTime = 0.0;

void Report(const Component& component) {
    Console::Exception(std::current_exception(), component.Object().Path());
}

template <typename Call>
void Guard(Component& component, Call call) {
    try {
        call();
    } catch (...) {
        Report(component);
    }
}

} // namespace

// Components added meanwhile are called as well; those that turn out to have no such callback leave the list.
template <typename Call, typename StillHas>
void ComponentCallbacks::RunAll(std::vector<Component*>& components, Call call, StillHas stillHas) {
    bool hasStrangers = false;
    for (std::size_t i = 0; i < components.size();) {
        try {
            for (; i < components.size(); ++i) {
                Component& component = *components[i];
                if (!component.isOn || !component.hadFirstFrame)
                    continue;
                call(component);
                hasStrangers |= !stillHas(component);
            }
        } catch (...) {
            Report(*components[i]);
            ++i;
        }
    }
    if (hasStrangers)
        std::erase_if(components, [&](Component* component) { return !stillHas(*component); });
}

void ComponentCallbacks::RunFixedSteps() {
    // A reset clock begins its steps anew.
    fixedTime = std::min(fixedTime, Time::Seconds());
    while (fixedTime + Time::fixedStep <= Time::Seconds()) {
        fixedTime += Time::fixedStep;
        RunAll(
            fixedSteps, [](Component& component) { component.OnFixedStep(); },
            [](const Component& component) { return component.callbacks.hasFixedStep; });
    }
}

void ComponentCallbacks::RunFirstFrames() {
    for (std::size_t i = 0; i < firstFrames.size(); ++i) {
        Component& component = *firstFrames[i];
        if (!component.IsOn() || component.hadFirstFrame)
            continue;
        component.hadFirstFrame = true;
        Guard(component, [&] { component.OnFirstFrame(); });
    }
    std::erase_if(firstFrames, [](Component* component) { return component->hadFirstFrame; });
}

void ComponentCallbacks::RunFrames() {
    RunAll(
        frames, [](Component& component) { component.OnFrame(); },
        [](const Component& component) { return component.callbacks.hasFrame; });
}

void ComponentCallbacks::RunLateFrames() {
    RunAll(
        lateFrames, [](Component& component) { component.OnLateFrame(); },
        [](const Component& component) { return component.callbacks.hasLateFrame; });
}

namespace {

template <typename Call>
void NotifyEverybody(Call call) {
    std::vector<Ref<Component>> everybody;
    for (SceneObject* root : Scenes::Roots())
        for (Component* component : root->GetInChildren<Component>())
            everybody.push_back(component);
    for (const Ref<Component>& component : everybody)
        if (component && component->IsOn())
            Guard(*component, [&] { call(*component); });
}

} // namespace

void ComponentCallbacks::NotifyPause(bool isPaused) {
    NotifyEverybody([isPaused](Component& component) { component.OnApplicationPause(isPaused); });
}

void ComponentCallbacks::NotifyFocus(bool hasFocus) {
    NotifyEverybody([hasFocus](Component& component) { component.OnApplicationFocus(hasFocus); });
}

void ComponentCallbacks::NotifyQuit() {
    NotifyEverybody([](Component& component) { component.OnApplicationQuit(); });
}

void ComponentCallbacks::CallCreated(Component& component) {
    component.isCreated = true;
    for (auto* components : {&firstFrames, &frames, &lateFrames, &fixedSteps})
        components->push_back(&component);
    Guard(component, [&] { component.OnCreated(); });
}

void ComponentCallbacks::CallSwitchedOn(Component& component) {
    Guard(component, [&] { component.OnSwitchedOn(); });
}

void ComponentCallbacks::CallSwitchedOff(Component& component) {
    Guard(component, [&] { component.OnSwitchedOff(); });
}

void ComponentCallbacks::CallDestroyed(Component& component) {
    Guard(component, [&] { component.OnDestroyed(); });
}

void ComponentCallbacks::DropDestroyed() {
    const auto isDestroyed = [](Component* component) { return component->IsDestroyed(); };
    for (auto* components : {&firstFrames, &frames, &lateFrames, &fixedSteps})
        std::erase_if(*components, isDestroyed);
}
