#include "platform/cloud/EmbeddedCloudServer.h"

#include "platform/cloud/Base64.h"
#include "platform/cloud/Database.h"
#include "platform/device/Files.h"
#include "platform/scene/Console.h"
#include "platform/scene/Texts.h"
#include "platform/scene/Time.h"

#include <sodium.h>

#include <array>
#include <filesystem>
#include <stdexcept>
#include <string_view>
#include <system_error>
#include <utility>

namespace {

constexpr int freshSession = 300;           // seconds
constexpr std::size_t shortestPassword = 6; // characters
constexpr std::size_t largestBackup = 8 * 1024 * 1024;
constexpr std::size_t largestDocuments = 1024 * 1024;

struct Refused {
    int code;
    CloudOutcome::Account account = CloudOutcome::Account::Known;
};

long long Now() {
    return std::chrono::floor<std::chrono::seconds>(Time::Utc()).time_since_epoch().count();
}

std::string NewKey() {
    std::array<unsigned char, 32> bytes;
    randombytes_buf(bytes.data(), bytes.size());
    return Base64::Encode({reinterpret_cast<const char*>(bytes.data()), bytes.size()});
}

// Sessions can't be read from the file.
CloudDocument DigestOf(const std::string& session) {
    std::vector<std::uint8_t> digest(crypto_generichash_BYTES);
    crypto_generichash(digest.data(), digest.size(), reinterpret_cast<const unsigned char*>(session.data()),
                       session.size(), nullptr, 0);
    return CloudDocument::binary(std::move(digest));
}

std::string LockFor(const std::string& password) {
    std::string lock(crypto_pwhash_STRBYTES, '\0');
    if (crypto_pwhash_str(lock.data(), password.data(), password.size(), crypto_pwhash_OPSLIMIT_INTERACTIVE,
                          crypto_pwhash_MEMLIMIT_INTERACTIVE) != 0)
        throw std::runtime_error("There is too little memory to check a password");
    lock.resize(lock.find('\0'));
    return lock;
}

std::string AddressIn(const CloudDocument& values) {
    const std::string email = values.at("email");
    const std::size_t at = email.find('@');
    if (at == 0 || at == std::string::npos || at + 1 == email.size() ||
        email.find('@', at + 1) != email.npos || email.find_first_of(" \t\r\n,;:<>()\"") != std::string::npos)
        throw Refused{CloudOutcome::MalformedAddress};
    return Lowered(email);
}

std::string DocumentsIn(const CloudDocument& values) {
    const std::string documents = values.at("documents");
    if (documents.size() > largestDocuments)
        throw Refused{CloudOutcome::WrongValue};
    return documents;
}

std::string BackupNameIn(const CloudDocument& values) {
    const std::string name = values.at("name");
    if (name.size() != 9 || !name.starts_with("Save_") || name[5] < '0' || name[5] > '4' ||
        !name.ends_with(".gz"))
        throw Refused{CloudOutcome::WrongValue};
    return name;
}

FileProblem ProblemBehind(const std::exception& failure) {
    const auto* problem = dynamic_cast<const std::system_error*>(&failure);
    if (!problem)
        return FileProblem::Other;
    const std::error_code& code = problem->code();
    if (code == std::errc::no_space_on_device || code == std::errc::file_too_large)
        return FileProblem::NoSpace;
    const bool isForbidden = code == std::errc::permission_denied ||
                             code == std::errc::operation_not_permitted ||
                             code == std::errc::read_only_file_system;
    return isForbidden ? FileProblem::NotAllowed : FileProblem::Other;
}

constexpr const char* tables[] = {
    "PRAGMA foreign_keys = ON",
    "CREATE TABLE IF NOT EXISTS players (id TEXT PRIMARY KEY, email TEXT NOT NULL UNIQUE, password TEXT NOT "
    "NULL,"
    " documents TEXT NOT NULL, revision INTEGER NOT NULL DEFAULT 1)",
    "CREATE TABLE IF NOT EXISTS deletedPlayers (id TEXT PRIMARY KEY)",
    "CREATE TABLE IF NOT EXISTS sessions (digest BLOB PRIMARY KEY, began INTEGER NOT NULL,"
    " player TEXT NOT NULL REFERENCES players ON DELETE CASCADE)",
    "CREATE TABLE IF NOT EXISTS backups (player TEXT REFERENCES players ON DELETE CASCADE, name TEXT,"
    " version TEXT NOT NULL, originalFileName TEXT NOT NULL, updated INTEGER NOT NULL, data BLOB NOT NULL,"
    " PRIMARY KEY (player, name))"};

} // namespace

// What the server answers, each request by one change of the database.
struct EmbeddedRequests {
    using Values = const CloudDocument&;

