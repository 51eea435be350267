#include "platform/cloud/PlayerDocuments.h"

#include "platform/cloud/CloudChanges.h"

#include <sodium.h>

#include <algorithm>
#include <limits>

namespace {

constexpr const char* writesKey = "writes"; // among the documents that a server has

CloudDocument DocumentsIn(const CloudDocument& json) {
    CheckDocuments(json);
    return json;
}

// None where somebody else has put something else there: this device couldn't read it again.
CloudDocument WritesIn(const CloudAccount& account) {
    const auto writes = account.documents.find(writesKey);
    const auto isNumber = [](const CloudDocument& number) { return number.is_number_integer(); };
    return writes != account.documents.end() && std::ranges::all_of(*writes, isNumber)
               ? *writes
               : CloudDocument::object();
}

} // namespace

PlayerDocuments PlayerDocuments::FromJson(const CloudDocument& json) {
    PlayerDocuments read{.documents = DocumentsIn(json.at("documents")),
                         .sent = DocumentsIn(json.at("sent")),
                         .writes = json.at("writes").get<std::map<std::string, int>>(),
                         .revision = json.at("revision"),
                         .key = json.at("key"),
                         .lastNumber = json.at("lastNumber"),
                         .attempts = {}};
    for (const auto& attempt : json.at("attempts").get<std::vector<CloudDocument>>()) {
        const CloudDocument before = read.DocumentsAfter(read.attempts.size());
        const bool isWhole = attempt.contains("documents"); // as earlier versions kept them
        read.attempts.push_back(
            {attempt.at("number"), isWhole ? CloudDocument::diff(before, DocumentsIn(attempt["documents"]))
                                           : attempt.at("changes")});
    }
    CheckDocuments(read.DocumentsAfter(read.attempts.size()));
    return read;
}

CloudDocument PlayerDocuments::ToJson() const {
    CloudDocument unanswered = CloudDocument::array();
    for (const Attempt& attempt : attempts)
        unanswered.push_back({{"number", attempt.number}, {"changes", attempt.changes}});
    return {{"documents", documents}, {"sent", sent}, {"writes", writes},
            {"revision", revision},   {"key", key},   {"lastNumber", lastNumber},
            {"attempts", unanswered}};
}

CloudDocument PlayerDocuments::BeginWrite() {
    const CloudDocument before = DocumentsAfter(attempts.size());
    lastNumber = static_cast<int>(randombytes_uniform(std::numeric_limits<int>::max())) + 1;
    attempts.push_back({lastNumber, CloudDocument::diff(before, documents)});
    CloudDocument written = documents;
    written[writesKey] = writes;
    written[writesKey][key] = lastNumber;
    return written;
}

void PlayerDocuments::Arrive(CloudDocument written, int newRevision) {
    sent = std::move(written);
    writes[key] = lastNumber;
    revision = newRevision;
    attempts.clear();
}

int PlayerDocuments::LastWriteIn(const CloudAccount& account) const {
    return WritesIn(account).value(key, 0);
}

// How many attempts have arrived if that was the last one. A number that is none of them is another device's,
// whose folder was a copy of this one.
std::size_t PlayerDocuments::CountUntil(int number) const {
    const auto last = std::ranges::find(attempts, number, &Attempt::number);
    return last == attempts.end() ? 0 : last - attempts.begin() + 1;
}

// As the server has them when the first attempts have arrived.
CloudDocument PlayerDocuments::DocumentsAfter(std::size_t count) const {
    CloudDocument written = sent;
    for (std::size_t i = 0; i < count; ++i)
        written = written.patch(attempts[i].changes);
    return written;
}

// Another device writes under this one's key: its folder was copied from here.
bool PlayerDocuments::HasOthersWrite(const CloudAccount& account) const {
    const int last = LastWriteIn(account);
    return last != writes.value(key, 0) && CountUntil(last) == 0;
}

// The server lacks what it once had from this device: it was set back to an older copy, after which others
// may have written, or somebody has written what no game does.
bool PlayerDocuments::HasLost(const CloudAccount& account) const {
    return account.revision < revision || !account.documents.contains(writesKey) || HasOthersWrite(account);
}

bool PlayerDocuments::IsNews(const CloudAccount& account) const {
    return account.revision != revision || HasLost(account);
}

void PlayerDocuments::Merge(CloudAccount account, const std::string& player,
                            const CloudDevice::Rules& rules) {
    const bool hasLost = HasLost(account);
    const std::string sharedPlace = HasOthersWrite(account) ? player + key : "";
    CloudDocument before = DocumentsAfter(CountUntil(LastWriteIn(account)));
    writes = WritesIn(account);
    account.documents.erase(writesKey);
    CloudDocument merged = account.documents;
    for (CloudDocument* counted : {&before, &sent, &documents, &merged})
        CloudChanges::Count(*counted, player, rules);
    if (hasLost)
        CloudChanges::Complete(merged, sent, rules);
    CloudChanges::Apply(before, documents, merged, rules, sharedPlace);
    sent = std::move(account.documents);
    revision = account.revision;
    attempts.clear();
    documents = std::move(merged);
}
