#include "Controller/Top/TopHomeCtrl.h"

#include "ArenaPkRankDataProto.pb.h"
#include "BalloonActivityAllRankDataProto.pb.h"
#include "Data/LDataManager.h"
#include "Data/ReadRecord.h"
#include "RankLoadingProto.pb.h"
#include "UIScripts/CurrencyBar.h"
#include "WorldBossContributionRankProto.pb.h"
#include "WorldBossHurtRankProto.pb.h"

namespace {

constexpr int SoundPress = 5000;

// The rows of an answer, the player's own with his present name and level.
template <typename Rows>
std::vector<RankRecord> ReadRows(const Rows& rows) {
  auto records = ReadRecords<RankRecord>(rows);
  LDataManager::Instance().SetOwnRankInfo(records);
  return records;
}

// A list that begins with the player's own row.
template <typename Rows>
RankingData ReadWithOwnFirst(const Rows& rows) {
  RankingData ranking{.rankData = ReadRows(rows)};
  if (ranking.rankData.empty()) return ranking;
  ranking.own = ranking.rankData.front();
  ranking.rankData.erase(ranking.rankData.begin());
  return ranking;
}

}  // namespace

void TopHomeCtrl::OnPostLoad() {
  GateOpening([this] { ReportReady(); });
  SetCurrency(Wealth::None, Wealth::None, Wealth::None);
  LeaveOn(m_View.BackBut);
  BindRanking("Heroes/HeroFcTop", UISessionID::TotalForceTop, 10);
  BindRanking("Heroes/HeroStarTop", UISessionID::TotalStarTop, 11);
  BindRanking("Modes/LevelStarTop", UISessionID::LevelTop, 1);
  BindWorldBoss();
  BindBalloons();
  BindSeasons("Arenas/ArenaLevelTop", 1, 8, 9);
  BindSeasons("Arenas/ArenaPeakTop", 2, 2, 3);
  BindCrown();
}

void TopHomeCtrl::Enter(const char* entry, std::string_view popup, std::function<void()> load) {
  OnTap(m_View.Root.Find(entry), [this, popup, load = std::move(load)] {
    if (!Offers(popup)) return;
    PlaySound(SoundPress);
    load();
  });
}

template <typename Record>
void TopHomeCtrl::ShowInstead(std::string_view popup, Record record) {
  MoveAway(UISessionID::TopHome);
  record.theCallBack = [] { MoveBack(UISessionID::TopHome); };
  OpenWindow(popup, record);
}

void TopHomeCtrl::LoadRanking(int rankType, std::function<void(RankingData)> loaded) {
  tutorial::RankLoadingRequest request;
  request.set_ranktype(rankType);
  Request(1400, request, [loaded = std::move(loaded)](const tutorial::RankLoadingResponse& answer) {
    loaded({.rankData = ReadRows(answer.rankdata()), .myValue = answer.myvalue()});
  });
}

void TopHomeCtrl::BindRanking(const char* entry, std::string_view popup, int rankType) {
  Enter(entry, popup, [this, popup, rankType] {
    LoadRanking(rankType, [this, popup](RankingData ranking) { ShowInstead(popup, std::move(ranking)); });
  });
}

void TopHomeCtrl::BindSeasons(const char* entry, int type, int current, int last) {
  Enter(entry, UISessionID::ArenaTop, [this, type, current, last] {
    LoadRanking(current, [this, type, last](const RankingData& now) {
      LoadRanking(last, [this, type, now](const RankingData& before) {
        ShowInstead(UISessionID::ArenaTop, ArenaTopData{now, before, type});
      });
    });
  });
}

void TopHomeCtrl::BindWorldBoss() {
  Enter("Modes/WorldBossDayTop", UISessionID::WorldBossDayTop, [this] {
    Request(2002, tutorial::WorldBossHurtRankRequest(), [this](const tutorial::WorldBossHurtRankResponse& answer) {
      ShowInstead(UISessionID::WorldBossDayTop, ReadWithOwnFirst(answer.ranklist()));
    });
  });
  Enter("Modes/WorldBossWeekTop", UISessionID::WorldBossWeekTop, [this] {
    Request(2003, tutorial::WorldBossContributionRankRequest(),
            [this](const tutorial::WorldBossContributionRankResponse& answer) {
              ShowInstead(UISessionID::WorldBossWeekTop, ReadWithOwnFirst(answer.ranklist()));
            });
  });
}

void TopHomeCtrl::BindBalloons() {
  Enter("Modes/BallonTop", UISessionID::BalloonTop, [this] {
    Request(2301, tutorial::BalloonActivityAllRankDataRequest(),
            [this](const tutorial::BalloonActivityAllRankDataResponse& answer) {
              RankingData ranking{.rankData = ReadRows(answer.ranklist())};
              ReadRecord(answer.plyaerrank(), ranking.own.emplace());
              ShowInstead(UISessionID::BalloonTop, std::move(ranking));
            });
  });
}

void TopHomeCtrl::BindCrown() {
  Enter("Arenas/CrownTop", UISessionID::CrownTop, [this] {
    Request(1232, tutorial::ArenaPkRankDataRequest(), [this](const tutorial::ArenaPkRankDataResponse& answer) {
      ShowInstead(UISessionID::CrownTop, RankingData{.rankData = ReadRecords<RankRecord>(answer.onehundredranklist())});
    });
  });
}

void RegisterTopHome(UIManager& ui) { ui.Register<TopHomeCtrl>(UISessionID::TopHome); }