    // A session names its player behind the last dot. Whom this server never had, as after an accident to its
    // file, the player hasn't deleted.
    static CloudOutcome::Account AccountOf(Database& database, const std::string& session) {
        const std::string player = session.substr(session.rfind('.') + 1);
        if (!database.Run("SELECT id FROM players WHERE id = ?", {player}).empty())
            return CloudOutcome::Account::Known;
        return database.Run("SELECT id FROM deletedPlayers WHERE id = ?", {player}).empty()
                   ? CloudOutcome::Account::Unknown
                   : CloudOutcome::Account::Deleted;
    }

    static std::string PlayerOf(Database& database, Values values, bool isFresh = false) {
        const auto found = database.Run("SELECT player, began FROM sessions WHERE digest = ?",
                                        {DigestOf(values.at("session"))});
        if (found.empty())
            throw Refused{CloudOutcome::SessionEnded, AccountOf(database, values.at("session"))};
        if (isFresh && Now() - found[0]["began"].get<long long>() > freshSession)
            throw Refused{CloudOutcome::SessionTooOld};
        return found[0]["player"];
    }

    static CloudDocument Account(Database& database, const std::string& player) {
        CloudDocument account =
            database.Run("SELECT id, email, documents, revision FROM players WHERE id = ?", {player}).at(0);
        try {
            ParseDocuments(account["documents"]);
        } catch (const std::exception& damage) {
            GiveUpDocuments(database, player, damage.what());
            account["documents"] = "{}";
        }
        account["emailVerified"] = true;
        return account;
    }

    // The player's devices bring again what they have.
    static void GiveUpDocuments(Database& database, const std::string& player, const std::string& damage) {
        Console::Error("A player's documents can't be used: " + damage);
        if (const FileResult result = Files::KeepCopy(database.Path(), "damaged"); !result)
            throw std::runtime_error("The database can't be copied: " + result.text);
        database.Run("UPDATE players SET documents = '{}' WHERE id = ?", {player});
    }

    static CloudDocument Enter(Database& database, const std::string& player) {
        const std::string session = NewKey() + "." + player;
        database.Run("INSERT INTO sessions (digest, began, player) VALUES (?, ?, ?)",
                     {DigestOf(session), Now(), player});
        CloudDocument account = Account(database, player);
        account["session"] = session;
        return account;
    }

    static CloudDocument SignUp(Database& database, Values values) {
        const std::string email = AddressIn(values);
        const std::string password = values.at("password");
        if (CharacterCount(password) < shortestPassword)
            throw Refused{CloudOutcome::WrongValue};
        const std::string player = NewKey();
        const auto made =
            database.Run("INSERT INTO players (id, email, password, documents) VALUES (?, ?, ?, ?)"
                         " ON CONFLICT DO NOTHING RETURNING id",
                         {player, email, LockFor(password), DocumentsIn(values)});
        if (made.empty())
            throw Refused{CloudOutcome::AddressTaken};
        return Enter(database, player);
    }

    static CloudDocument SignIn(Database& database, Values values) {
        const std::string password = values.at("password");
        const auto found = database.Run("SELECT id, password FROM players WHERE email = ?",
                                        {Lowered(values.at("email").get<std::string>())});
        // An unknown address takes as long as a wrong password.
        const std::string lock = found.empty() ? LockFor(password) : found[0]["password"].get<std::string>();
        if (found.empty() || crypto_pwhash_str_verify(lock.c_str(), password.data(), password.size()) != 0)
            throw Refused{CloudOutcome::WrongCredentials};
        return Enter(database, found[0]["id"]);
    }

    static CloudDocument SignOut(Database& database, Values values) {
        database.Run("DELETE FROM sessions WHERE digest = ?", {DigestOf(values.at("session"))});
        return {};
    }

    static CloudDocument Read(Database& database, Values values) {
        return Account(database, PlayerOf(database, values));
    }

    static CloudDocument Write(Database& database, Values values) {
        const auto next =
            database.Run("UPDATE players SET documents = ?, revision = revision + 1"
                         " WHERE id = ? AND revision = ? RETURNING revision",
                         {DocumentsIn(values), PlayerOf(database, values), values.at("revision")});
        if (next.empty())
            throw Refused{CloudOutcome::NotLatestRevision};
        return next[0];
    }

    static CloudDocument DeleteAccount(Database& database, Values values) {
        const std::string player = PlayerOf(database, values, true);
        database.Run("INSERT OR IGNORE INTO deletedPlayers VALUES (?)", {player});
        database.Run("DELETE FROM players WHERE id = ?", {player});
        return {};
    }

    // Without mail nothing can be confirmed, so the change holds at once.
    static CloudDocument ChangeEmail(Database& database, Values values) {
        const std::string player = PlayerOf(database, values, true);
        const auto changed =
            database.Run("UPDATE OR IGNORE players SET email = ? WHERE id = ? RETURNING email",
                         {AddressIn(values), player});
        if (changed.empty())
            throw Refused{CloudOutcome::AddressTaken};
        return {};
    }

