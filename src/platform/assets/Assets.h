#pragma once

#include "platform/scene/FieldSource.h"
#include "platform/scene/Ref.h"

#include <cstddef>
#include <functional>
#include <optional>
#include <span>
#include <string>
#include <typeindex>
#include <utility>
#include <vector>

// The catalogue of what comes with the game, by paths such as "Portraits/President.png" (see AssetFiles).
//
// A loaded asset is shared by all who load it. It stays in the catalogue until each load was followed by a
// release, and in memory while somebody holds a Ref to it. What is missing or broken reads as none, with an
// error in the console that names it.
//
// Any class can be an asset that has `static Ref<T> FromFile(std::span<const std::byte> file, const
// std::string& name)`. For a broken file that throws, or answers none after telling the console why.
class Assets {
public:
    static bool Exists(const std::string& path);
    // The whole file; a missing one is an error in the console.
    static std::optional<std::string> ReadText(const std::string& path);
    // All files below a folder, sorted by path.
    static std::vector<std::string> List(const std::string& folder);

    template <typename T>
    static Ref<T> Load(const std::string& path) {
        return RefCast<T>(LoadAny(path, TypeOf<T>()));
    }
    template <typename T>
    static Ref<T> Load(const AssetPath& reference) {
        return Load<T>(reference.path);
    }

    // Returns at once; exactly one of the callbacks runs among the completions of a later frame.
    template <typename T>
    static void LoadLater(const std::string& path, std::function<void(Ref<T>)> onLoad,
                          std::function<void()> onError = {}) {
        LoadAnyLater(
            path, TypeOf<T>(),
            [onLoad = std::move(onLoad)](const Ref<Referable>& asset) { onLoad(RefCast<T>(asset)); },
            std::move(onError));
    }

    // Everything that carries a label, which is all files of the folder labels/LABEL, sorted by path.
    template <typename T>
    static std::vector<Ref<T>> LoadGroup(const std::string& label) {
        std::vector<Ref<T>> group;
        for (const std::string& path : List("labels/" + label))
            if (Ref<T> asset = Load<T>(path))
                group.push_back(std::move(asset));
        return group;
    }

    // Undoes one load.
    static void Release(const Ref<Referable>& asset);
    // Loads of this asset that no release has undone.
    static int CountLoads(const std::string& path);

    static void ReleaseAll();

private:
    struct Type {
        std::type_index index;
        Ref<Referable> (*read)(std::span<const std::byte> file, const std::string& name);
    };

    template <typename T>
    static Type TypeOf() {
        return {typeid(T), [](std::span<const std::byte> file, const std::string& name) {
                    return Ref<Referable>(T::FromFile(file, name));
                }};
    }
    static Ref<Referable> LoadAny(const std::string& path, const Type& type);
    static void LoadAnyLater(const std::string& path, const Type& type,
                             std::function<void(const Ref<Referable>&)> onLoad,
                             std::function<void()> onError);
};
