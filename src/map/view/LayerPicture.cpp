#include "map/view/LayerPicture.h"

#include "platform/assets/Assets.h"
#include "platform/graphics/MeshRenderer.h"
#include "platform/scene/Console.h"
#include "platform/scene/Description.h"
#include "platform/scene/Transform.h"

#include <nlohmann/json.hpp>

static const ComponentClass<LayerPicture> registration;

void LayerPicture::Describe(Description<LayerPicture>& description) {
    description.Fields<&LayerPicture::map, &LayerPicture::layer>();
}

void LayerPicture::OnCreated() {
    const std::string path = "loadable/Maps/" + map;
    const auto list = nlohmann::json::parse(Assets::ReadText(path + ".json").value_or("{}"));
    for (const nlohmann::json& entry : list.value("layers", nlohmann::json::array())) {
        if (entry.at("name") != layer)
            continue;
        Transform().SetLocalPosition(
            {entry.at("x").get<float>() - 0.5f, 0.0f, 0.5f - entry.at("y").get<float>()});
        Transform().SetLocalScale({entry.at("width").get<float>(), 1.0f, entry.at("height").get<float>()});
        const Ref<Texture> picture = Assets::Load<Texture>(path + "_" + layer + ".png");
        Object().Get<MeshRenderer>()->GetMaterial().SetTexture("picture", picture);
        Assets::Release(picture);
        return;
    }
    Console::Error("The map " + map + " has no layer " + layer);
}
