#pragma once
#include <nlohmann/json.hpp>
#include <string>
#include <string_view>

namespace host {

// Members keep their order.
using Json = nlohmann::ordered_json;

// Reads a text; single-quoted texts are understood, numbers stay exact to 64 bits. Broken text throws GameError
// ("Not form").
Json ReadJson(std::string_view text);
// The same, but broken text gives null.
Json TryReadJson(std::string_view text);
// Without blanks.
std::string WriteJson(const Json& value);
// A member as text, whatever type the writer gave it; empty when there is none, or when the record is no object.
std::string TextOf(const Json& record, std::string_view member);

}  // namespace host
