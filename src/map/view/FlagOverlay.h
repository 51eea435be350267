#pragma once

#include "platform/scene/Component.h"
#include "platform/scene/FieldSource.h"
#include "platform/scene/Sequence.h"

class MeshRenderer;

// The overlay of a map on which regions light up. Its mask has a flat colour for each region.
class FlagOverlay : public Component {
public:
    static void Describe(Description<FlagOverlay>& description);

protected:
    void OnCreated() override;
    void OnSwitchedOn() override;
    void OnSwitchedOff() override;

private:
    Sequence ReadMask();

    AssetPath mask;
    Ref<MeshRenderer> currentRenderer;
};
