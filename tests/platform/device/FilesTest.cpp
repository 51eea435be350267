#include "platform/device/Files.h"

#include "support/FileSizeLimit.h"
#include "support/TemporaryFolder.h"

#include <gtest/gtest.h>

#include <csignal>
#include <filesystem>

#include <sys/stat.h>
#include <sys/wait.h>
#include <unistd.h>

namespace {

std::string ContentOf(const std::string& path) {
    std::string content;
    EXPECT_TRUE(Files::Read(path, content)) << path;
    return content;
}

// The process dies at once and cleans up nothing.
void ReplaceUntilKilled(const std::string& path, const std::string& first, const std::string& second) {
    const pid_t writer = fork();
    if (writer == 0) {
        while (true) {
            Files::Replace(path, first);
            Files::Replace(path, second);
        }
    }
    usleep(20'000);
    kill(writer, SIGKILL);
    waitpid(writer, nullptr, 0);
}

} // namespace

TEST(FilesTest, AReplacedFileIsWholeWheneverThePlugIsPulled) {
    const TemporaryFolder folder;
    const std::string path = folder / "save.json";
    const std::string first(300'000, 'a');
    const std::string second(500'000, 'b');
    ASSERT_TRUE(Files::Replace(path, first));

    for (int i = 0; i < 10; ++i) {
        ReplaceUntilKilled(path, first, second);
        const std::string content = ContentOf(path);
        ASSERT_TRUE(content == first || content == second) << content.size() << " bytes";
    }
}

TEST(FilesTest, AFailedWriteKeepsTheOldFileAndTellsWhy) {
    const TemporaryFolder folder;
    const std::string path = folder / "save.json";
    ASSERT_TRUE(Files::Replace(path, "old"));
    {
        const FileSizeLimit limit(1000);
        const FileResult result = Files::Replace(path, std::string(5000, 'x'));
        EXPECT_EQ(result.problem, FileProblem::NoSpace) << result.text;
    }
    EXPECT_EQ(ContentOf(path), "old");
    EXPECT_TRUE(std::filesystem::is_empty(folder / "tmp"));
}

TEST(FilesTest, TellsWhatIsWrong) {
    const TemporaryFolder folder;
    std::string content;
    EXPECT_EQ(Files::Read(folder / "nothing", content).problem, FileProblem::Missing);
    EXPECT_EQ(Files::Delete(folder / "nothing").problem, FileProblem::Missing);
    EXPECT_FALSE(Files::Read(folder.Path(), content));
    EXPECT_FALSE(Files::Replace(folder.Path(), "a folder is in the way"));
}

TEST(FilesTest, AppendsAndMakesMissingFolders) {
    const TemporaryFolder folder;
    const std::string path = folder / "Logs/today.log";
    ASSERT_TRUE(Files::Append(path, "one\n"));
    ASSERT_TRUE(Files::Append(path, "two\n"));
    EXPECT_EQ(ContentOf(path), "one\ntwo\n");
}

TEST(FilesTest, WhatIsPutAsideKeepsItsNameAndReplacesNothing) {
    const TemporaryFolder folder;
    for (const char* content : {"first", "second"}) {
        Files::Replace(folder / "save.json", content);
        EXPECT_TRUE(Files::PutAside(folder / "save.json"));
    }
    EXPECT_EQ(ContentOf(folder / "damaged/save.json"), "first");
    EXPECT_EQ(ContentOf(folder / "damaged/save 2.json"), "second");
}

// Whoever opens a pipe waits until somebody writes into it: the game never started.
TEST(FilesTest, OnlyPlainFilesAreRead) {
    const TemporaryFolder folder;
    const std::string pipe = folder / "save.json";
    ASSERT_EQ(mkfifo(pipe.c_str(), 0600), 0);
    std::string content;
    EXPECT_EQ(Files::Read(pipe, content).problem, FileProblem::Other);
    EXPECT_FALSE(Files::Append(pipe, "a line"));
    EXPECT_FALSE(Files::Read(folder.Path(), content));
    EXPECT_TRUE(Files::Replace(pipe, "a save"));
    EXPECT_EQ(ContentOf(pipe), "a save");
}

TEST(FilesTest, OnlyItsOwnLeftoversGo) {
    const TemporaryFolder folder;
    for (const char* name : {"tmp/save.json.12.3", "tmp/libfoo.so.1.2", "tmp/save.json.12", "tmp/notes.json"})
        Files::Replace(folder / name, "kept");
    Files::DeleteLeftovers(folder.Path());
    EXPECT_FALSE(std::filesystem::exists(folder / "tmp/save.json.12.3"));
    for (const char* name : {"tmp/libfoo.so.1.2", "tmp/save.json.12", "tmp/notes.json"})
        EXPECT_TRUE(std::filesystem::exists(folder / name)) << name;
}

// Two copies of the game undid each other's decisions.
TEST(FilesTest, AFolderIsTakenByOneProcessUntilItEnds) {
    const TemporaryFolder folder;
    const auto isTakenElsewhere = [&folder] {
        const pid_t other = fork();
        if (other == 0)
            _exit(Files::TakeFolder(folder.Path()) ? 0 : 1);
        int status = 0;
        waitpid(other, &status, 0);
        return WEXITSTATUS(status) == 1;
    };
    EXPECT_FALSE(isTakenElsewhere());
    EXPECT_TRUE(Files::TakeFolder(folder.Path()));
    EXPECT_TRUE(isTakenElsewhere());
}
