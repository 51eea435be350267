#include "core/settings/LocalPlayerSettings.h"
#include "online/OnlineFixture.h"
#include "online/accounts/AuthManager.h"
#include "online/cloud/CloudSaveSlots.h"
#include "online/cloud/CloudStorageHelper.h"
#include "platform/cloud/CloudDevice.h"
#include "platform/cloud/UnsteadyServer.h"
#include "platform/device/Device.h"
#include "platform/device/Files.h"
#include "platform/dialogue/DialogueState.h"
#include "platform/scene/Texts.h"
#include "saves/StoryState.h"
#include "support/PulledPlug.h"
#include "ui/framework/panels/Panels.h"
#include "ui/framework/prompts/ConfirmationPanel.h"
#include "ui/menus/saves/CampaignLoader.h"

#include <random>

namespace {

class CloudSavesTest : public OnlineFixture {
protected:
    static Ref<SaveFile> Find(const std::string& fileName) {
        for (const Ref<SaveFile>& saveFile : Saves().AllSaveFiles())
            if (saveFile->fileName == fileName)
                return saveFile;
        return nullptr;
    }
    Ref<SaveFile> SaveByHand() {
        Saves().CreateNewCampaign("Spring");
        Step(3);
        Saves().ManualSave("Before the vote");
        Step(3);
        for (const Ref<SaveFile>& saveFile : Saves().AllSaveFiles())
            if (saveFile->saveData.saveFileType == SaveFileType::ManualSave)
                return saveFile;
        return nullptr;
    }
    void Change(const Ref<SaveFile>& saveFile, const std::string& notes) {
        saveFile->saveData.notes = notes;
        saveFile->Save();
        CloudSaveSlots::Upload(saveFile);
        Settle();
    }
    static Ref<SaveFile> Autosave() {
        for (const Ref<SaveFile>& saveFile : Saves().AllSaveFiles())
            if (saveFile->saveData.saveFileType == SaveFileType::Autosave)
                return saveFile;
        return nullptr;
    }
    void PlayOn(const std::string& notes) {
        Wait(2.0 * ++evenings); // no two saves of the same second
        Saves().ActiveSaveFile()->saveData.notes = notes;
        Saves().Autosave();
        Settle();
    }
    int evenings = 0;
    struct Story {
        const char* name;
        int scene;
    };
    static constexpr Story kastmoor{"StoryPack_Main", 1};
    static constexpr Story vexla{"StoryPack_Vexla", 2};
    // An evening in that story.
    Ref<SaveFile> PlayIn(const Story& story, const std::string& notes) {
        Wait(2.0);
        SaveData& record = Saves().ActiveSaveFile()->saveData;
        record.currentStoryPack = story.name;
        record.sceneBuildIndex = story.scene;
        record.notes = notes;
        const Ref<SaveFile> made = Saves().ActiveSaveFile()->CopyTo(SaveFileType::Autosave);
        Settle();
        return made;
    }
    void BackUp(const Ref<SaveFile>& saveFile) {
        CloudSaveSlots::Upload(saveFile);
        Settle();
    }
    static std::string Noted() { return Saves().ActiveSaveFile()->saveData.notes; }
    // With a campaign that began on the phone.
    void GoOnAtTheDesk() {
        SignUp();
        Saves().CreateNewCampaign("Spring");
        Settle();
        CloudSaveSlots::Upload(Autosave());
        Settle();
        Take("desk");
        SignIn();
        Saves().LoadSaveFile(Autosave());
    }
    // With a campaign in its first story, whose autosave all of them have.
    void GoOnAt(const std::vector<std::string>& devices) {
        SignUp();
        Saves().CreateNewCampaign("Spring");
        BackUp(PlayIn(kastmoor, "December"));
        for (const std::string& device : devices) {
            Take(device);
            SignIn();
            Saves().LoadSaveFile(Autosave());
        }
    }
    // The answer to the question on the screen.
    void Answer(int button) {
        const auto prompt = Panels::Instance()->ConfirmationPanel();
        ASSERT_TRUE(prompt->CurrentPanelData());
        EXPECT_EQ(prompt->CurrentPanelData()->titleData, "Save File Conflict");
        const auto answers = prompt->CurrentPanelData()->Answers();
        prompt->NextConfirmationPanelOrHide();
        answers.at(static_cast<std::size_t>(button)).action();
        Settle();
    }
};

} // namespace

