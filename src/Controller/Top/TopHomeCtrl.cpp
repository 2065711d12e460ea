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

// The rows of an answer, the player's own with his present name and level.
template <typename Rows>
std::vector<RankRecord> ReadRows(const Rows& rows) {
  auto records = ReadRecords<RankRecord>(rows);
  Game().SetOwnRankInfo(records);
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
  BindRanking("Heroes/HeroFcTop", UISessionID::TotalForceTop, RankKind::HeroPower);
  BindRanking("Heroes/HeroStarTop", UISessionID::TotalStarTop, RankKind::HeroStars);
  BindRanking("Modes/LevelStarTop", UISessionID::LevelTop, RankKind::CampaignStars);
  BindWorldBoss();
  BindBalloons();
  BindSeasons("Arenas/ArenaLevelTop", 1, RankKind::ArenaLevel, RankKind::ArenaLevelLastSeason);
  BindSeasons("Arenas/ArenaPeakTop", 2, RankKind::ArenaPeak, RankKind::ArenaPeakLastSeason);
  BindCrown();
}

void TopHomeCtrl::Enter(const char* entry, std::string_view popup, std::function<void()> load) {
  OnTap(m_View.Root.Find(entry), [this, popup, load = std::move(load)] {
    if (!Offers(popup)) return;
    PlaySound(sound::Press);
    load();
  });
}

template <typename Record>
void TopHomeCtrl::ShowInstead(std::string_view popup, Record record) {
  MoveAway(UISessionID::TopHome);
  record.theCallBack = [] { MoveBack(UISessionID::TopHome); };
  if constexpr (ScreenRecord<Record>)
    OpenWindow(std::move(record));
  else
    OpenWindow(popup, std::move(record));
}

void TopHomeCtrl::LoadRanking(RankKind kind, std::function<void(RankingData)> loaded) {
  tutorial::RankLoadingRequest request;
  request.set_ranktype(static_cast<int>(kind));
  Request(request, [loaded = std::move(loaded)](const auto& answer) {
    loaded({.rankData = ReadRows(answer.rankdata()), .myValue = answer.myvalue()});
  });
}

void TopHomeCtrl::BindRanking(const char* entry, std::string_view popup, RankKind kind) {
  Enter(entry, popup, [this, popup, kind] {
    LoadRanking(kind, [this, popup](RankingData ranking) { ShowInstead(popup, std::move(ranking)); });
  });
}

void TopHomeCtrl::BindSeasons(const char* entry, int type, RankKind current, RankKind last) {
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
    Request(tutorial::WorldBossHurtRankRequest(), [this](const auto& answer) {
      ShowInstead(UISessionID::WorldBossDayTop, ReadWithOwnFirst(answer.ranklist()));
    });
  });
  Enter("Modes/WorldBossWeekTop", UISessionID::WorldBossWeekTop, [this] {
    Request(tutorial::WorldBossContributionRankRequest(), [this](const auto& answer) {
      ShowInstead(UISessionID::WorldBossWeekTop, ReadWithOwnFirst(answer.ranklist()));
    });
  });
}

void TopHomeCtrl::BindBalloons() {
  Enter("Modes/BallonTop", UISessionID::BalloonTop, [this] {
    Request(tutorial::BalloonActivityAllRankDataRequest(), [this](const auto& answer) {
      RankingData ranking{.rankData = ReadRows(answer.ranklist())};
      ReadRecord(answer.plyaerrank(), ranking.own.emplace());
      ShowInstead(UISessionID::BalloonTop, std::move(ranking));
    });
  });
}

void TopHomeCtrl::BindCrown() {
  Enter("Arenas/CrownTop", UISessionID::CrownTop, [this] {
    Request(tutorial::ArenaPkRankDataRequest(), [this](const auto& answer) {
      ShowInstead(UISessionID::CrownTop, RankingData{.rankData = ReadRecords<RankRecord>(answer.onehundredranklist())});
    });
  });
}

REGISTER_SCREEN(TopHomeCtrl, TopHome);
