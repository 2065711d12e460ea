#pragma once
#include <functional>
#include <utility>
#include <vector>

#include "Data/LDataManager.h"
#include "Data/ReadRecord.h"
#include "RankLoadingProto.pb.h"
#include "UIScripts/Ranking.h"

// The rows of an answer, the player's own with his present name and level.
template <typename Rows>
std::vector<RankRecord> ReadRows(const Rows& rows) {
  auto records = ReadRecords<RankRecord>(rows);
  Game().SetOwnRankInfo(records);
  return records;
}

// The balloon game's answer, which has the own row apart.
RankingData ReadBalloonRanking(const auto& answer) {
  RankingData ranking{.rankData = ReadRows(answer.ranklist())};
  ReadRecord(answer.plyaerrank(), ranking.own.emplace());
  return ranking;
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

// Lets a screen fetch rankings for its pop-ups: `class TopHomeCtrl : public RankingLoader<Screen<TopHomePanel>>`.
template <typename Base>
class RankingLoader : public Base {
 public:
  using Base::Base;

 protected:
  void LoadRanking(RankKind kind, std::function<void(RankingData)> loaded) {
    tutorial::RankLoadingRequest request;
    request.set_ranktype(static_cast<int>(kind));
    this->Request(request, [loaded = std::move(loaded)](const auto& answer) {
      loaded({.rankData = ReadRows(answer.rankdata()), .myValue = answer.myvalue()});
    });
  }

  // One of the ladder's rankings: this season, then the last one.
  void LoadSeasons(int type, std::function<void(ArenaTopData)> loaded) {
    const bool isPeak = type == ArenaTopData::Peak;
    LoadRanking(isPeak ? RankKind::ArenaPeak : RankKind::ArenaLevel, [=, this](const RankingData& now) {
      LoadRanking(isPeak ? RankKind::ArenaPeakLastSeason : RankKind::ArenaLevelLastSeason,
                  [=](const RankingData& before) { loaded({now, before, type}); });
    });
  }
};
