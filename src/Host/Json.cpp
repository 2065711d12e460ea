#include "Host/Json.h"

#include "Host/Errors.h"

namespace host {
namespace {

constexpr int Deepest = 100;  // copying and writing a value takes stack for each level

// Broken and endlessly nested texts give a discarded value.
Json Parse(std::string_view text) {
  bool tooDeep = false;
  const auto look = [&](int depth, Json::parse_event_t, Json&) {
    tooDeep = tooDeep || depth > Deepest;
    return !tooDeep;
  };
  Json value = Json::parse(text, look, false);
  if (tooDeep) value = Json(Json::value_t::discarded);
  return value;
}

// Turns texts in single quotes into the usual form.
std::string WithDoubleQuotes(std::string_view text) {
  std::string out;
  char quote = 0;  // inside a text: the sign that ends it
  for (size_t i = 0; i < text.size(); ++i) {
    const char sign = text[i];
    if (!quote) {
      if (sign == '"' || sign == '\'') quote = sign;
      out += sign == '\'' ? '"' : sign;
    } else if (sign == '\\' && i + 1 < text.size()) {
      const char next = text[++i];
      if (next != '\'') out += sign;
      out += next;
    } else if (sign == quote) {
      quote = 0;
      out += '"';
    } else {
      if (sign == '"') out += '\\';
      out += sign;
    }
  }
  return out;
}

}  // namespace

Json TryReadJson(std::string_view text) {
  Json value = Parse(text);
  if (value.is_discarded() && text.find('\'') != std::string_view::npos) value = Parse(WithDoubleQuotes(text));
  return value.is_discarded() ? Json() : value;
}

Json ReadJson(std::string_view text) {
  Json value = TryReadJson(text);
  if (value.is_null()) throw GameError("Not form");
  return value;
}

std::string WriteJson(const Json& value) { return value.dump(-1, ' ', false, Json::error_handler_t::replace); }

std::string TextOf(const Json& record, std::string_view member) {
  if (!record.is_object()) return {};
  const auto found = record.find(member);
  if (found == record.end() || found->is_null()) return {};
  return found->is_string() ? found->get<std::string>() : found->dump();
}

}  // namespace host
