#pragma once

#include <nlohmann/json.hpp>

#include <cstddef>
#include <stdexcept>
#include <string_view>

// Reads JSON from outside: files that anybody can change, and what servers answer.
//
// Who works with a value calls himself for each level of it, so one that is nested without an end would
// exhaust the stack later. It counts as damaged, as does a text that is far larger than anybody writes, or
// one with very many members in one place: where their order counts, each is searched for among all before
// it.
class JsonReader {
public:
    struct Limits {
        std::size_t depth = 64;
        std::size_t size = 64 * 1024 * 1024;
        std::size_t members = 5000; // of an object; lists may be longer
    };

    // Throws std::runtime_error. Its text holds nothing of what was read: that may be a secret.
    template <typename Json = nlohmann::json>
    static Json Read(std::string_view text, Limits limits) {
        Check(text, limits);
        Json json = Json::parse(text, nullptr, false);
        if (json.is_discarded())
            throw std::runtime_error("expected JSON, found something else");
        return json;
    }
    template <typename Json = nlohmann::json>
    static Json Read(std::string_view text) {
        return Read<Json>(text, Limits());
    }

private:
    static void Check(std::string_view text, Limits limits);
};
