#pragma once
#include <any>
#include <concepts>
#include <string_view>
#include <utility>

// An open record names its screen:
//   struct ShopData { static constexpr auto Id = UISessionID::Shop; int mType = 1; };
template <typename Record>
concept ScreenRecord = requires {
  { Record::Id } -> std::convertible_to<std::string_view>;
};
// Unless several screens open with it.
template <typename Record>
concept SharedRecord = std::is_class_v<Record> && !ScreenRecord<Record> && !std::same_as<Record, std::any>;

// A screen and what it opens with. Callers write the screen's identifier or its record in its place.
class Destination {
 public:
  Destination(std::string_view screen) : m_Screen(screen) {}
  template <ScreenRecord Record>
  Destination(Record record) : m_Screen(Record::Id), m_Record(std::move(record)) {}
  template <SharedRecord Record>
  Destination(std::string_view screen, Record record) : m_Screen(screen), m_Record(std::move(record)) {}

  std::string_view Screen() const { return m_Screen; }
  const std::any& Record() const { return m_Record; }

 private:
  std::string_view m_Screen;
  std::any m_Record;
};