TEST_F(CloudSavesTest, ASaveComesOverAndAConflictIsAsked) {
    SignUp();
    const Ref<SaveFile> made = SaveByHand();
    ASSERT_TRUE(made);
    const std::string name = made->fileName;
    Change(made, "from the phone");
    EXPECT_TRUE(CloudSaveSlots::IsSaveFileUploaded(made));
    EXPECT_EQ(CloudSaveSlots::UploadedPlayerSelectedSaveCount(), 1);

    Take("desk");
    EXPECT_EQ(CloudSaveSlots::UploadedPlayerSelectedSaveCount(), -1);
    SignIn();
    ASSERT_TRUE(Find(name));
    EXPECT_EQ(Find(name)->saveData.notes, "from the phone");
    Change(Find(name), "from the desk");

    Take("phone");
    Answer(1); // the cloud's
    EXPECT_EQ(Find(name)->saveData.notes, "from the desk");
    Change(Find(name), "from the phone again");
    Take("desk");
    Answer(0); // the device's
    Take("phone");
    Answer(1);
    EXPECT_EQ(Find(name)->saveData.notes, "from the desk");
    Take("phone");
    EXPECT_EQ(Told(), std::vector<std::string>());
}

// It once came back from the server at the next start.
TEST_F(CloudSavesTest, ADeletionWhileOfflineIsRemembered) {
    SignUp();
    const std::string name = SaveByHand()->fileName;
    Change(Find(name), "");
    UnsteadyServer::line = UnsteadyServer::Line::Dead;
    Take("phone");
    Find(name)->Delete();
    Settle();
    Take("phone");
    UnsteadyServer::line = UnsteadyServer::Line::Good;
    Take("phone");
    EXPECT_FALSE(Find(name));
    EXPECT_EQ(CloudSaveSlots::UploadedPlayerSelectedSaveCount(), 0);
    EXPECT_EQ(Told(), std::vector<std::string>());
}

// Autosaves have new names each time: the newest once won unasked, and the other evening was gone.
TEST_F(CloudSavesTest, TwoDevicesPlayOnFromTheSameAutosave) {
    GoOnAtTheDesk();
    for (const int answer : {0, 1}) {
        PlayOn("desk");
        EXPECT_TRUE(CloudSaveSlots::IsSaveFileUploaded(Autosave()));

        UnsteadyServer::line = UnsteadyServer::Line::Dead;
        Take("phone");
        PlayOn("phone");
        UnsteadyServer::line = UnsteadyServer::Line::Good;
        Take("phone");
        EXPECT_EQ(Autosave()->saveData.notes, "phone");
        Answer(answer);
        const std::string kept = answer == 0 ? "phone" : "desk";
        EXPECT_EQ(Autosave()->saveData.notes, kept);
        EXPECT_EQ(Saves().ActiveSaveFile()->saveData.notes, kept);

        Take("desk"); // has not gone on since, so nothing is asked
        EXPECT_EQ(Autosave()->saveData.notes, kept);
        EXPECT_EQ(Saves().ActiveSaveFile()->saveData.notes, kept);
        EXPECT_EQ(CloudSaveSlots::UploadedPlayerSelectedSaveCount(), 1);
        EXPECT_EQ(Told(), std::vector<std::string>());
    }
}

// The copy in the cloud ended with the first story, and whoever looked back at that one had none of it.
TEST_F(CloudSavesTest, EachStoryHasACopyAndTheNewestEveningGoesOn) {
    GoOnAt({"desk"});
    for (const auto& [story, notes] :
         {std::pair(vexla, "April"), std::pair(kastmoor, "Another end"), std::pair(vexla, "May")}) {
        SCOPED_TRACE(notes);
        Take("phone");
        EXPECT_TRUE(CloudSaveSlots::IsSaveFileUploaded(PlayIn(story, notes)));
        Take("desk");
        EXPECT_EQ(Noted(), notes);
        EXPECT_EQ(CloudSaveSlots::UploadedPlayerSelectedSaveCount(), 2);
        EXPECT_EQ(Told(), std::vector<std::string>());
    }
}

