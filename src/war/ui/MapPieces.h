#pragma once

#include "platform/scene/Component.h"

// Keeps all pieces below its object over their places of the war map, while the camera moves and they do.
class MapPieces : public Component {
public:
    static void Describe(Description<MapPieces>& description);

protected:
    void OnSwitchedOn() override;
    void OnSwitchedOff() override;

private:
    void Place();

    bool mustBeReadable = false; // the bars at the screen's edges cover none
};
