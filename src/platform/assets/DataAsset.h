#pragma once

#include "platform/scene/Description.h"
#include "platform/scene/SceneFile.h"

#include <cstddef>
#include <span>
#include <string>

// The base of settings and tables that lie in XML files of their own and are loaded as assets. The file's
// root element holds the fields that the class describes, written as in scene files:
//
//   class StoryMap : public DataAsset<StoryMap> { … static void Describe(Description<StoryMap>&); };
//   Assets::Load<StoryMap>("settings/Story Map.xml")
template <typename T>
class DataAsset : public Referable {
public:
    static Ref<T> FromFile(std::span<const std::byte> file, const std::string& name) {
        const Ref<T> asset = MakeShared<T>();
        const std::string xml(reinterpret_cast<const char*>(file.data()), file.size());
        SceneFile::ReadRecord(xml, name, DescriptionOf<T>(), asset.Get());
        return asset;
    }
};