// The first story's came back there, and took the place of an evening that nobody had gone on from.
TEST_F(CloudSavesTest, WhereNoSlotIsFreeTheNextStoryTakesThatOfTheOneBefore) {
    GoOnAt({"desk", "laptop"});
    for (int number = 1; number < CloudSaveSlots::maxUploadedSaveFileCount; ++number) {
        Saves().ManualSave("Before the vote");
        Step(3);
        BackUp(Saves().AllSaveFiles().back());
    }
    const Ref<SaveFile> january = PlayIn(kastmoor, "January");
    Take("desk");
    EXPECT_TRUE(CloudSaveSlots::IsSaveFileUploaded(PlayIn(vexla, "April")));
    EXPECT_FALSE(CloudSaveSlots::IsSaveFileUploaded(Find(january->fileName)));
    Take("phone");
    EXPECT_EQ(Noted(), "April");
    PlayIn(kastmoor, "Another end");
    Take("laptop");
    EXPECT_EQ(Noted(), "April");
    EXPECT_TRUE(Find(january->fileName));
}

// The first story's old evening pushed the current one out of its place, though nobody had ever backed it up.
TEST_F(CloudSavesTest, TheStoryBeforeDoesNotFollow) {
    SignUp();
    Saves().CreateNewCampaign("Spring");
    const Ref<SaveFile> december = PlayIn(kastmoor, "December");
    BackUp(PlayIn(vexla, "April"));
    Take("phone");
    EXPECT_EQ(CloudSaveSlots::UploadedPlayerSelectedSaveCount(), 1);
    EXPECT_FALSE(CloudSaveSlots::IsSaveFileUploaded(Find(december->fileName)));
}

// It was told as one that "could not be uploaded".
TEST_F(CloudSavesTest, ASaveByHandConcernsNoBackup) {
    SignUp();
    Saves().CreateNewCampaign("Spring");
    const Ref<SaveFile> december = PlayIn(kastmoor, "December");
    BackUp(december);
    CloudSaveSlots::Delete(december);
    Settle();
    PlayIn(vexla, "April");
    const int before = UnsteadyServer::requests;
    Saves().ActiveSaveFile()->CopyTo(SaveFileType::ManualSave);
    Settle();
    EXPECT_EQ(UnsteadyServer::requests, before);
}

// The version before kept a note of each upload: whoever had deleted a copy on another device got it back.
TEST_F(CloudSavesTest, WhatWasTakenOutElsewhereStaysOut) {
    SignUp();
    const std::string name = SaveByHand()->fileName;
    BackUp(Find(name));
    LocalPlayerSettings::SetString("SaveVersion_0_sent", CloudDevice::User().id + " 1 " + name);
    LocalPlayerSettings::Save();
    Take("desk");
    SignIn();
    CloudSaveSlots::Delete(Find(name));
    Settle();
    Take("phone");
    EXPECT_EQ(CloudSaveSlots::UploadedPlayerSelectedSaveCount(), 0);
    EXPECT_TRUE(Find(name));
}

// The player was to choose between the same evening and itself, also when the plug had been pulled right
// after it was fetched.
TEST_F(CloudSavesTest, TwoEqualCopiesAreNoQuestion) {
    GoOnAt({"desk"});
    CloudSaveSlots::Delete(Autosave());
    Settle();
    Take("phone");
    std::string packed = CloudStorageHelper::CompressFile(Autosave()->path);
    packed[9] = '\xA'; // it tells the system, and each packs in its own way
    CloudDevice::PutBackup(
        {.name = "Save_0.gz", .version = "9", .originalFileName = Autosave()->fileName, .data = packed});
    Settle();
    Take("desk");
    EXPECT_EQ(Told(), std::vector<std::string>());
    PlayIn(kastmoor, "January");
    Take("phone");
    EXPECT_EQ(Noted(), "January");
}

// It came back once its place was another save's, and took that of the campaign's other story.
TEST_F(CloudSavesTest, WhatWasTakenOutToMakeRoomStaysOut) {
    GoOnAt({});
    const Ref<SaveFile> april = PlayIn(vexla, "April");
    for (int number = 0; number < 4; ++number) {
        if (number == 3) {
            CloudSaveSlots::Delete(april);
            Settle();
        }
        Saves().ManualSave("Before the vote");
        Step(3);
        BackUp(Saves().AllSaveFiles().back());
    }
    EXPECT_FALSE(CloudSaveSlots::IsSaveFileUploaded(PlayIn(vexla, "May")));
    EXPECT_EQ(CloudSaveSlots::UploadedPlayerSelectedSaveCount(), 5);
}

