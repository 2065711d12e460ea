#pragma once
#include <map>
#include <string>
#include <string_view>

// The widgets of some screens at which the tutorial points (LButtonManageConfig), until each has been met.
class AnchorSearch {
 public:
  void Add(std::string_view screen);
  void Look();  // ticks off those that are in the scene now
  void ExpectAllFound() const;

 private:
  std::map<int, std::string> m_Missing;  // paths by id
};
