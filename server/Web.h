#pragma once
#include <map>
#include <optional>
#include <string>

#include "Host/Json.h"

namespace practice {

// One HTTP request with the fields of its query or form.
struct WebRequest {
  std::string Path;
  std::map<std::string, std::string> Fields;

  std::string operator[](const std::string& field) const {
    const auto found = Fields.find(field);
    return found == Fields.end() ? std::string() : found->second;
  }
};

// Takes one whole request off the front of the bytes; nothing while more must come. Throws std::runtime_error when it
// is none.
std::optional<WebRequest> ReadWebRequest(std::string& bytes);
std::string WriteWebAnswer(int status, const std::string& text);

}  // namespace practice