// The name was free while the first one's saves were still on their way: the new campaign shared them, and
// took their places in the cloud.
TEST_F(CloudSavesTest, TwoCampaignsOfOneNameStayApart) {
    GoOnAt({});
    PlayIn(vexla, "April");
    for (const char* device : {"desk", "laptop"}) {
        Take(device);
        UnsteadyServer::delay = device == std::string("desk") ? 1000 : 0;
        SignIn();
        Saves().CreateNewCampaign("Spring");
        Wait(5.0);
        UnsteadyServer::delay = 0;
        PlayIn(kastmoor, "Another December");
        PlayIn(vexla, "Another April");
        EXPECT_EQ(Saves().ActiveSaveFile()->saveData.campaignName, "Spring 2");
        Take("phone");
        EXPECT_EQ(Noted(), "April");
        EXPECT_EQ(CloudSaveSlots::UploadedPlayerSelectedSaveCount(), 2);
    }
}

// The account has had another one of that name before.
TEST_F(CloudSavesTest, ANameThatIsFreeAgainBelongsToNobody) {
    GoOnAt({"desk"});
    for (const char* device : {"desk", "phone"}) {
        Take(device);
        for (const Ref<SaveFile>& save : std::vector(Saves().AllSaveFiles()))
            if (save != Saves().ActiveSaveFile())
                save->Delete();
        CampaignLoader::SettleActiveSave();
        Settle();
    }
    UnsteadyServer::line = UnsteadyServer::Line::Dead;
    Take("phone");
    Saves().CreateNewCampaign("Spring");
    PlayIn(vexla, "April");
    UnsteadyServer::line = UnsteadyServer::Line::Good;
    Take("desk");
    Saves().CreateNewCampaign("Spring");
    BackUp(PlayIn(kastmoor, "December"));
    Take("phone");
    EXPECT_EQ(Saves().ActiveSaveFile()->saveData.campaignName, "Spring 2");
    EXPECT_EQ(Noted(), "April");
}

// Both have called their campaign "Spring", and she is in the next story.
TEST_F(CloudSavesTest, WhatSomebodyElseHasPlayedHereGoesToNobodysAccount) {
    GoOnAt({});
    Take("desk");
    Saves().CreateNewCampaign("Spring");
    PlayIn(vexla, "Hers");
    SignIn();
    Take("desk");
    Take("phone");
    EXPECT_EQ(Noted(), "December");
}

// The version before remembered less.
TEST_F(CloudSavesTest, NothingIsBackedUpTwiceAfterAnUpdate) {
    GoOnAt({});
    PlayIn(vexla, "April");
    const std::string note =
        "SaveCopied_" + CloudDevice::User().id + " Spring " + std::to_string(vexla.scene);
    ASSERT_TRUE(LocalPlayerSettings::HasKey(note));
    LocalPlayerSettings::DeleteKey(note);
    LocalPlayerSettings::Save();
    Take("phone");
    EXPECT_EQ(CloudSaveSlots::UploadedPlayerSelectedSaveCount(), 2);
}

// What the player has chosen for the cloud stays there, and what he took out stays out.
TEST_F(CloudSavesTest, EachStoryMayHaveItsBackup) {
    SignUp();
    Saves().CreateNewCampaign("Spring");
    const Ref<SaveFile> december = PlayIn(kastmoor, "December");
    BackUp(PlayIn(vexla, "April"));
    BackUp(december);
    const Ref<SaveFile> may = PlayIn(vexla, "May");
    EXPECT_TRUE(CloudSaveSlots::IsSaveFileUploaded(may));
    EXPECT_TRUE(CloudSaveSlots::IsSaveFileUploaded(december));
    Take("desk");
    SignIn();
    Saves().LoadSaveFile(Find(december->fileName));
    const Ref<SaveFile> again = PlayIn(kastmoor, "December again");

    Take("phone");
    EXPECT_TRUE(Find(again->fileName));
    EXPECT_EQ(Noted(), "December again");
    CloudSaveSlots::Delete(Find(may->fileName));
    Settle();
    PlayIn(vexla, "June");
    EXPECT_TRUE(CloudSaveSlots::IsSaveFileUploaded(Find(again->fileName)));
    EXPECT_EQ(CloudSaveSlots::UploadedPlayerSelectedSaveCount(), 1);
}

