#include "Data/OwnPlayer.h"

#include "Common/Ids.h"
#include "Data/Answers.h"
#include "Data/LDataManager.h"
#include "Data/ReadRecord.h"
#include "EmailListGetProto.pb.h"
#include "EnterGame.pb.h"
#include "GetTeamsInfoProto.pb.h"

namespace {

constexpr double RetryEvery = 5;

}  // namespace

void Retry::Start(double first, std::function<void()> send) {
  if (!m_Timer.Active()) m_Timer.Endless(host::Clock::Game, first, RetryEvery, send);
  send();
}

void OwnPlayer::SetOwnData(const tutorial::EnterGameResponse& answer) {
  m_Data.player = ReadRecord<PlayerRecord>(answer.player());
  m_Data.player.energyTime = m_Data.player.areaPowerTime = m_Data.player.axisTime = 0;
  Game().WizardInfoData.reset();
  Game().ForgetBalloonGame();
  Game().LoopTimerfunction();
  Game().InitPVEChapterInfo(answer);
  Game().InitSaveHeroList(answer);
  Game().InitSaveItemList(answer);
  Game().InitGear(answer);
  Game().InitSaveMissionList(answer);
  if (!Game().GetLUpgradeConfigUnlockBool(feature::Mail)) GetEmailListGetRequest();
  Game().ForgetPresets();
  GetCorpsPresetGetRequest();
  Game().FirstSendActivityTotalInfo();
}

void OwnPlayer::SetOwnRankInfo(std::vector<RankRecord>& ranking) const {
  for (RankRecord& row : ranking) {
    if (row.roleId != GetOwnId()) continue;
    row.nickName = GetOwnName();
    row.level = GetOwnLevel();
  }
}

int64_t OwnPlayer::GetRecordSystemTime() { return static_cast<int64_t>(host::Date()); }

void OwnPlayer::GetEmailListGetRequest(std::function<void()> done) {
  m_EmailRetry.Start(RetryEvery, [this, done = std::move(done)] {
    AskServer(tutorial::EmailListGetRequest(), [this, done](const auto& answer) {
      if (!answer) return ShowRefusal(answer);
      Game().InitSaveEMailList(answer.Read());
      m_EmailRetry.Done();
      if (done) done();
    });
  });
}

void OwnPlayer::GetCorpsPresetGetRequest() {
  m_PresetRetry.Start(RetryEvery, [this] {
    AskServer(tutorial::GetTeamsInfoRequest(), [this](const auto& answer) {
      if (!answer) return ShowRefusal(answer);
      Game().InitSaveCorpsPresetList(answer.Read());
      m_PresetRetry.Done();
    });
  });
}

void OwnPlayer::StopFetches() {
  m_EmailRetry.Done();
  m_PresetRetry.Done();
}
