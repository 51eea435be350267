#include "platform/assets/Assets.h"

#include "platform/assets/AssetFiles.h"
#include "platform/device/Files.h"
#include "platform/scene/FrameLoop.h"
#include "support/ConsoleRecord.h"
#include "support/TemporaryFolder.h"

#include <gtest/gtest.h>

#include <stdexcept>

namespace {

struct Note : Referable {
    static Ref<Note> FromFile(std::span<const std::byte> file, const std::string&) {
        const Ref<Note> note = MakeShared<Note>();
        note->text.assign(reinterpret_cast<const char*>(file.data()), file.size());
        if (note->text == "broken")
            throw std::runtime_error("a letter is missing");
        return note;
    }
    std::string text;
};

class AssetsTest : public testing::Test {
protected:
    AssetsTest() { AssetFiles::SetRoots({folder / "assets", folder / "art"}); }
    ~AssetsTest() override {
        Assets::ReleaseAll();
        AssetFiles::SetRoots({});
    }

    void Write(const std::string& path, const std::string& text) {
        ASSERT_TRUE(Files::Replace(folder / path, text));
    }

    TemporaryFolder folder;
    ConsoleRecord console;
};

} // namespace

TEST_F(AssetsTest, SharesAnAssetUntilEveryLoadIsReleased) {
    Write("assets/a.txt", "one");
    const Ref<Note> first = Assets::Load<Note>("a.txt");
    const Ref<Note> second = Assets::Load<Note>(AssetPath{"a.txt"});
    EXPECT_EQ(first, second);
    Assets::Release(first);
    EXPECT_EQ(Assets::CountLoads("a.txt"), 1);
    Assets::Release(second);
    EXPECT_EQ(Assets::CountLoads("a.txt"), 0);
    EXPECT_EQ(first->text, "one") << "its holder still needs it";

    Write("assets/a.txt", "two");
    EXPECT_EQ(Assets::Load<Note>("a.txt")->text, "two");
    EXPECT_TRUE(console.Errors().empty());
}

TEST_F(AssetsTest, WhatCannotBeLoadedReadsAsNoneAndIsNamed) {
    Write("assets/broken.txt", "broken");
    Write("secret.txt", "not in the catalogue");
    for (const std::string path : {"missing.txt", "broken.txt", "../secret.txt"}) {
        console.Clear();
        EXPECT_EQ(Assets::Load<Note>(path), nullptr);
        ASSERT_EQ(console.Errors().size(), 1u) << path;
        EXPECT_NE(console.Errors()[0].find('"' + path + '"'), std::string::npos) << console.Errors()[0];
        EXPECT_EQ(Assets::CountLoads(path), 0);
    }
}

TEST_F(AssetsTest, ALaterLoadEndsInOneOfItsCallbacks) {
    Write("assets/a.txt", "one");
    std::string heard;
    Assets::LoadLater<Note>(
        "a.txt", [&](Ref<Note> note) { heard += note->text; }, [&] { heard += "wrong"; });
    Assets::LoadLater<Note>(
        "missing.txt", [&](Ref<Note>) { heard += "wrong"; }, [&] { heard += " none"; });
    Assets::LoadLater<Note>("missing too.txt", [&](Ref<Note>) { heard += "wrong"; });
    EXPECT_EQ(heard, "");
    FrameLoop::Step();
    EXPECT_EQ(heard, "one none");
    EXPECT_EQ(console.Errors().size(), 2u);
}

TEST_F(AssetsTest, AGroupComesInTheOrderOfItsPaths) {
    Write("art/labels/war/b.txt", "2");
    Write("assets/labels/war/c/a.txt", "3");
    Write("assets/labels/war/a.txt", "1");
    Write("assets/labels/peace/a.txt", "4");
    std::string texts;
    for (const Ref<Note>& note : Assets::LoadGroup<Note>("war"))
        texts += note->text;
    EXPECT_EQ(texts, "123");
}
