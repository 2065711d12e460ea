#pragma once
#include <cstdint>
#include <map>
#include <memory>
#include <set>
#include <string>
#include <vector>

#include "Common/Ids.h"
#include "Common/Protocol.h"
#include "CommonProto.pb.h"
#include "EnterGame.pb.h"
#include "server/Clock.h"
#include "server/Records.h"
#include "server/Refusal.h"
#include "server/Store.h"

namespace practice {

// One frame to a client.
struct Frame {
  int Key = 0;
  int Code = 0;
  std::string Body;
  int64_t To = 0;  // the role that gets it if it is online; 0: whoever asked
};

using PlayerState = tutorial::EnterGameResponse;  // role, heroes, bags, campaign and missions, of robots too
using Rewards = google::protobuf::RepeatedPtrField<tutorial::ItemChild>;  // as answers list them

// A count of one item. The entries of the tables and of messages turn into it.
struct Goods {
  int Item = 0;
  int64_t Count = 0;

  Goods() = default;
  Goods(int item, int64_t count) : Item(item), Count(count) {}
  Goods(const tutorial::ItemChild& entry) : Goods(entry.itemid(), entry.itemcount()) {}
  template <typename Entry>
    requires requires(Entry entry) { entry.Id + entry.Count; }
  Goods(const Entry& entry) : Goods(entry.Id, entry.Count) {}
  template <typename Entry>
    requires requires(Entry entry) { entry.Item + entry.Num; }
  Goods(const Entry& entry) : Goods(entry.Item, entry.Num) {}
  template <typename Entry>
    requires requires(Entry entry) { entry.Item + entry.Cost; }
  Goods(const Entry& entry) : Goods(entry.Item, entry.Cost) {}

  tutorial::ItemChild Listed() const;
  STORED(Goods, Item, Count)
};

// One request of a player while it is served: his state and the ways to change it. Whatever changed through these
// calls is pushed before the answer, each thing once and with its last value.
class Call {
 public:
  Call(Store& store, int64_t role) : Me(store, role), m_Store(store) {}
  Call(const Call&) = delete;

  Records Me;
  PlayerState& Game();
  tutorial::Player& Role() { return *Game().mutable_player(); }

  bool HasFeature(int feature);   // whether the player's level has opened it
  void NeedFeature(int feature);  // refuses if not
  // True once a day for each name.
  bool FirstToday(const std::string& what, int startHour = Morning());

  // --- Costs and rewards, by item id: goods of the bag, currencies, experience, hero cards, gems and emblems alike ---
  int64_t Count(int item);
  void Take(int item, int64_t count);  // refuses when there is less
  // Both give what the player really got: each gem with its id, tonics for hero experience, chips for a double. What
  // would pass a stack or a currency's cap is refused (OverCap) by Give and goes in all the same by Grant, which is for
  // what can't be asked for again: loot, draws. Gems and emblems always go in.
  Rewards Give(int item, int64_t count) { return Add({item, count}, Overflow::Refuse); }
  Rewards Grant(int item, int64_t count) { return Add({item, count}, Overflow::Allow); }
  // The same for a list of anything that turns into Goods.
  template <typename List = std::vector<Goods>>
  void Take(const List& costs) {
    for (const Goods cost : costs) Take(cost.Item, cost.Count);
  }
  template <typename List = std::vector<Goods>>
  Rewards Give(const List& goods) {
    return AddAll({goods.begin(), goods.end()}, Overflow::Refuse);
  }
  template <typename List = std::vector<Goods>>
  Rewards Grant(const List& goods) {
    return AddAll({goods.begin(), goods.end()}, Overflow::Allow);
  }

  // Brings a currency up to date, and gives the seconds until its next point; 0 at the cap.
  int Regenerate(int properType);
  void FillCurrency(int properType, tutorial::PushSinglePropertyResponse& push);

  // --- Heroes ---
  tutorial::Hero* FindHero(int configId);  // null when not owned
  tutorial::Hero& Hero(int64_t serverId);  // refuses an unknown one
  // The heroes of these server ids. Refuses all but one to five different own ones.
  template <typename Ids>
  std::vector<tutorial::Hero*> Team(const Ids& ids) {
    return TeamOf({ids.begin(), ids.end()});
  }
  tutorial::Hero& AddHero(int configId);  // an owned one pays ChipsForDouble (Rules/Rewards.h) and is returned as it is
  void Changed(tutorial::Hero& hero);     // works out its stats anew and has it pushed
  void WorkOutHeroes();  // all stats anew, by the tables of today; a hero whose rows are gone stays as it is
  void Teach(tutorial::Hero& hero, int64_t experience);  // no further than the player's own level

  // --- Pushes of other kinds ---
  template <typename Message>
  void Push(const Message& message) {
    Push(Frame{Wire<Message>::Key, Done, message.SerializeAsString()});
  }
  void Push(Frame frame) { m_Pushes.push_back(std::move(frame)); }
  void PushEverything();  // heroes, items, currencies, level and VIP, for a client that may have missed some

  // --- Beyond the player. All of it is kept or dropped with the request ---
  Call& Other(int64_t role);        // a real role, online or away; what is pushed there reaches him if he is online
  std::vector<Call*> Neighbours();  // all real roles of the area, this one too
  Records& Area();                  // what they share

  int64_t NextId() { return m_Store.NextId(); }
  Store& Players() { return m_Store; }

  // --- At the end, once each ---
  std::vector<Frame> TakePushes();
  void Save();

 private:
  enum class Overflow { Refuse, Allow };
  Rewards Add(const Goods& goods, Overflow overflow);
  Rewards AddAll(const std::vector<Goods>& list, Overflow overflow);
  void AddToBag(int item, int64_t count);
  int64_t Amount(int properType);
  void SetAmount(int properType, int64_t count);
  void GainExperience(int64_t count);
  std::vector<tutorial::Hero*> TeamOf(const std::vector<int64_t>& ids);

  Store& m_Store;
  std::set<int> m_Currencies, m_Items, m_Heroes;
  bool m_LevelChanged = false;
  int64_t m_LevelsEnergy = 0;  // what new levels gave
  std::vector<Frame> m_Pushes;
  bool m_IsAway = false;  // his heroes may still have the stats of older tables
  Call* m_Asker = this;   // holds the others and the area for all of them
  std::map<int64_t, std::unique_ptr<Call>> m_Others;
  std::unique_ptr<Records> m_Area;
};

}  // namespace practice
