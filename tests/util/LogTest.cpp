#include "util/Log.h"
#include "online/services/AnalyticsManager.h"
#include "platform/device/Device.h"
#include "platform/device/Files.h"
#include "platform/scene/SceneFixture.h"
#include "platform/scene/Time.h"
#include "support/TemporaryFolder.h"
#include "util/Managers.h"
#include "util/Platform.h"

namespace {

// Keeps what would be sent.
class RecordingAnalytics : public AnalyticsManager {
public:
    void ErrorLogAnalyticsEvent(const std::string& errorText) override { errors.push_back(errorText); }

    std::vector<std::string> errors;
};

class LogTest : public SceneFixture {
protected:
    void SetUp() override {
        Device::SetDataFolder(folder.Path());
        Time::SetClock(std::make_unique<ManualClock>(
            LocalTime(std::chrono::local_days(std::chrono::year(2024) / 3 / 5)) + std::chrono::hours(14) +
            std::chrono::minutes(7) + std::chrono::seconds(9)));
    }
    void TearDown() override {
        Log::loggingLevel = Log::LoggingLevel::Error;
        Platform::forceEnableMobileBackend = false;
        SceneFixture::TearDown();
    }

    std::string Read(const std::string& name) {
        std::string content;
        Files::Read(folder.Path() + "/" + name, content);
        return content;
    }
    std::string Version() { return "[" + Device::ApplicationVersion() + "] "; }

    TemporaryFolder folder;
};

class Archive {
public:
    static std::vector<int> Open() {
        Log::Error("{0} is locked");
        return {};
    }
};

} // namespace

TEST_F(LogTest, WritesTheLineOfTheCallerIntoTheFileOfTheDay) {
    Log::Error("disk full", "SaveFile", "Save", 42);
    Archive::Open();

    const std::string content = Read("Logs/log_05-03-2024.log");
    const std::string first =
        Version() + "2024-03-05T14:07:09 - ERROR - SaveFile.Save():42 - Message: disk full\n";
    EXPECT_EQ(content.substr(0, first.size()), first);
    EXPECT_NE(content.find("ERROR - Archive.Open():"), std::string::npos);
    EXPECT_TRUE(content.ends_with("Message: {0} is locked\n"));
}

TEST_F(LogTest, LevelsDecideWhatReachesTheFileAndTheAnalytics) {
    SceneObject::Create("Managers").Add<Managers>().Initialize();
    auto& analytics = SceneObject::Create("Analytics").Add<RecordingAnalytics>();
    Managers::Instance()->Initialize();

    Log::Info("unseen");
    Log::loggingLevel = Log::LoggingLevel::None;
    Log::Error("only on the console");
    EXPECT_EQ(Read("Logs/log_05-03-2024.log"), "");
    Log::loggingLevel = Log::LoggingLevel::Info;
    Log::Info("seen");
    Log::Error("sent");
    EXPECT_NE(Read("Logs/log_05-03-2024.log").find("INFO - "), std::string::npos);
    EXPECT_EQ(analytics.errors, std::vector<std::string>{"sent"});
}

TEST_F(LogTest, PhonesKeepTheFileBesideTheSaves) {
    Platform::forceEnableMobileBackend = true;
    Log::Error("here");
    EXPECT_NE(Read("log_05-03-2024.log"), "");
}

// A full disk once made every error handler fail in its turn.
TEST_F(LogTest, AFileThatCannotBeWrittenStopsNobody) {
    SceneObject::Create("Managers").Add<Managers>();
    auto& analytics = SceneObject::Create("Analytics").Add<RecordingAnalytics>();
    Managers::Instance()->Initialize();
    Files::Replace(folder.Path() + "/Logs", "a file where the folder should be");

    EXPECT_NO_THROW(Log::Error("still sent"));
    EXPECT_EQ(analytics.errors, std::vector<std::string>{"still sent"});
}

TEST_F(LogTest, ALongProfileReportsItselfOnce) {
    auto made = std::make_unique<ManualClock>();
    ManualClock& clock = *made;
    Time::SetClock(std::move(made));
    SceneObject::Create("Managers").Add<Managers>();
    {
        ProfilingData profile = Log::BeginProfiling("Loading", 2);
        {
            const auto scope = profile.Scope("Database");
            clock.Advance(1.5);
        }
        const auto scope = profile.Scope("Saves");
        clock.Advance(1.0);
        FrameLoop::Step();
        FrameLoop::Step();
    }
    const std::string report = messages.at(0);
    EXPECT_NE(report.find("ERROR - .MonitorProfiling():167 - Message: Loading is still running after 2.50s\n"
                          "    Database took 1.50s\n    Saves is last running"),
              std::string::npos)
        << report;
    EXPECT_EQ(messages.at(1), "<color=yellow>Profile Loading completed in 2.50 seconds</color>");
}
