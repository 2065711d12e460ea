#pragma once
#include <cstdint>
#include <map>
#include <set>
#include <string>
#include <vector>

#include "CommonProto.pb.h"
#include "EnterGame.pb.h"
#include "PushSinglePropertyProto.pb.h"
#include "server/Player.h"

namespace practice {

// The result codes with which requests are refused. The client shows the text of the code's LErrorDesConfig row.
enum Code {
  Done = 0,
  WrongLogin = 1,
  NoRole = 2,
  NameTaken = 3,
  NotOpenYet = 5,
  NotEnough = 6,
  NotAllowed = 7,
  Unknown = 8,
  LimitReached = 10,
  BadName = 11,
  Elsewhere = 12,
  Fault = 13,
  BagFull = 14,
  AlreadyTaken = 15,
  ActivityClosed = 100,
};
// Ends a request: nothing that it did remains, nothing is pushed, and the client gets the code.
struct Refusal {
  int Code;
};
[[noreturn]] inline void Refuse(int code) { throw Refusal{code}; }

// One frame to the client.
struct Frame {
  int Key = 0;
  int Code = 0;
  std::string Body;
};

// One request of a player while it is served: his state and the ways to change it. Whatever changed through these
// calls is pushed before the answer, each thing once and with its last value.
class Call {
 public:
  Call(Store& store, int64_t role) : Me(store, role), m_Store(store) {}

  Player Me;
  tutorial::EnterGameResponse& Game() { return Me.Get<tutorial::EnterGameResponse>(); }
  tutorial::Player& Role() { return *Game().mutable_player(); }

  // --- Costs and rewards, by item id: goods of the bag, currencies, experience and hero cards alike ---
  int64_t Count(int item);
  void Take(int item, int64_t count);  // refuses when there is less
  void Give(int item, int64_t count);

  // --- Heroes ---
  tutorial::Hero* FindHero(int configId);                // null when not owned
  tutorial::Hero& Hero(int64_t serverId);                // refuses an unknown one
  tutorial::Hero& AddHero(int configId);                 // an owned one turns into chips and is returned as it is
  void Changed(tutorial::Hero& hero);                    // works out its stats anew and has it pushed
  void Teach(tutorial::Hero& hero, int64_t experience);  // no further than the player's own level

  // --- Pushes of other kinds ---
  void PushEverything();  // for a client that may have missed some
  void Push(int key, const google::protobuf::Message& message) {
    m_Pushes.push_back({key, 0, message.SerializeAsString()});
  }

  bool FirstToday(const std::string& what);  // true once a day for each name; days begin in the early morning

  int64_t NextId() { return m_Store.NextId(); }
  Store& Players() { return m_Store; }

  // Brings a currency up to date, and gives the seconds until its next point; 0 at the cap.
  int Regenerate(int properType);
  void FillCurrency(int properType, tutorial::PushSinglePropertyResponse& push);

  std::vector<Frame> TakePushes();  // once, at the end

 private:
  int64_t Amount(int properType);
  void SetAmount(int properType, int64_t count);
  void GainExperience(int64_t count);

  Store& m_Store;
  std::set<int> m_Currencies, m_Items, m_Heroes;
  bool m_LevelChanged = false;
  std::vector<Frame> m_Pushes;
};

int64_t Now();  // seconds since 1970
// The day of play, which begins in the early morning.
struct GameDay {
  int Number;   // another one each day
  int Weekday;  // 1 Monday to 7 Sunday
};
GameDay Today();

}  // namespace practice
