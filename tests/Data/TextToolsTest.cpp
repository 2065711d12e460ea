#include <gmock/gmock.h>

#include "Common/TextTools.h"
#include "Common/TimeText.h"
#include "Data/FromServer.h"
#include "Excels/Formulas/RobotNames.h"
#include "Host/Device.h"

using testing::ElementsAre;
using testing::IsEmpty;
using testing::Optional;
using testing::Pair;

namespace {

TEST(TimeText, CutsNumbers) {
  for (const auto& [number, whole] : std::vector<std::pair<double, double>>{{2.7, 2}, {-2.7, -2}, {-0.5, 0}, {3, 3}})
    EXPECT_EQ(getIntPart(number), whole) << number;
  for (const auto& [number, whole] : std::vector<std::pair<double, int>>{{4.996, 5}, {4.994, 4}, {2.5, 2}, {3, 3}})
    EXPECT_EQ(DecimalPlacesGetInt(number), whole) << number;
  EXPECT_EQ(GetPreciseDecimal(2.46, 1), 2.5);
  EXPECT_EQ(GetPreciseDecimal(2.46), 2);
}

TEST(TimeText, ShowsNumbersAndTimes) {
  const std::pair<std::string, std::string> cases[] = {
      {IntToText(999), "999"},
      {IntToText(1000), "1,000"},
      {IntToText(1234567), "1,234,567"},
      {SecondsToClock(-1), "00:00:00"},
      {SecondsToClock(3661), "01:01:01"},
      {SecondsToClock(59.7), "00:00:59"},
      {SecondsToClock(360000), "100:00:00"},
      {SecondsToClockMins(65), "01:05"},
      {SecondsToClockMins(3725), "62:05"},
      {IntTimeToText(59), "<color=#ffea00>[刚刚]:</color>"},
      {IntTimeToText(60), "<color=#ffea00>[1分钟前]:</color>"},
      {IntTimeToText(2 * 86400 - 1), "<color=#ffea00>[1天前]:</color>"},
  };
  for (const auto& [shown, expected] : cases) EXPECT_EQ(shown, expected);
  const ExactDuration exact = get_data_by_sec(90061.5);
  EXPECT_EQ(std::tuple(exact.days, exact.hours, exact.minutes, exact.seconds), std::tuple(1, 1, 1, 1.5));
  const DateText date = YearToClock("2016-04-01 08:05:09");
  EXPECT_EQ(date.month + date.hours + date.seconds, "040809");
  EXPECT_EQ(YearToClock("nonsense").hours, "");
}

TEST(TextTools, SplitsAndReadsArguments) {
  EXPECT_THAT(StringSplit("a//b/", "/"), ElementsAre("a", "", "b", ""));
  EXPECT_THAT(StringSplit("", "/"), IsEmpty());
  EXPECT_THAT(StringSplit("one\\ntwo", "\\n"), ElementsAre("one", "two"));
  EXPECT_THAT(StrToTable("{Type=2, Chapter=202,Level=-3}"),
              Optional(ElementsAre(Pair("Chapter", 202), Pair("Level", -3), Pair("Type", 2))));
  EXPECT_THAT(StrToTable("{}"), Optional(IsEmpty()));
  for (const char* text : {"", "{Type=2", "{2x=1}", "{Type=}", "{Type=os.exit()}", "{a=1,}"})
    EXPECT_FALSE(StrToTable(text)) << text;
  EXPECT_EQ(urlDecode("a%2Fb+%zz%C3%a9%"), "a/b+%zz\xC3\xA9%");
  EXPECT_EQ(GetSessionNameByID("UI2/Shop/Shop"), "Shop");
  EXPECT_EQ(GetSessionPathByID("UI2/Shop/Shop"), "UI2/Shop");
  EXPECT_EQ(GetSessionNameByID("Shop") + GetSessionPathByID("Shop"), "Shop");
}

TEST(FromServer, IsShownInThePlayersLanguage) {
  const formula::RobotName& robot = formula::RobotNames().back();
  const auto shown = [&] {
    return std::vector{InOwnLanguage("TID_Ago_Days;3"), InOwnLanguage("账号已存在"), InOwnLanguage("畅通"),
                       ShownName(robot.Chinese), ShownName("晨星港")};
  };
  const int language = host::Language();
  host::SetLanguage(10);
  EXPECT_THAT(shown(), ElementsAre("3d ago", "That account exists already", "畅通", robot.English, "晨星港"));
  host::SetLanguage(language);
  EXPECT_THAT(shown(), ElementsAre("3天前", "账号已存在", "畅通", robot.Chinese, "晨星港"));
}

}  // namespace
