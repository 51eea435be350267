#include "narrative/StoryFixture.h"
#include "narrative/export/ArticyToJSONMigration.h"
#include "narrative/export/JSONDataManager.h"
#include "support/TemporaryFolder.h"

#include <filesystem>
#include <fstream>
#include <iterator>

class ExportTest : public StoryFixture {
protected:
    std::string Read(const std::string& name) const {
        std::ifstream file(folder.Path() + "/Entities/" + name);
        return {std::istreambuf_iterator<char>(file), std::istreambuf_iterator<char>()};
    }

    TemporaryFolder folder;
};

TEST_F(ExportTest, EveryFieldOfEveryKindComesBack) {
    LoadFile(VELMARCH_SOURCE_DIR "/tests/narrative/records/AllKinds.xml");
    ArticyToJSONMigration migration(folder.Path());
    migration.Migrate();
    ExportedRecords exported = migration.Records();
    ExportedRecords imported = JSONDataManager::LoadDataFromJSON(folder.Path());
    EXPECT_EQ(exported.DifferencesTo(imported), std::vector<std::string>());
    EXPECT_NE(Read("TurnData.json").find("\"TurnNo\": "), std::string::npos) << Read("TurnData.json");

    std::filesystem::remove(folder.Path() + "/Entities/TurnData.json");
    imported = JSONDataManager::LoadDataFromJSON(folder.Path());
    EXPECT_EQ(exported.DifferencesTo(imported), std::vector<std::string>{"TurnData"});
}

TEST_F(ExportTest, AFileThatCantBeWrittenIsNamed) {
    std::ofstream(folder.Path() + "/Entities") << "no folder";
    try {
        ArticyToJSONMigration(folder.Path()).Migrate();
        ADD_FAILURE() << "nothing was said";
    } catch (const std::runtime_error& error) {
        EXPECT_NE(std::string(error.what()).find("Data.json can't be written"), std::string::npos)
            << error.what();
    }
}
