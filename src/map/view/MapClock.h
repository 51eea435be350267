#pragma once

#include "platform/scene/Component.h"
#include "platform/scene/Sequence.h"
#include "platform/scene/Time.h"

// A watch that lies on the map and shows the device's time.
//
// Its hands move in steps: a map on which something glides would be drawn again in every frame.
class MapClock : public Component {
public:
    static void Describe(Description<MapClock>& description);

    void SetStartingRotation();
    void AnimateClockHands();
    // Going on, it shows the time that it is then.
    void SetClockState(bool isPaused);

protected:
    void OnFirstFrame() override;
    void OnApplicationPause(bool isPaused) override { SetClockState(isPaused); }
    void OnApplicationFocus(bool hasFocus) override { SetClockState(!hasFocus); }

private:
    Sequence Run();
    void Show(LocalTime shown);

    Ref<::Transform> minuteHand;
    Ref<::Transform> hourHand;
    Ref<::Transform> secondsHand; // may be left out
    float minuteSpeed = 3600.0f;  // seconds for a turn of the minute hand
    Sequence running;
};
