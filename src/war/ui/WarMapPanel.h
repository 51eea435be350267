#pragma once

#include "platform/scene/Component.h"

// A panel whose pieces stand on the war map. When a fragment has been fought they go.
class WarMapPanel : public Component {
protected:
    void OnCreated() override;

    virtual void OnWarFragmentEnd() = 0;

private:
    void FollowWar();
};
