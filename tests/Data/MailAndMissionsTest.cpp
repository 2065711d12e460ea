/*
 * Checks how mails and missions are ordered, merged and counted for the marks that call for
 * attention. The mail tests enter the game first, hand over a list as the server would send it and
 * compare the resulting order of ids. The mission test puts its entries into the login record
 * before entering, then replaces single ones through AddMission.
 */
#include "Common/UISessionID.h"
#include "Data/DataKit.h"
#include "EmailListGetProto.pb.h"
#include "Excels/ActivityTables.h"
#include "Excels/Table.h"

using testing::ElementsAre;

namespace {

// The defaults make an unread mail without attachment that lives for a day. Type 1 carries an
// attachment, and flag 1 marks a mail as read.
tutorial::EmailInfo Email(int64_t id, const std::string& date, int64_t seconds = 86400, int type = 2, int flag = 0) {
  tutorial::EmailInfo email;
  email.set_emailid(id);
  email.set_emaildate(date);
  email.set_emailexpiryseconds(seconds);
  email.set_emailtype(type);
  email.set_emailflag(flag);
  return email;
}

class MailTest : public DataTest {
 protected:
  MailTest() { EnterGame(); }
  void Receive(const std::vector<tutorial::EmailInfo>& emails) {
    tutorial::EmailListGetResponse answer;
    for (const auto& email : emails) *answer.add_emaillist() = email;
    Data.InitSaveEMailList(answer);
  }
  std::vector<int64_t> Ids() {
    std::vector<int64_t> ids;
    for (const EmailRecord& email : Data.GetEmails()) ids.push_back(email.emailId);
    return ids;
  }
};

TEST_F(MailTest, WhatNeedsAttentionStandsFirst) {
  // Unread mails lead, newest first, then mail 4, read but with its attachment unclaimed, and last
  // mail 1, although it is newer than 4. The hour "9" has no leading zero: compared as text it
  // would come after "10", so dates must be compared as times.
  Receive({Email(1, "2026-12-01 10:00:00", 86400, 2, 1), Email(2, "2026-12-02 9:00:00"),
           Email(3, "2026-12-02 10:00:00"), Email(4, "2026-11-30 10:00:00", 86400, 1, 1)});
  EXPECT_THAT(Ids(), ElementsAre(3, 2, 4, 1));
  EXPECT_TRUE(Data.GetEmailChangeIncident());
  Data.SetEmailRead(3);
  Data.SetEmailRead(2);
  // Changes nothing that matters; mail 4 alone keeps the mark on until its attachment is taken.
  Data.SetEmailReceive(1);  // has no attachment
  EXPECT_TRUE(Data.GetEmailChangeIncident());
  Data.SetEmailReceive(4);
  EXPECT_FALSE(Data.GetEmailChangeIncident());
  Data.SetEmailRead(99);
  EXPECT_EQ(m_Opened.back().first, UISessionID::PromptTips);
}

TEST_F(MailTest, ANewMailKeepsItsWholeLife) {
  Receive({Email(1, "2026-12-01 10:00:00", 1500), Email(2, "2026-12-01 10:00:00", 900)});
  // After 1000 seconds mail 2 with its 900 has expired, and mail 1 has 500 left.
  host::MoveDate(1000);
  // Its 500 seconds count from its own arrival. Counted from the first list it would be 500
  // seconds overdue already.
  Data.SetAddEmail(Email(3, "2026-12-01 11:00:00", 500));
  EXPECT_THAT(Ids(), ElementsAre(3, 1));
  EXPECT_NEAR(static_cast<double>(Data.GetEmailsById(3)->emailExpirySeconds), 500, 1);
  int updates = 0;
  const Listener update = EVENT_DATA_UPDATE.Add([&] { ++updates; });
  // An id that is already held is ignored, without an update event.
  Data.SetAddEmail(Email(3, "2026-12-01 11:00:00", 500));
  EXPECT_EQ(updates, 0);
}

TEST_F(MailTest, OfOneSecondTheLaterMailStandsFirst) {
  // With equal dates the higher id wins, whatever the order of arrival.
  Receive({Email(1, "2026-12-01 10:00:00"), Email(3, "2026-12-01 10:00:00"), Email(2, "2026-12-01 10:00:00")});
  EXPECT_THAT(Ids(), ElementsAre(3, 2, 1));
}

TEST_F(MailTest, FiftyMailsAreListed) {
  std::vector<tutorial::EmailInfo> emails;
  // Even ids are unread, so thirty of the sixty are. Cutting to the fifty newest by date alone
  // would drop mail 2, so the unread must be ranked first.
  for (int id = 1; id <= 60; ++id)
    emails.push_back(Email(id, "2026-12-01 10:00:" + std::to_string(id % 60), 86400, 2, id % 2));
  Receive(emails);
  EXPECT_EQ(Ids().size(), 50u);
  EXPECT_TRUE(Data.GetEmailsById(2));  // the oldest unread one
}

// ---- Missions ----

TEST_F(DataTest, MissionsAreListedByWhatCanBeClaimed) {
  std::vector<int> daily, achievements;
  for (const LMissionConfig& row : LoadTable<LMissionConfig>())
    (row.MissionType == 1 ? daily : achievements).push_back(row.Id);
  // Claimed, unfinished and claimable. The list has to show them as 1, 0, 2, which turns the three
  // ids round.
  const int statuses[] = {2, 0, 1};
  for (size_t i = 0; i < 3; ++i) {
    tutorial::MissionInfo& mission = *Game.add_mission();
    mission.set_missionid(daily.at(i));
    mission.set_status(statuses[i]);
  }
  // Costs one reported error, while the login and the other missions go on.
  Game.add_mission()->set_missionid(5);  // no row
  EnterGame();
  EXPECT_EQ(TakeErrors().size(), 1u);
  const auto lists = Data.GetMissions();
  ASSERT_EQ(lists.daily.size(), 3u);
  EXPECT_THAT((std::vector{lists.daily[0].cfg->Id, lists.daily[1].cfg->Id, lists.daily[2].cfg->Id}),
              ElementsAre(daily[2], daily[1], daily[0]));
  // The number names a kind and is no count: 2 for a claimable daily mission, 1 for a claimable
  // achievement, 0 for none.
  EXPECT_EQ(Data.GetMissionChangeIncident(), 2);

  tutorial::MissionInfo next;
  next.set_missionid(daily[2]);
  next.set_status(2);
  Data.AddMission(next);  // replaces the held one of its kind
  EXPECT_EQ(Data.GetMissions().daily.size(), 3u);
  EXPECT_EQ(Data.GetMissionChangeIncident(), 0);
  next.set_missionid(achievements.at(0));
  next.set_status(1);
  Data.AddMission(next);
  EXPECT_EQ(Data.GetMissionChangeIncident(), 1);
  next.set_missionid(6);
  Data.AddMission(next);
  EXPECT_EQ(TakeErrors().size(), 1u);
}

}  // namespace
