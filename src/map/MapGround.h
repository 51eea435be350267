#pragma once

#include "platform/graphics/Texture.h"
#include "platform/scene/Component.h"
#include "platform/scene/FieldSource.h"
#include "platform/scene/Sequence.h"
#include "platform/tween/AnimationSettings.h"
#include "platform/ui/PointerHandlers.h"

// The drawn sheet of a map. A click on it lets go of the picked token.
//
// Its picture is large: it is unpacked beside the game, appears a moment later, and leaves the memory with
// the map.
class MapGround : public Component, public ClickHandler {
public:
    static void Describe(Description<MapGround>& description);
    // Nothing of the loaded map is still to come.
    static bool IsWholeMapShown();

    void OnPointerClick(const PointerEvent& event) override;

protected:
    void OnCreated() override;
    void OnDestroyed() override;

private:
    Sequence Show(Ref<Texture> loaded);

    AssetPath picturePath;
    AnimationSettings appearance;
    Ref<Texture> picture;
};