TEST_F(CloudSavesTest, ABackupFollowsWhoeverWasSignedOut) {
    SignUp();
    Saves().CreateNewCampaign("Spring");
    BackUp(PlayIn(kastmoor, "December"));
    Managers::Instance()->AuthManager()->SignOutUser();
    Settle();
    const Ref<SaveFile> april = PlayIn(vexla, "April");
    SignIn();
    EXPECT_TRUE(CloudSaveSlots::IsSaveFileUploaded(april));
}

// The story's second autosave finds the first one on the disk, though that had no copy yet.
TEST_F(CloudSavesTest, TheBackupGoesOnWheneverThePlugIsPulled) {
    SignUp();
    bool isDone = false;
    for (int writes = 0; !isDone; ++writes) {
        ASSERT_LT(writes, 20);
        SCOPED_TRACE(writes);
        Saves().CreateNewCampaign("Spring " + std::to_string(writes));
        const Ref<SaveFile> december = PlayIn(kastmoor, "December");
        BackUp(december);
        ASSERT_TRUE(CloudSaveSlots::IsSaveFileUploaded(december));
        isDone = RunApart([&] {
            PulledPlug::After(writes);
            PlayIn(vexla, "April");
        });
        LocalPlayerSettings::Reset();
        Take("phone");
        const Ref<SaveFile> april = PlayIn(vexla, "April again");
        EXPECT_TRUE(CloudSaveSlots::IsSaveFileUploaded(april));
        EXPECT_EQ(CloudSaveSlots::UploadedPlayerSelectedSaveCount(), 2);
        CloudSaveSlots::Delete(april);
        CloudSaveSlots::Delete(Find(december->fileName));
        Settle();
    }
}

// The active save still lacked its last part, and the other device's evening replaced both without a
// question.
TEST_F(CloudSavesTest, ASaveThatWasStoppedHalfWayIsAskedAbout) {
    GoOnAt({"desk"});
    RunApart([this] {
        DialogueState::WriteVariable("Game.Gold", 1);
        Saves().ActiveSaveFile()->saveData.variables = StoryState::CaptureVariables();
        Saves().ActiveSaveFile()->saveData.notes = "desk";
        Saves().ActiveSaveFile()->SaveNotes();
        PulledPlug::After(2); // that it has begun, and the copy
        PlayIn(kastmoor, "desk");
    });
    LocalPlayerSettings::Reset();
    Take("phone");
    PlayIn(kastmoor, "phone");
    Take("desk");
    Answer(0);
    EXPECT_EQ(Noted(), "desk");
    Take("phone");
    EXPECT_EQ(Noted(), "desk");
}

// One of them is in the next story already, whose evening the other one would have replaced there.
TEST_F(CloudSavesTest, TwoDevicesGoOnInDifferentStories) {
    GoOnAt({"desk"});
    UnsteadyServer::line = UnsteadyServer::Line::Dead;
    const std::string january = PlayIn(kastmoor, "January")->fileName;
    Take("phone");
    UnsteadyServer::line = UnsteadyServer::Line::Good;
    Take("phone");
    const std::string april = PlayIn(vexla, "April")->fileName;
    for (const char* device : {"desk", "phone"}) {
        Take(device);
        EXPECT_EQ(Noted(), "April");
        EXPECT_TRUE(Find(january));
        EXPECT_TRUE(Find(april));
        EXPECT_EQ(Told(), std::vector<std::string>());
    }
}

// What was asked about took a place of its own, and each device asked.
TEST_F(CloudSavesTest, AQuestionComesBeforeABackup) {
    GoOnAt({"desk"});
    UnsteadyServer::line = UnsteadyServer::Line::Dead;
    PlayIn(vexla, "desk");
    Take("phone");
    UnsteadyServer::line = UnsteadyServer::Line::Good;
    PlayIn(vexla, "phone");
    Take("desk");
    EXPECT_EQ(CloudSaveSlots::UploadedPlayerSelectedSaveCount(), 2);
    Answer(0);
    Take("phone");
    EXPECT_EQ(Noted(), "desk");
    EXPECT_EQ(CloudSaveSlots::UploadedPlayerSelectedSaveCount(), 2);
}

