#pragma once

#include "platform/scene/Component.h"

// A panel whose pieces stand on the war map. When a fragment has been fought they go.
class WarMapPanel : public Component {
protected:
    void OnCreated() override;

    // While the operation is set up: what is made ready now holds no frame up later.
    virtual void OnWarFragmentStart() {}
    virtual void OnWarFragmentEnd() = 0;

private:
    void FollowWar();
};
