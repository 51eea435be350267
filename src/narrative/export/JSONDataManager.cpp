/*
 * Rebuilds a set of records from the entity files of an export, one file for each kind, and
 * arranges it like the exporter does. A missing file leaves its kind empty.
 */
#include "narrative/export/JSONDataManager.h"

#include "narrative/ArticyDataManager.h"
#include "narrative/export/DataSerializer.h"
#include "platform/scene/Console.h"

#include <stdexcept>

ExportedRecords JSONDataManager::LoadDataFromJSON(const std::string& folder) {
    ExportedRecords records;
    for (const RecordKind* kind : ArticyDataManager::RecordKinds()) {
        const std::string fileName = ExportedRecords::FileNameOf(*kind);
        try {
            // The empty record is added first and filled in place, so records keep the order of
            // the file.
            for (const Json& item : DataSerializer::DeserializeFromJson(folder + "/Entities", fileName))
                RecordJson::Read(*kind, item, *records.Of(*kind).emplace_back(kind->create()));
        } catch (const Json::exception& error) {
            // Covers well-formed JSON of the wrong shape, such as a number where a text belongs.
            // Errors of the file itself already carry its path and pass through.
            throw std::runtime_error(fileName + ".json holds no such records: " + error.what());
        }
    }
    records.Arrange();
    Console::Information("All data loaded from JSON");
    return records;
}
