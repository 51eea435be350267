#pragma once

#include "platform/assets/Assets.h"

#include <functional>
#include <string>
#include <utility>

// Loads what lies under assets/loadable, by a path without its extension and the kind of file.
class AssetLoader {
public:
    enum class FileExtension { AudioMixer = 0, WAV = 1, OGG = 2, PNG = 3, DataAsset = 4 };

    static std::string GetFileExtension(FileExtension fileExtension);
    // For what loads by itself; empty for an empty path.
    static AssetPath PathOf(const std::string& path, FileExtension fileExtension);

    // None, and no error, for an empty path.
    template <typename T>
    static Ref<T> LoadAsset(const std::string& path, FileExtension fileExtension) {
        return path.empty() ? Ref<T>() : Assets::Load<T>(PathOf(path, fileExtension));
    }
    template <typename T>
    static Ref<T> LoadAsset(const AssetPath& assetReference) {
        return Assets::Load<T>(assetReference);
    }

    // One of the callbacks runs in a later frame; neither for an empty path.
    template <typename T>
    static void LoadAssetAsync(const std::string& path, FileExtension fileExtension,
                               std::function<void(Ref<T>)> onLoad, std::function<void()> onError = {}) {
        if (!path.empty())
            Assets::LoadLater<T>(PathOf(path, fileExtension).path, std::move(onLoad), std::move(onError));
    }
    template <typename T>
    static void LoadAssetAsync(const AssetPath& assetReference, std::function<void(Ref<T>)> onLoad,
                               std::function<void()> onError = {}) {
        Assets::LoadLater<T>(assetReference.path, std::move(onLoad), std::move(onError));
    }

    // Each load needs one release.
    static void Release(const Ref<Referable>& asset);
};
