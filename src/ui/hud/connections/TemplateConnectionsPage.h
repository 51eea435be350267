#pragma once

#include "platform/scene/Component.h"

class ConnectionsAdvisorsPage;
class ConnectionsCompositionPage;
class ConnectionsFactionsPage;
struct ConnectionsPage;

// A page of the strip. It holds a page of each kind and shows what its record asks for.
class TemplateConnectionsPage : public Component {
public:
    static void Describe(Description<TemplateConnectionsPage>& description);

    void Setup(const ConnectionsPage& page);

private:
    Ref<ConnectionsAdvisorsPage> advisorsPage; // also the posts of a composition's page
    Ref<ConnectionsFactionsPage> factionsPage;
    Ref<ConnectionsCompositionPage> compositionsPage;
};
