#include "server/Rules/Ranking.h"

#include <algorithm>
#include <functional>
#include <tuple>
#include <utility>

#include "server/Rules/Growth.h"
#include "server/Rules/Robots.h"

namespace practice {

void Ranking::Add(const PlayerState& player, int64_t value) { Add(player, value, StrongestHeroes(player)); }

void Ranking::Add(const PlayerState& player, int64_t value, const std::vector<const tutorial::Hero*>& team) {
  Add(RankInfoOf(player, 0, value, team), value);
}

void Ranking::Add(tutorial::RankInfo row, int64_t value) {
  const auto order = [](const Place& place) {
    return std::tuple(-place.Value, IsRobot(place.Row.roleid()), place.Row.roleid());
  };
  Place place = {value, std::move(row)};
  m_Places.insert(std::ranges::upper_bound(m_Places, order(place), {}, order), std::move(place));
}

tutorial::RankInfo Ranking::Numbered(size_t index) const {
  tutorial::RankInfo row = m_Places[index].Row;
  row.set_rank(static_cast<int>(index) + 1);
  return row;
}

Ranking::Rows Ranking::Top(size_t places) const {
  Rows rows;
  for (size_t index = 0; index < std::min(places, m_Places.size()); ++index) rows.Add(Numbered(index));
  return rows;
}

std::optional<tutorial::RankInfo> Ranking::Find(int64_t role) const {
  for (size_t index = 0; index < m_Places.size(); ++index)
    if (m_Places[index].Row.roleid() == role) return Numbered(index);
  return {};
}

std::vector<const tutorial::Hero*> StrongestHeroes(const PlayerState& player) {
  std::vector<const tutorial::Hero*> heroes;
  for (const tutorial::Hero& hero : player.herolist()) heroes.push_back(&hero);
  std::ranges::stable_sort(heroes, std::greater(), &tutorial::Hero::fc);
  heroes.resize(std::min(heroes.size(), TeamSize));
  return heroes;
}

int64_t PowerOf(const std::vector<const tutorial::Hero*>& team) {
  int64_t power = 0;
  for (const tutorial::Hero* hero : team) power += hero->fc();
  return power;
}

tutorial::HeroBaseInfo BaseInfoOf(const tutorial::Hero& hero) {
  tutorial::HeroBaseInfo info;
  info.set_heroid(hero.heroid());
  info.set_level(hero.level());
  info.set_starlevel(hero.starlevel());
  info.set_qualitylevel(hero.qualitylevel());
  info.set_fc(hero.fc());
  return info;
}

tutorial::RankInfo RankInfoOf(const PlayerState& player, int place, int64_t value,
                              const std::vector<const tutorial::Hero*>& team) {
  const tutorial::Player& role = player.player();
  tutorial::RankInfo row;
  row.set_rank(place);
  row.set_head(role.headportrait());
  row.set_vip(role.viplevel());
  row.set_level(role.level());
  row.set_nickname(role.nickname());
  row.set_rankvalue(static_cast<int>(std::min<int64_t>(value, INT32_MAX)));
  row.set_roleid(role.playerid());
  for (const tutorial::Hero* hero : team) *row.add_heros() = BaseInfoOf(*hero);
  return row;
}

}  // namespace practice
