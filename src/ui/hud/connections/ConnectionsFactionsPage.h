#pragma once

#include "platform/scene/Component.h"

#include <vector>

class FactionsPageData;
class TemplateFaction;

// The factions of a page, each with its key figure.
class ConnectionsFactionsPage : public Component {
public:
    static void Describe(Description<ConnectionsFactionsPage>& description);

    void Setup(const FactionsPageData& page);

private:
    Ref<TemplateFaction> templateFaction;
    Ref<SceneObject> factionsContainer;
    std::vector<Ref<TemplateFaction>> instantiatedFactions;
};
