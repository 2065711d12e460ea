#pragma once
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

// The pieces between the separators, empty ones too. An empty text has none.
std::vector<std::string> StringSplit(std::string_view text, std::string_view separator);

std::string_view Trim(std::string_view text);  // without the blanks around it

// A whole number in decimal; nothing when the text is anything else.
std::optional<int64_t> ToNumber(std::string_view text);

// Reads "{Type=1,Chapter=101}", as item sources name the place they lead to. Nothing for any other text.
std::optional<std::map<std::string, int>> StrToTable(std::string_view text);

std::string urlDecode(std::string_view text);  // undoes the percent signs; "+" stays

// A screen's identifier is a path: its last part, and the rest.
std::string GetSessionNameByID(std::string_view id);
std::string GetSessionPathByID(std::string_view id);
