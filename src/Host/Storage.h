#pragma once
#include <cstdint>
#include <string>
#include <string_view>

namespace host {

// Texts and whole numbers by key, kept on this machine.
namespace storage {
std::string Text(std::string_view key, std::string_view otherwise = {});
void SetText(std::string_view key, std::string_view text);
int64_t Number(std::string_view key, int64_t otherwise = 0);
void SetNumber(std::string_view key, int64_t number);
bool Has(std::string_view key);
void Remove(std::string_view key);
}  // namespace storage

// The one remembered password. It lies in the system's secret service; where there is none, it is kept for this run.
std::string Password();
void SetPassword(std::string_view password);

}  // namespace host
