#pragma once

#include "platform/scene/Component.h"

#include <string>

// The drawing of a map's layer. It lies on the map where the list beside the drawings says.
class LayerPicture : public Component {
public:
    static void Describe(Description<LayerPicture>& description);

protected:
    void OnCreated() override;

private:
    std::string map;   // "Base"
    std::string layer; // "rails"
};
