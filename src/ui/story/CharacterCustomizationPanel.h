#pragma once

#include "platform/scene/Component.h"

#include <functional>

class CharacterCustomizationPanelData;

// Lets the player choose a president's looks.
class CharacterCustomizationPanel : public Component {
public:
    virtual void Setup(const Ref<CharacterCustomizationPanelData>& characterCustomizationPanelData) = 0;
    virtual void RegisterToOnCharacterCustomizationFinished(Ref<Referable> owner,
                                                            std::function<void()> callback) = 0;
};
