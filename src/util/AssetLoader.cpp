#include "util/AssetLoader.h"

std::string AssetLoader::GetFileExtension(FileExtension fileExtension) {
    switch (fileExtension) {
    case FileExtension::AudioMixer:
        return "mixer";
    case FileExtension::WAV:
        return "wav";
    case FileExtension::OGG:
        return "ogg";
    case FileExtension::PNG:
        return "png";
    case FileExtension::DataAsset:
        return "asset";
    }
    return "";
}

AssetPath AssetLoader::PathOf(const std::string& path, FileExtension fileExtension) {
    return {path.empty() ? "" : "loadable/" + path + "." + GetFileExtension(fileExtension)};
}

void AssetLoader::Release(const Ref<Referable>& asset) {
    Assets::Release(asset);
}
