#pragma once
#include <string>
#include <string_view>

// The offline battle for who has no game around it.
namespace LPVPMain {

std::string Main(std::string_view own, std::string_view enemy);  // the report of one battle

// Two teams to try it with.
extern const std::string_view SampleOwn, SampleEnemy;

}  // namespace LPVPMain
