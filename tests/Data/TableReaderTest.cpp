/*
 * Feeds small table texts to ReadTable and checks the typed rows, or the message of the error it
 * throws. The good texts cover nil, nested records, lists and the short form of a list with one
 * element. The faulty ones make sure that a message leads to the module, row and column at fault.
 */
#include "Excels/TableReader.h"

#include <gmock/gmock.h>

#include "Excels/ActivityTables.h"
#include "Excels/GuideTables.h"
#include "Excels/TextTables.h"
#include "Host/Errors.h"

using testing::ElementsAre;
using testing::HasSubstr;

namespace {

// Returns "none" when the text is read without complaint, which matches no expected message.
// Exceptions of other types pass through and fail the test.
std::string FaultOf(const std::string& rows) {
  try {
    ReadTable<LVoiceConfig>("LVoiceConfig", rows);
  } catch (const host::GameError& fault) {
    return fault.what();
  }
  return "none";
}

TEST(TableReader, ReadsValuesRecordsAndLists) {
  // Row 2 stands before row 1, comments precede the return, and Designer holds a brace inside
  // quotes that must not close its table.
  const auto rows = ReadTable<LActivitySupplyConfig>("LActivitySupplyConfig", R"(-- Id2   int   return {
-- SupplementCost   json

return {
	[2] = { Id2 = 2, Id = 2, TitleRes = 0, SupplementCost = { }, GetAward1 = nil, },
	[1] = {
		Id2 = 1,
		Id = 1,
		TitleRes = -5,
		Designer = { [1] = { a = "}", }, },
		SupplementCost = { [1] = { SupplementNum = 1, Item = 200000, Cost = 50, }, },
		GetAward1 = {
			[1] = { ID = 1, StarTime = 12, EndTime = 14, Award = { [1] = 201002, [2] = 60, }, },
			[2] = { ID = 2, StarTime = 18, EndTime = 20, Award = { [1] = 201002, [2] = 90, }, },
		},
	},
}
)");
  ASSERT_EQ(rows.size(), 2u);
  EXPECT_EQ(rows[0].Id, 1);  // by key, whatever the order of the text
  EXPECT_EQ(rows[0].TitleRes, -5);
  EXPECT_EQ(rows[0].SupplementCost.at(0).Cost, 50);
  // A plain pair is read into a record by position: 201002 first, then 90 as the Count. The index
  // 1 is the text's [2], since the lists here start at 0.
  EXPECT_EQ(rows[0].GetAward1.at(1).Award.Count, 90);
  // Both nil and an empty table are allowed for a list; nil gives an empty one.
  EXPECT_TRUE(rows[1].GetAward1.empty());
}

TEST(TableReader, ASingleElementStandsForAList) {
  const auto rows = ReadTable<LGuideStepConfig>("LGuidePart_LogIn", R"(return {
	[1] = { Id = 1, SaveGuideID = 0, StatisticsID = 0, Trigger = 0, TriggerUI = "", LockScreen = 0, AnchorButton = nil,
		Skip = { ID = 7, Hero = 1001, Item = { [1] = 300001, [2] = 5, }, TriggeNext = 1, StepID = 0, },
		Aperture = nil, Arrow = nil, Bubble = nil, Performed = { ID = 3, }, Finish = { ID = 1, }, AutoNext = 1, },
})");
  // Hero is a bare number and Item a single record, and each becomes a list of one. A nil
  // AnchorButton instead leaves the optional without a value.
  EXPECT_THAT(rows.at(0).Skip->Hero, ElementsAre(1001));
  EXPECT_EQ(rows[0].Skip->Item.at(0).Count, 5);
  EXPECT_EQ(rows[0].Performed.at(0).ID, 3);
  EXPECT_FALSE(rows[0].AnchorButton.has_value());
}

TEST(TableReader, NamesModuleRowAndColumnOfAFault) {
  // A column set to nil and one left out give different messages. 4000000000 is a whole number but
  // above 2147483647, the limit of a 32-bit int. Two rows under key 7 are refused rather than the
  // later one winning.
  const struct {
    const char* rows;
    const char* fault;
  } cases[] = {
      {"return { [7] = { Id = 7, VoicePath = 5, IsLoop = 0, }, }", "LVoiceConfig, row 7, column VoicePath"},
      {"return { [7] = { Id = 7, VoicePath = \"a\", IsLoop = nil, }, }",
       "row 7, column IsLoop (line 1): no whole number"},
      {"return { [7] = { Id = 7, VoicePath = \"a\", IsLoop = 1.5, }, }", "column IsLoop"},
      {"return { [7] = { Id = 7, VoicePath = \"a\", IsLoop = 4000000000, }, }", "too large"},
      {"return { [7] = { Id = 7, VoicePath = \"a\", }, }", "column IsLoop (line 1): the column is missing"},
      {"return { [7] = { Id = 8, VoicePath = \"a\", IsLoop = 0, }, }", "differs from the row's key"},
      {"return { [7] = { Id = 7, VoicePath = \"a", "the text has no end"},
      {"return { [7] = { Id = 7, ", "a name is missing"},
      {"[7] = { Id = 7, }", "\"return\""},
      {"return { [7] = { Id = 7, VoicePath = \"a\", IsLoop = 0, },\n[7] = { Id = 7, VoicePath = \"a\", IsLoop = 0, }, "
       "}",
       "the Id of row"},
      {"return { } return", "something follows"},
      {"", "\"return\""},
  };
  // Only a part of each message is compared, so its other wording may change freely.
  for (const auto& test : cases) EXPECT_THAT(FaultOf(test.rows), HasSubstr(test.fault)) << test.rows;
}

}  // namespace
