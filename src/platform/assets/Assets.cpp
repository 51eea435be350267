#include "platform/assets/Assets.h"

#include "platform/assets/AssetFiles.h"
#include "platform/device/Files.h"
#include "platform/scene/Console.h"
#include "platform/scene/Task.h"

#include <algorithm>
#include <filesystem>
#include <map>

namespace {

namespace fs = std::filesystem;

struct LoadedAsset {
    Ref<Referable> asset;
    int loads = 0;
};
using LoadedKey = std::pair<std::string, std::type_index>;

std::map<LoadedKey, LoadedAsset>& Loaded() {
    static std::map<LoadedKey, LoadedAsset> loaded;
    return loaded;
}

} // namespace

bool Assets::Exists(const std::string& path) {
    return AssetFiles::Find(path).has_value();
}

std::optional<std::string> Assets::ReadText(const std::string& path) {
    const std::optional<std::string> file = AssetFiles::Find(path);
    if (!file) {
        Console::Error("Assets: there is no \"" + path + "\"");
        return std::nullopt;
    }
    std::string content;
    if (const FileResult result = Files::Read(*file, content); !result) {
        Console::Error("Assets: \"" + path + "\" can't be read: " + result.text);
        return std::nullopt;
    }
    return content;
}

std::vector<std::string> Assets::List(const std::string& folder) {
    std::vector<std::string> paths;
    for (const std::string& root : AssetFiles::Roots()) {
        std::error_code missing;
        for (const auto& entry : fs::recursive_directory_iterator(fs::path(root) / folder, missing))
            if (entry.is_regular_file())
                paths.push_back(entry.path().lexically_relative(root).generic_string());
    }
    std::ranges::sort(paths);
    paths.erase(std::ranges::unique(paths).begin(), paths.end());
    return paths;
}

Ref<Referable> Assets::LoadAny(const std::string& path, const Type& type) {
    const LoadedKey key(path, type.index);
    if (const auto known = Loaded().find(key); known != Loaded().end()) {
        ++known->second.loads;
        return known->second.asset;
    }
    const std::optional<std::string> content = ReadText(path);
    if (!content)
        return nullptr;
    Ref<Referable> asset;
    try {
        asset = type.read(std::as_bytes(std::span(*content)), path);
    } catch (const std::exception& error) {
        Console::Error("Assets: \"" + path + "\" can't be loaded: " + error.what());
    }
    if (asset)
        Loaded().emplace(key, LoadedAsset{asset, 1});
    return asset;
}

void Assets::LoadAnyLater(const std::string& path, const Type& type,
                          std::function<void(const Ref<Referable>&)> onLoad, std::function<void()> onError) {
    Completions::Post([=] {
        if (const Ref<Referable> asset = LoadAny(path, type))
            onLoad(asset);
        else if (onError)
            onError();
    });
}

void Assets::Release(const Ref<Referable>& asset) {
    const auto known = std::ranges::find_if(
        Loaded(), [&](const auto& entry) { return asset && entry.second.asset == asset; });
    if (known == Loaded().end()) {
        Console::Error("Assets: what was released is not loaded");
        return;
    }
    if (--known->second.loads == 0)
        Loaded().erase(known);
}

int Assets::CountLoads(const std::string& path) {
    int loads = 0;
    for (const auto& [key, asset] : Loaded())
        if (key.first == path)
            loads += asset.loads;
    return loads;
}

void Assets::ReleaseAll() {
    Loaded().clear();
}