    static CloudDocument ConfirmEmail(Database& database, Values values) {
        PlayerOf(database, values);
        return {};
    }

    static CloudDocument ResetPassword(Database&, Values values) {
        AddressIn(values);
        return {};
    }

    static CloudDocument ListBackups(Database& database, Values values) {
        return database.Run(
            "SELECT name, version, originalFileName, updated FROM backups WHERE player = ? ORDER BY name",
            {PlayerOf(database, values)});
    }

    static CloudDocument PutBackup(Database& database, Values values) {
        const std::string player = PlayerOf(database, values);
        const std::string name = BackupNameIn(values);
        const std::string data = Base64::Decode(values.at("data").get<std::string>());
        if (data.size() > largestBackup)
            throw Refused{CloudOutcome::WrongValue};
        database.Run("INSERT OR REPLACE INTO backups (player, name, version, originalFileName, updated, data)"
                     " VALUES (?, ?, ?, ?, ?, ?)",
                     {player, name, values.at("version"), values.at("originalFileName"), Now(),
                      CloudDocument::binary(std::vector<std::uint8_t>(data.begin(), data.end()))});
        return {};
    }

    static CloudDocument FetchBackup(Database& database, Values values) {
        auto found =
            database.Run("SELECT version, originalFileName, data FROM backups WHERE player = ? AND name = ?",
                         {PlayerOf(database, values), values.at("name")});
        if (found.empty())
            throw Refused{CloudOutcome::WrongCredentials};
        found[0]["data"] = Base64::Encode(found[0]["data"].get<std::string>());
        return found[0];
    }

    static CloudDocument DeleteBackup(Database& database, Values values) {
        database.Run("DELETE FROM backups WHERE player = ? AND name = ?",
                     {PlayerOf(database, values), values.at("name")});
        return {};
    }

    static CloudDocument Configuration(Database&, Values) { return CloudDocument::object(); }

    struct Request {
        std::string_view name;
        CloudDocument (*answer)(Database& database, Values values);
    };
    static constexpr Request all[] = {{"signUp", &SignUp},
                                      {"signIn", &SignIn},
                                      {"signOut", &SignOut},
                                      {"read", &Read},
                                      {"write", &Write},
                                      {"deleteAccount", &DeleteAccount},
                                      {"changeEmail", &ChangeEmail},
                                      {"confirmEmail", &ConfirmEmail},
                                      {"resetPassword", &ResetPassword},
                                      {"listBackups", &ListBackups},
                                      {"putBackup", &PutBackup},
                                      {"fetchBackup", &FetchBackup},
                                      {"deleteBackup", &DeleteBackup},
                                      {"configuration", &Configuration}};

    static CloudDocument Answer(Database& database, std::string_view name, Values values) {
        for (const Request& request : all)
            if (request.name == name)
                return request.answer(database, values);
        throw std::runtime_error("There is no request " + std::string(name));
    }
};

EmbeddedCloudServer::EmbeddedCloudServer(std::string folder) : folder(std::move(folder)) {}

EmbeddedCloudServer::~EmbeddedCloudServer() = default;

// Only its owner can read it.
Database& EmbeddedCloudServer::Open() {
    if (database)
        return *database;
    if (sodium_init() < 0)
        throw std::runtime_error("The system gives no secure random numbers");
    std::filesystem::create_directories(folder);
    std::filesystem::permissions(folder, std::filesystem::perms::owner_all);
    auto opened = std::make_unique<Database>(folder + "/server.db");
    for (const char* table : tables)
        opened->Run(table);
    database = std::move(opened);
    return *database;
}

CloudDocument EmbeddedCloudServer::Answer(const std::string& request, const CloudDocument& values) {
    try {
        return EmbeddedRequests::Answer(Open(), request, values);
    } catch (const DatabaseDamaged& damage) {
        Console::Error(std::string(damage.what()) + ". The file is kept in the folder \"damaged\" beside it");
    }
    database = nullptr;
    const std::string file = folder + "/server.db";
    if (const FileResult result = Files::PutAside(file); !result)
        throw std::runtime_error("The database can't be put aside: " + result.text);
    Files::PutAside(file + "-journal"); // it would change the next one
    return EmbeddedRequests::Answer(Open(), request, values);
}

Task<CloudAnswer<CloudDocument>> EmbeddedCloudServer::Ask(std::string request, CloudDocument values) {
    co_await Milliseconds{0};
    CloudAnswer<CloudDocument> answer;
    try {
        answer.value = Answer(request, values);
    } catch (const Refused& refused) {
        answer = {CloudOutcome::Refuse(refused.code)};
        answer.account = refused.account;
    } catch (const std::exception& failure) {
        Console::Error(request + ": " + failure.what());
        answer = {CloudOutcome::NotKept(ProblemBehind(failure))};
    }
    co_return answer;
}
