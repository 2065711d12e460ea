#include "Controller/BalloonGame/BalloonGameCtrl.h"

#include "BalloonActivityAllRankDataProto.pb.h"
#include "BalloonActivityGetTimesDataProto.pb.h"
#include "BalloonActivityStartProto.pb.h"
#include "Common/Records/LoadOpenData.h"
#include "Controller/BalloonGame/Records.h"
#include "Data/LDataManager.h"
#include "Data/ReadRecord.h"
#include "UIScripts/Activity.h"
#include "UIScripts/CurrencyBar.h"
#include "UIScripts/RankingLoader.h"

void BalloonGameCtrl::OnPostLoad() {
  m_View.LeaveBut.OnPress([this] { Leave(); });
  m_View.FightBut.OnPress([this] {
    PlaySound(sound::Press);
    Request(tutorial::BalloonActivityStartRequest(), [this] { CountDown(); });
  });
  m_View.RuleBut.OnPress([this] { OpenAbove(BalloonRuleData{OwnRank() ? OwnRank()->rank : -1}); });
  m_View.TopBut.OnPress([this] { ShowRanking(); });
  m_View.AwardBut.OnPress([this] { ShowTasks(); });

  SetCurrency(Wealth::None, Wealth::None, Wealth::None);
  PrepareField();
  OfferLesson(Trigger::Lesson);
  Listen(EVENT_DATA_UPDATE, [this] { Refresh(); });
  OpenWindow(LoadOpenData{false, Kept([this] { Fetch([] { CloseWindow(UISessionID::Load); }); })});
}

// The player's rank, and the list of activities for the red dot.
void BalloonGameCtrl::Fetch(std::function<void()> fetched) {
  const auto ends = [&](bool hasRanks) {
    return Kept([this, hasRanks, fetched] {
      m_HasRanks = hasRanks;
      EVENT_DATA_UPDATE();
      if (fetched) fetched();
    });
  };
  const ActivityListEntry& entry = Data<ActivityScreenData>().Data;
  Game().SendActivityTotalInfoByEnum(TypeOf(entry), entry.activityId, ends(true), ends(false));
}

const RankRecord* BalloonGameCtrl::OwnRank() const {
  const auto ranks = Game().GetActivityByEnum<BalloonRanks>(Data<ActivityScreenData>().Data.activityId);
  return ranks && m_HasRanks ? &ranks->plyaerRank : nullptr;
}

void BalloonGameCtrl::Refresh() {
  const RankRecord* own = OwnRank();
  m_View.Score_Tops.SetText(own && own->rank != -1 ? std::to_string(own->rank) : Tid("TID_UI_BalloonGame_0003"));
  m_View.Score_Max.SetText(own ? own->rankValue : 0);
  if (own) Game().SetBalloonActivity(own->rank, own->rankValue);  // a new day may have begun
  if (const auto* list = Game().GetActivityTotalInfo()) Game().SetOpenActivityIdList(*list);
  if (const ActivityListEntry* entry = FindActivity(ENUM_Event::ActivityBalloon))
    m_View.AwardBut_Prompt.SetActive(entry->activityGetRewardState == 1);
}

void BalloonGameCtrl::ShowRanking() {
  PlaySound(sound::Press);
  Request(tutorial::BalloonActivityAllRankDataRequest(),
          [](const auto& answer) { OpenWindow(UISessionID::BalloonTop, ReadBalloonRanking(answer)); });
}

void BalloonGameCtrl::ShowTasks() {
  PlaySound(sound::Press);
  Request(tutorial::BalloonActivityGetTimesDataRequest(), [this](const auto& answer) {
    BalloonStageRewardData tasks{Data<ActivityScreenData>().Data, {}};
    for (const auto& task : answer.tasklist()) tasks.taskList.push_back({task.questid(), task.step(), task.istake()});
    OpenWindow(tasks);
  });
}

// The event's page and its hub have waited out of sight, so there is no way back to go.
void BalloonGameCtrl::Leave() {
  PlaySound(sound::Back);
  PlayMusic(music::Home);
  MoveBack(UISessionID::EventHome);
  MoveBack(UISessionID::MiniGameRdClear);
  SetCurrency(Wealth::None, Wealth::Gold, Wealth::Gem);
  Close();
  TheUI().PopTop();
}

void BalloonGameCtrl::ShowLobby(bool lobby) {
  m_View.UI.SetActive(lobby);
  m_View.GameUI.SetActive(!lobby);
}

REGISTER_SCREEN(BalloonGameCtrl, BalloonGame);
