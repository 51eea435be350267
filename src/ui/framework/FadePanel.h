#pragma once

#include "core/util/Singleton.h"
#include "platform/graphics/Texture.h"

#include <string>

// Covers the screen while one scene or turn gives way to the next.
class FadePanel : public Singleton<FadePanel> {
public:
    // At once; with autoHide it goes by itself after the fade time.
    virtual void Setup(const std::string& titleText, const Ref<Texture>& fadeSprite, bool autoHide) = 0;
    virtual float GetFadeTime() const = 0; // seconds
    virtual bool IsShowing() const = 0;
    virtual void Hide() = 0;
};
