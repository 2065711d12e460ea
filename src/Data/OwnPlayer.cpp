#include "Data/OwnPlayer.h"

#include "Data/Answers.h"
#include "Data/LDataManager.h"
#include "Data/ReadRecord.h"
#include "EmailListGetProto.pb.h"
#include "EnterGame.pb.h"
#include "GetTeamsInfoProto.pb.h"

namespace {

constexpr int EmailList = 604, TeamsInfo = 803;
constexpr int MailFeature = 10;
constexpr double RetryEvery = 5;

LDataManager& Data() { return LDataManager::Instance(); }

}  // namespace

void Retry::Start(double first, std::function<void()> send) {
  if (!m_Timer.Active()) m_Timer.Endless(host::Clock::Game, first, RetryEvery, send);
  send();
}

void OwnPlayer::SetOwnData(const tutorial::EnterGameResponse& answer) {
  m_Data.player = ReadRecord<PlayerRecord>(answer.player());
  m_Data.player.energyTime = m_Data.player.areaPowerTime = m_Data.player.axisTime = 0;
  Data().WizardInfoData.reset();
  Data().ForgetBalloonGame();
  Data().LoopTimerfunction();
  Data().InitPVEChapterInfo(answer);
  Data().InitSaveHeroList(answer);
  Data().InitSaveItemList(answer);
  Data().InitGear(answer);
  Data().InitSaveMissionList(answer);
  if (!Data().GetLUpgradeConfigUnlockBool(MailFeature)) GetEmailListGetRequest();
  Data().ForgetPresets();
  GetCorpsPresetGetRequest();
  Data().FirstSendActivityTotalInfo();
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
    SendToServer(EmailList, {}, [this, done](const MessageAnswer& answer) {
      if (!answer) return ShowRefusal(answer);
      m_EmailRetry.Done();
      Data().InitSaveEMailList(Decoded<tutorial::EmailListGetResponse>(answer));
      if (done) done();
    });
  });
}

void OwnPlayer::GetCorpsPresetGetRequest() {
  m_PresetRetry.Start(RetryEvery, [this] {
    SendToServer(TeamsInfo, {}, [this](const MessageAnswer& answer) {
      if (!answer) return ShowRefusal(answer);
      m_PresetRetry.Done();
      Data().InitSaveCorpsPresetList(Decoded<tutorial::GetTeamsInfoResponse>(answer));
    });
  });
}

void OwnPlayer::StopFetches() {
  m_EmailRetry.Done();
  m_PresetRetry.Done();
}
