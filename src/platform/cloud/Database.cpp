#include "platform/cloud/Database.h"

#include <sqlite3.h>

#include <memory>
#include <system_error>

namespace {

constexpr int patience = 2000; // milliseconds, where another process writes

std::error_code ReasonOf(sqlite3* file) {
    switch (sqlite3_errcode(file)) {
    case SQLITE_FULL:
        return std::make_error_code(std::errc::no_space_on_device);
    case SQLITE_READONLY:
    case SQLITE_PERM:
        return std::make_error_code(std::errc::permission_denied);
    default:
        return {sqlite3_system_errno(file), std::system_category()};
    }
}

// Of our own statements none is wrong: one that doesn't fit met other tables.
[[noreturn]] void Fail(sqlite3* file) {
    const std::string text = std::string("The database failed: ") + sqlite3_errmsg(file);
    const int code = sqlite3_errcode(file);
    if (code == SQLITE_CORRUPT || code == SQLITE_NOTADB || code == SQLITE_ERROR)
        throw DatabaseDamaged(text);
    throw std::system_error(ReasonOf(file), text);
}

void Bind(sqlite3_stmt* statement, int place, const CloudDocument& value) {
    if (value.is_binary()) {
        const auto& bytes = value.get_binary();
        sqlite3_bind_blob64(statement, place, bytes.data(), bytes.size(), SQLITE_TRANSIENT);
    } else if (value.is_string()) {
        const auto& text = value.get_ref<const std::string&>();
        sqlite3_bind_text64(statement, place, text.data(), text.size(), SQLITE_TRANSIENT, SQLITE_UTF8);
    } else {
        sqlite3_bind_int64(statement, place, value.get<long long>());
    }
}

CloudDocument ReadRow(sqlite3_stmt* statement) {
    CloudDocument row;
    for (int column = 0; column < sqlite3_column_count(statement); ++column) {
        CloudDocument& value = row[sqlite3_column_name(statement, column)];
        if (sqlite3_column_type(statement, column) == SQLITE_INTEGER) {
            value = static_cast<long long>(sqlite3_column_int64(statement, column));
            continue;
        }
        const auto* bytes = static_cast<const char*>(sqlite3_column_blob(statement, column));
        value = std::string(bytes ? bytes : "",
                            static_cast<std::size_t>(sqlite3_column_bytes(statement, column)));
    }
    return row;
}

} // namespace

Database::Database(const std::string& path) : path(path) {
    if (sqlite3_open(path.c_str(), &file) != SQLITE_OK) {
        const std::error_code reason = ReasonOf(file);
        sqlite3_close(file);
        throw std::system_error(reason, "The database can't be opened");
    }
    sqlite3_busy_timeout(file, patience);
}

Database::~Database() {
    sqlite3_close(file);
}

std::vector<CloudDocument> Database::Run(const std::string& statement,
                                         const std::vector<CloudDocument>& values) {
    sqlite3_stmt* prepared = nullptr;
    if (sqlite3_prepare_v2(file, statement.c_str(), -1, &prepared, nullptr) != SQLITE_OK)
        Fail(file);
    const std::unique_ptr<sqlite3_stmt, int (*)(sqlite3_stmt*)> owner(prepared, &sqlite3_finalize);
    for (std::size_t i = 0; i < values.size(); ++i)
        Bind(prepared, static_cast<int>(i) + 1, values[i]);
    std::vector<CloudDocument> rows;
    int step;
    while ((step = sqlite3_step(prepared)) == SQLITE_ROW)
        rows.push_back(ReadRow(prepared));
    if (step != SQLITE_DONE)
        Fail(file);
    return rows;
}
