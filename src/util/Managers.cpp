#include "util/Managers.h"

#include "platform/scene/Description.h"

#include <vector>

static const ComponentClass<Managers> registration;

namespace {

using Fill = void (*)(Managers& managers, Component& component);

// Filled while the program starts, in no particular order: hence inside a function.
std::vector<Fill>& KnownClasses() {
    static std::vector<Fill> classes;
    return classes;
}

} // namespace

void Managers::Describe(Description<Managers>&) {}

void Managers::Register(Fill fill) {
    KnownClasses().push_back(fill);
}

void Managers::OnCreated() {
    SurviveIfFirst();
}

void Managers::Initialize() {
    slots = {};
    for (Component* component : Scenes::FindAll<Component>())
        for (const Fill fill : KnownClasses())
            fill(*this, *component);
}
