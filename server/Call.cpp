#include "server/Call.h"

#include <algorithm>
#include <utility>

#include "Excels/HeroTables.h"
#include "Excels/ItemTables.h"
#include "PushSinglePropertyProto.pb.h"
#include "RefreshHeroProto.pb.h"
#include "RefreshItemProto.pb.h"
#include "RoleLevelUpProto.pb.h"
#include "server/Rules/Deeds.h"
#include "server/Rules/Growth.h"
#include "server/Rules/Rewards.h"
#include "server/Tables.h"

namespace practice {

PlayerState& Call::Game() {
  if (std::exchange(m_IsAway, false)) WorkOutHeroes();
  return Me.Get<PlayerState>();
}

bool Call::HasFeature(int feature) {
  return std::ranges::any_of(LoadTable<LUpgradeConfig>(), [&](const LUpgradeConfig& row) {
    return std::ranges::count(row.Unlock, feature) > 0 && row.Level <= Role().level();
  });
}

void Call::NeedFeature(int feature) {
  if (!HasFeature(feature)) Refuse(LevelTooLow);
}

bool Call::FirstToday(const std::string& what, int startHour) {
  const Period period = Today(startHour);
  host::Json& last = Me.Notes()["days"][what];
  if (last == period.Number) return false;
  last = period.Number;
  return true;
}

// --- Heroes ---

tutorial::Hero* Call::FindHero(int configId) {
  auto& heroes = *Game().mutable_herolist();
  const auto found = std::ranges::find(heroes, configId, &tutorial::Hero::heroid);
  return found == heroes.end() ? nullptr : &*found;
}

tutorial::Hero& Call::Hero(int64_t serverId) {
  auto& heroes = *Game().mutable_herolist();
  const auto found = std::ranges::find(heroes, serverId, &tutorial::Hero::id);
  if (found == heroes.end()) Refuse(Unknown);
  return *found;
}

std::vector<tutorial::Hero*> Call::TeamOf(const std::vector<int64_t>& ids) {
  if (ids.empty() || ids.size() > TeamSize || std::set(ids.begin(), ids.end()).size() != ids.size()) Refuse(Unknown);
  std::vector<tutorial::Hero*> team;
  for (const int64_t id : ids) team.push_back(&Hero(id));
  return team;
}

tutorial::Hero& Call::AddHero(int configId) {
  if (tutorial::Hero* owned = FindHero(configId)) {
    Grant({ChipsForDouble(configId)});
    return *owned;
  }
  auto& hero = *Game().add_herolist() = NewHero(configId, NextId());
  for (auto& piece : *hero.mutable_equiplist()) piece.set_id(NextId());
  Changed(hero);
  return hero;
}

void Call::Changed(tutorial::Hero& hero) {
  WorkOutHero(hero);
  m_Heroes.insert(hero.heroid());
}

void Call::WorkOutHeroes() {
  for (tutorial::Hero& hero : *Game().mutable_herolist()) {
    tutorial::Hero anew = hero;
    try {
      WorkOutHero(anew);
    } catch (const host::GameError&) {
      continue;
    }
    hero = std::move(anew);
  }
}

void Call::Teach(tutorial::Hero& hero, int64_t experience) {
  const int top = std::min(Role().level(), Constants().max_card_level), before = hero.level();
  const auto need = [&] { return RowOf<LHeroUpgradeConfig>(hero.level()).Need; };
  int64_t own = hero.currentexp();  // a surplus from tonics stays; nothing new goes beyond a full bar
  while (hero.level() < top && own + experience >= need()) {
    own -= need();
    hero.set_level(hero.level() + 1);
  }
  hero.set_currentexp(static_cast<int>(std::max(own, std::min<int64_t>(own + experience, need()))));
  Changed(hero);
  if (hero.level() > before) Did(*this, Deed::HeroLevelUp, hero.level() - before);
}

// --- Beyond the player ---

Call& Call::Other(int64_t role) {
  if (role == m_Asker->Me.Id()) return *m_Asker;
  if (!m_Asker->m_Others.contains(role)) {
    if (!m_Store.AreaOf(role)) Refuse(Unknown);
    auto& other = m_Asker->m_Others[role] = std::make_unique<Call>(m_Store, role);
    other->m_Asker = m_Asker;
    other->m_IsAway = true;
  }
  return *m_Asker->m_Others[role];
}

std::vector<Call*> Call::Neighbours() {
  std::vector<Call*> neighbours;
  for (const int64_t role : m_Store.Roles(m_Store.AreaOf(Me.Id()).value())) neighbours.push_back(&Other(role));
  return neighbours;
}

// Its records lie among those of the roles, under the area's number with a minus.
Records& Call::Area() {
  auto& area = m_Asker->m_Area;
  if (!area) area = std::make_unique<Records>(m_Store, -m_Store.AreaOf(Me.Id()).value());
  return *area;
}

// --- At the end ---

std::vector<Frame> Call::TakePushes() {
  std::vector<Frame> pushes;
  const auto add = [&]<typename Message>(const Message& message) {
    pushes.push_back({Wire<Message>::Key, Done, message.SerializeAsString()});
  };
  for (const int id : m_Heroes) {
    tutorial::RefreshHeroNotify notify;
    *notify.mutable_hero() = *FindHero(id);
    add(notify);
  }
  if (!m_Items.empty()) {
    tutorial::RefreshItemNotify notify;
    for (const auto& item : Game().items())
      if (m_Items.contains(item.itemid())) *notify.add_itemarray() = item;
    add(notify);
    auto& items = *Game().mutable_items();
    items.erase(std::remove_if(items.begin(), items.end(), [](const auto& item) { return item.itemcount() == 0; }),
                items.end());
  }
  for (const int type : m_Currencies) {
    tutorial::PushSinglePropertyResponse push;
    FillCurrency(type, push);
    if (type == item_class::Energy &&
        m_LevelsEnergy > 0) {  // the level-up pop-up shows the step between the last two pushes
      auto before = push;
      before.set_count(std::max<int64_t>(0, push.count() - m_LevelsEnergy));
      add(before);
    }
    add(push);
  }
  if (m_LevelChanged) {
    tutorial::RoleLevelUpResponse push;
    push.set_level(Role().level());
    push.set_exp(Role().exp());
    for (const int feature : RowOf<LUpgradeConfig>(Role().level()).Unlock) push.add_openlock(feature);
    add(push);
  }
  std::ranges::move(m_Pushes, std::back_inserter(pushes));
  for (const auto& [role, other] : m_Others)
    for (Frame& frame : other->TakePushes()) {
      frame.To = role;
      pushes.push_back(std::move(frame));
    }
  return pushes;
}

void Call::Save() {
  Me.Save();
  for (const auto& [role, other] : m_Others) other->Save();
  if (m_Area) m_Area->Save();
}

}  // namespace practice
