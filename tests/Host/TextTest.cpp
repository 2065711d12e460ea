#include <gtest/gtest.h>

#include "Host/Errors.h"
#include "Host/Json.h"
#include "Host/Random.h"
#include "Host/Text.h"

namespace {

using host::Format;

TEST(TextTest, FormatsTakeAnyTextCountAndKind) {
  const std::vector<std::pair<std::string, std::string>> cases = {
      {Format("Lv.%d %s", 7, "Ann"), "Lv.7 Ann"},
      {Format("%d", 12.9), "12"},
      {Format("%d", "31"), "31"},
      {Format("%d", int64_t{9007199254740993}), "9007199254740993"},
      {Format("%s/%s", 3, 2.50), "3/2.5"},
      {Format("%.1f%%", 12.25), "12.2%"},
      {Format("%02d:%02d", 5, -3), "05:-3"},
      {Format("%-3s|%3s", "酒", "a"), "酒  |  a"},
      {Format("{2} beats {1}, {3} {0} {x}", "a", "b"), "b beats a, {3} {0} {x}"},
      {Format("50% off, 100 %", 4), "50% off, 100 %"},
      {Format("%d and %d", 1), "1 and %d"},
      {Format("%d %s", "many", "left"), "%d left"},
      {Format("%n%p%999999999d%*d%.", 1, 2), "%n%p%999999999d%*d%."},
      {Format("none", 1, 2, 3), "none"},
      {Format("%s", "%s {1}"), "%s {1}"},
  };
  for (const auto& [given, wanted] : cases) EXPECT_EQ(given, wanted);
}

TEST(TextTest, NumbersAreShownInTheirShortestForm) {
  const std::vector<std::pair<double, std::string>> cases = {
      {7, "7"},
      {-0.0, "0"},
      {0.1 + 0.2, "0.3"},
      {1.0 / 3, "0.33333333333333"},
      {1e15, "1000000000000000"},
      {0.00001, "0.00001"},
      {1234567.25, "1234567.25"},
      {-2.5, "-2.5"},
      {100, "100"},
      {99999999999999.9, "100000000000000"},
  };
  for (const auto& [number, wanted] : cases) EXPECT_EQ(host::ShowNumber(number), wanted);
  EXPECT_EQ(host::ShowDecimals(2.675, 2), "2.67");  // the stored value lies below
  EXPECT_EQ(host::ShowDecimals(-0.001, 2), "0.00");
  EXPECT_EQ(host::CountCharacters("Ⅳ级hero"), 6u);
}

TEST(TextTest, ABrokenTextStaysAsItIs) {
  for (const std::string& text : {std::string("a\0e\u0301", 5), std::string("\xC0\x80x"), std::string("e\u0301\xE6")})
    EXPECT_EQ(host::Composed(text), text);
}

TEST(JsonTest, ReadsWhatServersSend) {
  const host::Json list = host::ReadJson(R"([{'id': 9223372036854775807, 'name': 'it\'s "x"'}, {"b":1,"a":2}])");
  EXPECT_EQ(list[0]["id"].get<int64_t>(), INT64_MAX);
  EXPECT_EQ(list[0]["name"], "it's \"x\"");
  EXPECT_EQ(host::WriteJson(list[1]), R"({"b":1,"a":2})");
  const std::string endless = std::string(300000, '[') + std::string(300000, ']');
  for (const std::string& broken : {"", "null", "{\"a\":", "{'a", "'\\", endless.c_str()}) {
    EXPECT_THROW(host::ReadJson(broken), host::GameError) << broken.substr(0, 9);
    EXPECT_TRUE(host::TryReadJson(broken).is_null()) << broken.substr(0, 9);
  }
  EXPECT_NO_THROW(host::WriteJson("\xff broken bytes"));
}

TEST(RandomTest, TheSameSeedGivesTheSameNumbers) {
  std::vector<int> list = {1, 2, 3, 4, 5};
  host::SeedRandom(7);
  host::Shuffle(list);
  const int64_t after = host::Random(1, 1000000);
  host::SeedRandom(7);
  for (int i = 0; i < 5; ++i) host::Random(0, 4);  // a shuffle draws one number an element
  EXPECT_EQ(host::Random(1, 1000000), after);

  int seen[3] = {};
  for (int i = 0; i < 3000; ++i) ++seen[host::Random(-1, 1) + 1];
  for (const int count : seen) EXPECT_NEAR(count, 1000, 150);
  EXPECT_EQ(host::Random(4, 4), 4);
  host::Random(INT64_MIN, INT64_MAX);
  EXPECT_THROW(host::Random(2, 1), host::GameError);
}

}  // namespace
