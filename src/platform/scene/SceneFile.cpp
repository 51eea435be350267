#include "platform/scene/SceneFile.h"

#include "platform/assets/AssetFiles.h"
#include "platform/scene/SceneFileReader.h"

SceneObject& SceneFile::Build(const std::string& path, SceneObject* parent) {
    const std::optional<std::string> xml = AssetFiles::Read(path);
    if (!xml)
        throw SceneFileError("There is no scene file \"" + path + "\".");
    return BuildText(*xml, path, parent);
}

SceneObject& SceneFile::BuildText(const std::string& xml, const std::string& shownPath, SceneObject* parent) {
    SceneFileReader reader(shownPath, xml, nullptr);
    SceneObject& root = reader.Build(parent);
    try {
        reader.Connect();
    } catch (...) {
        root.Destroy();
        throw;
    }
    return root;
}

void SceneFile::ReadRecord(const std::string& xml, const std::string& shownPath,
                           const ClassDescription& known, void* record) {
    SceneFileReader reader(shownPath, xml, nullptr);
    reader.ReadRecord(known, record);
}
