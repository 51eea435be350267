#include "core/settings/LocalPlayerSettings.h"
#include "core/settings/BuildConfiguration.h"
#include "platform/device/Device.h"
#include "platform/device/Files.h"
#include "platform/scene/SceneFixture.h"
#include "support/TemporaryFolder.h"
#include "util/EncryptionHelper.h"

#include <filesystem>

class LocalPlayerSettingsTest : public SceneFixture {
protected:
    void SetUp() override {
        Device::SetDataFolder(folder.Path());
        LocalPlayerSettings::Reset();
    }
    void TearDown() override {
        LocalPlayerSettings::Reset();
        SceneFixture::TearDown();
    }
    std::string ReadFile() {
        std::string content;
        Files::Read(folder.Path() + "/playersettings.dat", content);
        EncryptionHelper::XorWithKey(content, BuildConfiguration::Instance()->settingsKeyPhrase);
        return content;
    }

    TemporaryFolder folder;
};

TEST_F(LocalPlayerSettingsTest, OutliveTheProcessOnceSaved) {
    LocalPlayerSettings::SetString("ControlScheme", "Touch");
    LocalPlayerSettings::SetFloat("MusicVolume", 0.7f);
    LocalPlayerSettings::SetInt("VSync", 1);
    LocalPlayerSettings::Save();
    LocalPlayerSettings::DeleteKey("VSync");
    LocalPlayerSettings::Reset();

    EXPECT_EQ(LocalPlayerSettings::GetString("ControlScheme"), "Touch");
    EXPECT_EQ(LocalPlayerSettings::GetFloat("MusicVolume"), 0.7f);
    EXPECT_EQ(LocalPlayerSettings::GetInt("VSync"), 1);
    // Files of players: the form must never change.
    EXPECT_EQ(ReadFile(), R"({"ControlScheme":{"Int":null,"Float":null,"String":"Touch","Bool":null},)"
                          R"("MusicVolume":{"Int":null,"Float":0.7,"String":null,"Bool":null},)"
                          R"("VSync":{"Int":1,"Float":null,"String":null,"Bool":null}})");
}

TEST_F(LocalPlayerSettingsTest, AKeyHoldsOneTypeAtATime) {
    LocalPlayerSettings::SetBool("WelcomePanelShown", false);
    LocalPlayerSettings::SetInt("WelcomePanelShown", 1);
    EXPECT_TRUE(LocalPlayerSettings::GetBool("WelcomePanelShown", true));
    LocalPlayerSettings::SetString("Name", "");
    EXPECT_EQ(LocalPlayerSettings::GetString("Name", "x"), "x");
    EXPECT_TRUE(LocalPlayerSettings::HasKey("Name"));
}

TEST_F(LocalPlayerSettingsTest, AnUnreadableFileIsLoggedAndReplacedAtTheNextSave) {
    Files::Replace(folder.Path() + "/playersettings.dat", "scrambled with another phrase");
    EXPECT_EQ(LocalPlayerSettings::GetInt("VSync", 5), 5);
    EXPECT_EQ(messages.size(), 1u);
    std::string damaged;
    Files::Read(folder / "damaged/playersettings.dat", damaged);
    EXPECT_EQ(damaged, "scrambled with another phrase");
    LocalPlayerSettings::SetInt("VSync", 1);
    LocalPlayerSettings::Save();
    LocalPlayerSettings::Reset();
    EXPECT_EQ(LocalPlayerSettings::GetInt("VSync", 5), 1);
}

// It may be whole and only out of reach for one start. This one opens, and can't be read.
TEST_F(LocalPlayerSettingsTest, WhatCannotBeReadIsNotWrittenOver) {
    const std::string file = folder / "playersettings.dat";
    std::filesystem::create_symlink("/proc/self/mem", file);
    EXPECT_EQ(LocalPlayerSettings::GetInt("VSync", 5), 5);
    LocalPlayerSettings::SetInt("VSync", 1);
    LocalPlayerSettings::Save();
    EXPECT_EQ(LocalPlayerSettings::GetInt("VSync", 5), 1);
    EXPECT_TRUE(std::filesystem::is_symlink(file));
}

// A save that hits a full disk once left half a file, and the next start lost every setting.
TEST_F(LocalPlayerSettingsTest, AFailedSaveKeepsTheFile) {
    LocalPlayerSettings::SetInt("VSync", 1);
    LocalPlayerSettings::Save();
    Device::SetDataFolder("/proc/nowhere");
    LocalPlayerSettings::SetInt("VSync", 2);
    EXPECT_NO_THROW(LocalPlayerSettings::Save());
    EXPECT_EQ(LocalPlayerSettings::GetInt("VSync"), 2);
    EXPECT_FALSE(messages.empty());
    Device::SetDataFolder(folder.Path());
    LocalPlayerSettings::Reset();
    EXPECT_EQ(LocalPlayerSettings::GetInt("VSync"), 1);
}
