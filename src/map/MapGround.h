#pragma once

#include "platform/graphics/Texture.h"
#include "platform/scene/Component.h"
#include "platform/scene/FieldSource.h"
#include "platform/scene/Sequence.h"
#include "platform/ui/PointerHandlers.h"

// The drawn sheet of a map. A click on it lets go of the picked token, and one on a name that is
// written there, or on a badge, picks its token.
//
// Its picture is large: it is unpacked beside the game, appears a moment later, and leaves the memory with
// the map. Until then the player sees the LastView.
class MapGround : public Component, public ClickHandler {
public:
    static void Describe(Description<MapGround>& description);
    bool IsShown() const;

    void OnPointerClick(const PointerEvent& event) override;

protected:
    void OnCreated() override;
    void OnDestroyed() override;

private:
    Sequence Show(Ref<Texture> loaded);

    AssetPath picturePath;
    Ref<Texture> picture;
};
