#pragma once
#include <algorithm>
#include <map>

#include "server/Records.h"

namespace practice {

// What belongs to one day, week or month each, as a record in the players' file: STORED structs, which hold the number
// of their period. Those of a few other periods stay, so that a start with a wrong date loses nothing.
template <typename Type, int Type::* Number>
struct ByPeriod {
  static constexpr const char* StoredName = Type::StoredName;

  std::map<int, Type> Held;

  // An empty one when nothing is held.
  Type& At(int number) {
    constexpr size_t Most = 4;
    Type& asked = Held[number];
    asked.*Number = number;
    if (Held.size() > Most) Held.erase(Held.begin()->first == number ? std::next(Held.begin()) : Held.begin());
    return asked;
  }

  friend void to_json(host::Json& json, const ByPeriod& value) { json = value.Held; }
  friend void from_json(const host::Json& json, ByPeriod& value) {
    if (json.is_array()) return void(json.get_to(value.Held));
    const Type only = json.get<Type>();  // an older file has the last one alone
    value.Held = {{only.*Number, only}};
  }
};

}  // namespace practice
