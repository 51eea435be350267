#pragma once

#include "saves/SaveFile.h"
#include "saves/SaveLoadMethodFactory.h"

#include <memory>
#include <optional>
#include <string>
#include <vector>

// Where the saves of this device lie, what their files are called, and in which form they are written.
class SaveFolder {
public:
    explicit SaveFolder(SaveLoadMethodFactory::SaveLoadType form);

    const SaveLoadMethod& Form() const { return *form; }

    // A save with a name of its own, which isn't written yet.
    Ref<SaveFile> Make(SaveData record) const;
    // Which kind of save has such a name. None has that of somebody else's file.
    static std::optional<SaveFileType> KindNamedBy(const std::string& path);
    // Empty, with a line in the log, for anything but the bare name of a save.
    static std::string PathOf(const std::string& fileName);

    // Of all files that may be saves.
    std::vector<std::string> Paths() const;
    // Fails where the file can't be read, as SaveLoadMethod tells.
    Ref<SaveFile> Read(const std::string& path) const;

private:
    std::unique_ptr<SaveLoadMethod> form;
};