// The line comes back as the desk begins the next story, too: the phone's evening came over silently and was
// replaced, or the desk's took a third place.
TEST_F(CloudSavesTest, NothingComesIntoACampaignThatIsPlayed) {
    GoOnAt({"desk"});
    Take("phone");
    const std::string april = PlayIn(vexla, "phone")->fileName;
    UnsteadyServer::line = UnsteadyServer::Line::Dead;
    Take("desk");
    PlayIn(kastmoor, "January");
    UnsteadyServer::line = UnsteadyServer::Line::Good;
    Enter("Vexla");
    Settle();
    PlayIn(vexla, "desk");
    EXPECT_EQ(CloudSaveSlots::UploadedPlayerSelectedSaveCount(), 2);
    Take("phone");
    EXPECT_TRUE(Find(april));
    Take("desk");
    Answer(0);
    EXPECT_EQ(Noted(), "desk");
    EXPECT_EQ(CloudSaveSlots::UploadedPlayerSelectedSaveCount(), 2);
}

// "Continue" stayed with the first story's evening from the cloud.
TEST_F(CloudSavesTest, WhoeverTakesTheCloudsEveningGoesOnWithTheNewest) {
    GoOnAt({"desk"});
    PlayIn(kastmoor, "January");
    PlayIn(vexla, "April");
    UnsteadyServer::line = UnsteadyServer::Line::Dead;
    Take("phone");
    PlayIn(kastmoor, "January, too");
    UnsteadyServer::line = UnsteadyServer::Line::Good;
    Take("phone");
    Answer(1);
    EXPECT_EQ(Noted(), "April");
}

// Each device has begun the next story and backed it up by hand, and both copies were asked about at once:
// the answer to the first question fetched the other copy, and the evening here was gone.
TEST_F(CloudSavesTest, ASaveIsAskedAboutOnceAtATime) {
    GoOnAt({"desk", "laptop"});
    for (const char* device : {"phone", "desk", "laptop"}) {
        UnsteadyServer::line = UnsteadyServer::Line::Dead;
        Take(device);
        UnsteadyServer::line = UnsteadyServer::Line::Good;
        BackUp(PlayIn(vexla, device));
    }
    Take("laptop");
    EXPECT_EQ(Noted(), "laptop");
    Answer(0);
    Take("laptop");
    Answer(0);
    for (const char* device : {"phone", "desk", "laptop"}) {
        Take(device);
        EXPECT_EQ(Noted(), "laptop") << device;
        EXPECT_EQ(CloudSaveSlots::UploadedPlayerSelectedSaveCount(), 2) << device;
        EXPECT_EQ(Told(), std::vector<std::string>()) << device;
    }
}

// The campaign went over to it without a word, and the next save dropped what this version doesn't know.
TEST_F(CloudSavesTest, ANewerVersionsEveningIsKeptWhereItIsPlayedOn) {
    GoOnAtTheDesk();
    PlayOn("desk");
    std::string newer;
    Files::Read(Autosave()->path, newer);
    ReplaceAll(newer, "\"version\": \"" + Device::ApplicationVersion(),
               "\"moons\": 2,\n    \"version\": \"0.10.0");
    Files::Replace(Autosave()->path, newer);
    CloudSaveSlots::Upload(Autosave());
    Settle();
    const std::string name = Autosave()->fileName;

    Take("phone");
    EXPECT_EQ(Saves().ActiveSaveFile()->saveData.notes, "desk");
    PlayOn("phone");
    std::string kept;
    Files::Read(Device::DataFolder() + "/newer/" + name, kept);
    EXPECT_EQ(kept, newer);
}

TEST_F(CloudSavesTest, ABadLineCostsNoSave) {
    SignUp();
    const Ref<SaveFile> made = SaveByHand();
    UnsteadyServer::line = UnsteadyServer::Line::LosesAnswers;
    Change(made, "one");
    EXPECT_FALSE(CloudSaveSlots::IsSaveFileUploaded(made));
    UnsteadyServer::line = UnsteadyServer::Line::Good;
    Change(made, "two");
    EXPECT_TRUE(CloudSaveSlots::IsSaveFileUploaded(made));
    EXPECT_EQ(CloudSaveSlots::UploadedPlayerSelectedSaveCount(), 1);
    Take("phone");
    EXPECT_EQ(Told(), std::vector<std::string>()); // no conflict with itself
}

