#pragma once

#include "platform/graphics/Texture.h"
#include "platform/scene/Console.h"
#include "util/AssetLoader.h"
#include "util/Log.h"

#include <algorithm>
#include <functional>
#include <string>
#include <vector>

// Loads the pictures of a catalogue's entries. A choice that can't be shown falls back to the default entry,
// also in the player's record.
template <typename Entry>
class PictureCatalogue {
public:
    using OnLoad = std::function<void(Ref<Texture>)>;

    std::string folder;
    std::string defaultId;
    std::string unknownEntry; // what the console is told, before the id
    std::string missingImage;
    std::function<void()> chooseDefault;

    static const Entry* Find(const std::vector<Entry>& entries, const std::string& id) {
        const auto found = std::ranges::find(entries, id, &Entry::id);
        return found == entries.end() ? nullptr : &*found;
    }

    void Load(const std::vector<Entry>& entries, const std::string& id, const OnLoad& onLoad) const {
        if (const Entry* entry = Find(entries, id)) {
            Load(entries, *entry, onLoad);
            return;
        }
        Console::Error(unknownEntry + id);
        LoadDefault(entries, onLoad);
    }

    void Load(const std::vector<Entry>& entries, const Entry& entry, const OnLoad& onLoad) const {
        AssetLoader::LoadAssetAsync<Texture>(folder + entry.imagePath, AssetLoader::FileExtension::PNG,
                                             onLoad,
                                             [*this, entries, onLoad] { LoadDefault(entries, onLoad); });
    }

private:
    void LoadDefault(const std::vector<Entry>& entries, const OnLoad& onLoad) const {
        chooseDefault();
        Log::Error(missingImage);
        if (const Entry* entry = Find(entries, defaultId))
            AssetLoader::LoadAssetAsync<Texture>(folder + entry->imagePath, AssetLoader::FileExtension::PNG,
                                                 onLoad, [onLoad] { onLoad(nullptr); });
    }
};
