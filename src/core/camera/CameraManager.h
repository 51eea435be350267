#pragma once

#include "platform/scene/Component.h"

// Leads the camera of the map.
class CameraManager : public Component {
public:
    virtual void Setup() = 0;
    // The country, and the region around it.
    virtual void GoToMainMapCenter() = 0;
    virtual void GoToWorldMapCenter() {}
    virtual bool IsCameraOnMainMap() const { return true; }
    virtual void LookAtModeOff() = 0;
    // It looks at a token, or did before LookAtModeOff and can again.
    virtual bool HasLookAtTarget() const { return false; }
    virtual void ResumeLookAt() {}
    // Moves the view aside, to make room for panels.
    virtual void OffsetCamera(bool /*state*/) {}
    // On phones the map stands still behind a picture of itself.
    virtual void ToggleRenderingPause(bool isPaused) = 0;
    virtual bool IsBlockedByUi() const = 0;
};
