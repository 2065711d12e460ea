#pragma once
#include <memory>

#include "Battle/BattleRecords.h"
#include "Data/BattleSlots.h"
#include "Data/FromServer.h"
#include "UIScripts/TeamScreen.h"

// A fight in either arena, from the server's word about the rival to the report of its outcome.

template <typename Answer>
ArenaTeams SidesOf(const SavedTeam& own, const Answer& rival) {
  ArenaTeams sides{own.Members, {}, ShownName(rival.nickname()), rival.level(), rival.head()};
  for (const auto& hero : rival.herolist())
    sides.enemy.push_back(std::make_shared<const HeroRecord>(ToHeroRecord(hero)));
  return sides;
}

// Between the sides that SetArenaData was given.
void StartArenaFight(int levelType, BattleResultCallback onResult);

template <typename Request>
Request ReportOf(const SavedTeam& own, const BattleResultData& result) {
  Request request;
  request.set_iswin(result.isWin == Enum_Result_Type::Victory);
  request.set_record("");
  for (const int64_t hero : own.ServerIds) request.add_heroidlist(hero);
  return request;
}

// The report was refused or its answer lost: says so, and leads back to the arena.
void ReturnWithoutResult(int code);