// Nothing was backed up any more until the game was started again.
TEST_F(CloudSavesTest, AScreenThatFailsStopsNoBackup) {
    SignUp();
    const Ref<SaveFile> made = SaveByHand();
    const Ref<Referable> screen = MakeShared<Referable>();
    CloudSaveSlots::OnUploadCompleted().Add(
        screen, [](const Ref<SaveFile>&) { throw std::runtime_error("as planned"); });
    Change(made, "one");
    EXPECT_TRUE(CloudSaveSlots::IsSaveFileUploaded(made));
    CloudSaveSlots::Delete(made);
    Settle();
    EXPECT_FALSE(CloudSaveSlots::IsSaveFileUploaded(made));
}

// There was no "Continue" until the next start.
TEST_F(CloudSavesTest, ANewDeviceGoesOnAtOnce) {
    GoOnAt({});
    PlayIn(vexla, "April");
    Take("desk");
    SignIn();
    EXPECT_EQ(Noted(), "April");
    Take("laptop");
    UnsteadyServer::delay = 1000;
    SignIn();
    Wait(1.0);
    UnsteadyServer::line = UnsteadyServer::Line::Dead; // as the first of the two is on its way
    Wait(2.0);
    EXPECT_EQ(Noted(), "December");
}

// It only followed with the next save or start: another device went on from the story before.
TEST_F(CloudSavesTest, TheNextStoryFollowsAnAnswer) {
    GoOnAt({"desk"});
    UnsteadyServer::line = UnsteadyServer::Line::Dead;
    PlayIn(kastmoor, "January");
    PlayIn(vexla, "April");
    UnsteadyServer::line = UnsteadyServer::Line::Good;
    Take("phone");
    PlayIn(kastmoor, "January, too");
    Take("desk");
    Answer(0);
    Take("phone");
    EXPECT_EQ(Noted(), "April");
}

// Its copy went with that of the story before, though the player had only tidied up.
TEST_F(CloudSavesTest, TheNextStoryTakesThePlaceOfADeletedOne) {
    GoOnAt({});
    UnsteadyServer::line = UnsteadyServer::Line::Dead;
    const std::string december = Autosave()->fileName;
    const std::string april = PlayIn(vexla, "April")->fileName;
    Find(december)->Delete();
    Settle();
    UnsteadyServer::line = UnsteadyServer::Line::Good;
    Take("phone");
    EXPECT_TRUE(CloudSaveSlots::IsSaveFileUploaded(Find(april)));
    EXPECT_EQ(CloudSaveSlots::UploadedPlayerSelectedSaveCount(), 1);
}

// The line breaks after the places were read, and another device takes the free one: it never had a copy.
TEST_F(CloudSavesTest, ABrokenUploadIsMadeUpForElsewhere) {
    GoOnAt({"desk"});
    Take("phone");
    UnsteadyServer::delay = 1000;
    const std::string april = PlayIn(vexla, "April")->fileName;
    UnsteadyServer::line = UnsteadyServer::Line::Dead;
    Wait(3.0);
    UnsteadyServer::delay = 0;
    UnsteadyServer::line = UnsteadyServer::Line::Good;
    Take("desk");
    Saves().ManualSave("Before the vote");
    Step(3);
    BackUp(Saves().AllSaveFiles().back());
    EXPECT_EQ(CloudSaveSlots::UploadedPlayerSelectedSaveCount(), 2);
    Take("phone");
    EXPECT_TRUE(CloudSaveSlots::IsSaveFileUploaded(Find(april)));
}

// Whoever holds the server could name any file, or send anything.
TEST_F(CloudSavesTest, OnlySavesAreRestored) {
    SignUp();
    const Ref<SaveFile> made = SaveByHand();
    const std::string name = made->fileName;
    for (const std::string& wanted : {std::string("../evil.json"), std::string("playersettings.dat"), name})
        CloudDevice::PutBackup(
            {.name = "Save_3.gz", .version = "9", .originalFileName = wanted, .data = "no save"});
    Settle();
    CloudSaveSlots::Initialize();
    Settle();
    Answer(1);
    EXPECT_EQ(Find(name)->saveData.campaignName, "Spring");
    EXPECT_EQ(Told(), std::vector<std::string>{"The save was not fetched"});
}

