#include "platform/device/Files.h"

#include <fcntl.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

#include <atomic>
#include <cerrno>
#include <filesystem>
#include <system_error>

namespace {

namespace fs = std::filesystem;

FileResult Failure(int error) {
    FileProblem problem = FileProblem::Other;
    if (error == ENOENT || error == ENOTDIR)
        problem = FileProblem::Missing;
    else if (error == EACCES || error == EPERM || error == EROFS)
        problem = FileProblem::NotAllowed;
    else if (error == ENOSPC || error == EDQUOT || error == EFBIG)
        problem = FileProblem::NoSpace;
    return {problem, std::system_category().message(error)};
}

constexpr std::size_t largestFile = 256 * 1024 * 1024;

// An open file that closes itself.
class Descriptor {
public:
    Descriptor(const fs::path& path, int flags, int mode = 0)
        : number(open(path.c_str(), flags | O_CLOEXEC | O_NONBLOCK, mode)) {}
    Descriptor(const Descriptor&) = delete;
    Descriptor& operator=(const Descriptor&) = delete;
    ~Descriptor() {
        if (number >= 0)
            close(number);
    }

    bool IsOpen() const { return number >= 0; }
    bool Flush() const { return fsync(number) == 0; }

    bool Write(std::string_view content) const {
        while (!content.empty()) {
            const ssize_t written = write(number, content.data(), content.size());
            if (written < 0 && errno != EINTR)
                return false;
            if (written > 0)
                content.remove_prefix(static_cast<std::size_t>(written));
        }
        return true;
    }

    bool IsPlain() const {
        struct stat status {};
        return fstat(number, &status) == 0 && S_ISREG(status.st_mode);
    }

    bool ReadAll(std::string& content) const {
        content.clear();
        char buffer[65536];
        while (true) {
            const ssize_t count = read(number, buffer, sizeof(buffer));
            if (count == 0 || content.size() > largestFile)
                return true;
            if (count < 0 && errno != EINTR)
                return false;
            if (count > 0)
                content.append(buffer, static_cast<std::size_t>(count));
        }
    }

private:
    int number;
};

FileResult MakeFolder(const fs::path& folder) {
    std::error_code error;
    fs::create_directories(folder, error);
    return error ? Failure(error.value()) : FileResult{};
}

// Two writers in one folder, also of two processes, never share a temporary file.
fs::path TemporaryPath(const fs::path& target) {
    static std::atomic<int> count = 0;
    return target.parent_path() / "tmp" /
           (target.filename().string() + "." + std::to_string(getpid()) + "." + std::to_string(++count));
}

// "Save 2.json" where there is a "Save.json".
fs::path Numbered(const fs::path& path, int number) {
    return number < 2 ? path
                      : path.parent_path() /
                            (path.stem().string() + " " + std::to_string(number) + path.extension().string());
}

// Others may keep files of their own beside ours.
bool IsTemporary(fs::path name) {
    for (int number = 0; number < 2; ++number, name = name.stem()) {
        const std::string extension = name.extension().string();
        if (extension.size() < 2 || extension.find_first_not_of("0123456789", 1) != std::string::npos)
            return false;
    }
    return name.extension() == ".json" || name.extension() == ".bin" || name.extension() == ".dat";
}

} // namespace

FileResult Files::Read(const std::string& path, std::string& content) {
    const Descriptor file(path, O_RDONLY);
    if (!file.IsOpen())
        return Failure(errno);
    if (!file.IsPlain())
        return {FileProblem::Other, "It is no plain file"};
    return file.ReadAll(content) ? FileResult{} : Failure(errno);
}

FileResult Files::Replace(const std::string& path, std::string_view content) {
    const fs::path target = fs::absolute(path);
    const fs::path temporary = TemporaryPath(target);
    if (FileResult made = MakeFolder(temporary.parent_path()); !made)
        return made;

    FileResult result;
    {
        const Descriptor file(temporary, O_WRONLY | O_CREAT | O_TRUNC, 0644);
        if (!file.IsOpen())
            return Failure(errno);
        if (!file.Write(content) || !file.Flush())
            result = Failure(errno);
    }
    if (result && rename(temporary.c_str(), target.c_str()) != 0)
        result = Failure(errno);
    if (!result) {
        unlink(temporary.c_str());
        return result;
    }
    // The new name itself must reach the disk too.
    const Descriptor folder(target.parent_path(), O_RDONLY | O_DIRECTORY);
    if (folder.IsOpen())
        folder.Flush();
    return {};
}

FileResult Files::Append(const std::string& path, std::string_view content) {
    const fs::path target = fs::absolute(path);
    if (FileResult made = MakeFolder(target.parent_path()); !made)
        return made;
    const Descriptor file(target, O_WRONLY | O_CREAT | O_APPEND, 0644);
    if (!file.IsOpen() || !file.Write(content))
        return Failure(errno);
    return {};
}

FileResult Files::Delete(const std::string& path) {
    return unlink(path.c_str()) == 0 ? FileResult{} : Failure(errno);
}

FileResult Files::PutAside(const std::string& path) {
    const fs::path folder = fs::path(path).parent_path() / "damaged";
    if (FileResult made = MakeFolder(folder); !made)
        return made;
    const fs::path target = folder / fs::path(path).filename();
    int number = 1;
    while (fs::exists(fs::symlink_status(Numbered(target, number))))
        ++number;
    return rename(path.c_str(), Numbered(target, number).c_str()) == 0 ? FileResult{} : Failure(errno);
}

FileResult Files::KeepCopy(const std::string& path, const std::string& folderName) {
    std::string content;
    if (FileResult result = Read(path, content); !result)
        return result;
    const fs::path target = fs::path(path).parent_path() / folderName / fs::path(path).filename();
    int number = 1;
    for (std::string earlier; Read(Numbered(target, number), earlier); ++number)
        if (earlier == content)
            return {};
    return Replace(Numbered(target, number), content);
}

void Files::DeleteLeftovers(const std::string& folder) {
    std::error_code error;
    for (const fs::directory_entry& entry : fs::directory_iterator(fs::path(folder) / "tmp", error))
        if (IsTemporary(entry.path().filename()))
            Delete(entry.path());
}

bool Files::TakeFolder(const std::string& folder) {
    // It stays open, and the system gives it back at the end, however that comes.
    const int number = open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    return number < 0 || flock(number, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK;
}
