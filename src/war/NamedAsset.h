#pragma once

#include "platform/assets/DataAsset.h"

#include <filesystem>
#include <string>

// A data asset that scripts, saves and other files speak of by the name of its file.
template <typename T>
class NamedAsset : public DataAsset<T> {
public:
    static Ref<T> FromFile(std::span<const std::byte> file, const std::string& name) {
        const Ref<T> asset = DataAsset<T>::FromFile(file, name);
        asset->assetName = std::filesystem::path(name).stem().string();
        return asset;
    }

    // "Vexla_Tanks" for "loadable/War/Unit Types/Vexla_Tanks.asset"
    const std::string& AssetName() const { return assetName; }

private:
    std::string assetName;
};