// Each copy is looked at before it is restored. This one took the place of the player's profile for it.
TEST_F(CloudSavesTest, NoNameOfACopyReachesTheProfile) {
    SignUp();
    const std::string id = CloudDevice::User().id;
    CloudDevice::PutBackup({.name = "Save_3.gz",
                            .version = "9",
                            .originalFileName = "device.json",
                            .data = CloudStorageHelper::CompressFile(SaveByHand()->path)});
    CloudSaveSlots::Initialize();
    Settle();
    Take("phone");
    EXPECT_EQ(CloudDevice::User().id, id);
    ASSERT_TRUE(Find("device.json"));
    EXPECT_EQ(Find("device.json")->saveData.saveFileName, "Before the vote");
}

// The account was read once more before anybody was told.
TEST_F(CloudSavesTest, AnUploadHasSucceededWithItsAnswer) {
    SignUp();
    const Ref<SaveFile> made = SaveByHand();
    UnsteadyServer::delay = 4000;
    CloudSaveSlots::Upload(made);
    Wait(9.0);
    EXPECT_TRUE(CloudSaveSlots::IsSaveFileUploaded(made));
    EXPECT_EQ(CloudSaveSlots::UploadedPlayerSelectedSaveCount(), 1);
}

// What Anna had still to be sent went to Bea's account.
TEST_F(CloudSavesTest, WhoeverSignsInNextGetsNothingOfTheOthers) {
    SignUp();
    Saves().CreateNewCampaign("Spring");
    Settle();
    UnsteadyServer::delay = 1000;
    CloudSaveSlots::Upload(Autosave());
    CloudSaveSlots::Upload(SaveByHand());
    UnsteadyServer::delay = 0;
    Managers::Instance()->AuthManager()->SignOutUser();
    Managers::Instance()->AuthManager()->SignUpNewUser("bea@example.org", "secret");
    Wait(3.0);
    EXPECT_EQ(CloudDevice::User().email, "bea@example.org");
    EXPECT_EQ(CloudSaveSlots::UploadedPlayerSelectedSaveCount(), 0);
}

// The phone had the bill unsigned, and a conflict followed once it was signed there.
TEST_F(CloudSavesTest, WhoeverLeavesFindsHisEveningElsewhere) {
    const auto secondsToLeave = [this] {
        FrameLoop::Quit();
        const double start = Time::RealSeconds();
        while (!FrameLoop::IsQuitting())
            Step();
        return Time::RealSeconds() - start;
    };
    GoOnAtTheDesk();
    UnsteadyServer::delay = 1000;
    PlayOn("desk");
    EXPECT_NEAR(secondsToLeave(), 1.5, 0.1);
    UnsteadyServer::delay = 0;
    Take("phone");
    EXPECT_EQ(Noted(), "desk");
    UnsteadyServer::delay = 60000; // nobody waits for that
    PlayOn("phone");
    EXPECT_NEAR(secondsToLeave(), 2.5, 0.1);
}

// Its notes may be a pasted novel. From then on nothing of that device was backed up.
TEST_F(CloudSavesTest, ASaveThatIsTooLargeHoldsUpNoOther) {
    SignUp();
    const Ref<SaveFile> made = SaveByHand();
    std::string novel(12'000'000, ' ');
    std::mt19937 dice(1);
    for (char& letter : novel)
        letter = static_cast<char>(' ' + dice() % 90);
    Change(made, novel);
    EXPECT_FALSE(CloudSaveSlots::IsSaveFileUploaded(made));
    BackUp(Autosave());
    EXPECT_TRUE(CloudSaveSlots::IsSaveFileUploaded(Autosave()));
}

TEST_F(CloudSavesTest, WhatReplacesABackedUpSaveTakesItsSlot) {
    SignUp();
    Saves().CreateNewCampaign("Spring");
    Step(3);
    CloudSaveSlots::Upload(Autosave());
    Settle();
    Wait(2.0);
    Saves().Autosave();
    Settle();
    EXPECT_TRUE(CloudSaveSlots::IsSaveFileUploaded(Autosave()));
    UnsteadyServer::line = UnsteadyServer::Line::Dead;
    Wait(2.0);
    Saves().Autosave();
    Settle();
    UnsteadyServer::line = UnsteadyServer::Line::Good;
    BackUp(Autosave());
    EXPECT_EQ(CloudSaveSlots::UploadedPlayerSelectedSaveCount(), 1);
    Autosave()->Delete();
    Settle();
    EXPECT_EQ(CloudSaveSlots::UploadedPlayerSelectedSaveCount(), 0);
}
