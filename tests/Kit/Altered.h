#pragma once
#include <type_traits>
#include <utility>

namespace kit {

// Gives a cell of a design table another value for as long as it lives: for a rule that no row of ours calls on.
//   const kit::Altered demand(Game().GetLevelConfigByID(10101).CardLv, 28);
template <typename Value>
class Altered {
 public:
  Altered(const Value& cell, std::type_identity_t<Value> value)
      : m_Cell(const_cast<Value&>(cell)), m_Old(std::exchange(m_Cell, std::move(value))) {}
  ~Altered() { m_Cell = std::move(m_Old); }
  Altered(const Altered&) = delete;

 private:
  Value& m_Cell;
  Value m_Old;
};

}  // namespace kit
