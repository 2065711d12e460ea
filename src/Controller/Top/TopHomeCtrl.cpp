#include "Controller/Top/TopHomeCtrl.h"

#include "ArenaPkRankDataProto.pb.h"
#include "BalloonActivityAllRankDataProto.pb.h"
#include "Data/ReadRecord.h"
#include "UIScripts/CurrencyBar.h"
#include "WorldBossContributionRankProto.pb.h"
#include "WorldBossHurtRankProto.pb.h"

void TopHomeCtrl::OnPostLoad() {
  GateOpening([this] { ReportReady(); });
  SetCurrency(Wealth::None, Wealth::None, Wealth::None);
  LeaveOn(m_View.BackBut);
  BindRanking("Heroes/HeroFcTop", UISessionID::TotalForceTop, RankKind::HeroPower);
  BindRanking("Heroes/HeroStarTop", UISessionID::TotalStarTop, RankKind::HeroStars);
  BindRanking("Modes/LevelStarTop", UISessionID::LevelTop, RankKind::CampaignStars);
  BindWorldBoss();
  BindBalloons();
  BindSeasons("Arenas/ArenaLevelTop", ArenaTopData::Level);
  BindSeasons("Arenas/ArenaPeakTop", ArenaTopData::Peak);
  BindCrown();
}

void TopHomeCtrl::Enter(const char* entry, std::function<void()> load) {
  OnTap(m_View.Root.Find(entry), [load = std::move(load)] {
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

void TopHomeCtrl::BindRanking(const char* entry, std::string_view popup, RankKind kind) {
  Enter(entry, [this, popup, kind] {
    LoadRanking(kind, [this, popup](RankingData ranking) { ShowInstead(popup, std::move(ranking)); });
  });
}

void TopHomeCtrl::BindSeasons(const char* entry, int type) {
  Enter(entry, [this, type] {
    LoadSeasons(type, [this](ArenaTopData seasons) { ShowInstead(UISessionID::ArenaTop, std::move(seasons)); });
  });
}

void TopHomeCtrl::BindWorldBoss() {
  Enter("Modes/WorldBossDayTop", [this] {
    Request(tutorial::WorldBossHurtRankRequest(), [this](const auto& answer) {
      ShowInstead(UISessionID::WorldBossDayTop, ReadWithOwnFirst(answer.ranklist()));
    });
  });
  Enter("Modes/WorldBossWeekTop", [this] {
    Request(tutorial::WorldBossContributionRankRequest(), [this](const auto& answer) {
      ShowInstead(UISessionID::WorldBossWeekTop, ReadWithOwnFirst(answer.ranklist()));
    });
  });
}

void TopHomeCtrl::BindBalloons() {
  Enter("Modes/BallonTop", [this] {
    Request(tutorial::BalloonActivityAllRankDataRequest(),
            [this](const auto& answer) { ShowInstead(UISessionID::BalloonTop, ReadBalloonRanking(answer)); });
  });
}

void TopHomeCtrl::BindCrown() {
  Enter("Arenas/CrownTop", [this] {
    Request(tutorial::ArenaPkRankDataRequest(), [this](const auto& answer) {
      ShowInstead(UISessionID::CrownTop, RankingData{.rankData = ReadRecords<RankRecord>(answer.onehundredranklist())});
    });
  });
}

REGISTER_SCREEN(TopHomeCtrl, TopHome);
