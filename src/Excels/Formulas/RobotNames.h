#pragma once
#include <string>
#include <vector>

namespace formula {

// The name of a made-up player. The server sends the Chinese one, and lets no real player take either.
struct RobotName {
  std::string Chinese, English;
};
const std::vector<RobotName>& RobotNames();

}  // namespace formula
