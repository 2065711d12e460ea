#pragma once
#include <functional>
#include <map>
#include <string>
#include <vector>

#include "server/Call.h"

// A feature of the server is one file in server/Families/, and no other file names it:
//
//   struct Piggy {                     // what it keeps; empty for a player who never met the feature
//     int64_t Gold = 0;
//     STORED(Piggy, Gold)
//   };
//   void Break(Call& call, const tutorial::BreakPiggyRequest&, tutorial::BreakPiggyResponse& answer) {
//     Piggy& piggy = call.Me.Get<Piggy>();                   // call.Area().Get<…>() is shared by the area
//     if (piggy.Gold == 0) Refuse(NotAllowed);               // at any point: nothing of the request remains
//     *answer.mutable_item() = call.Give(item::Gold, std::exchange(piggy.Gold, 0));   // pushed by itself
//   }
//   FAMILY(Piggy) {
//     serve(Break, feature::Piggy);    // the request's type gives the key; below the feature's level it is refused
//     serve.CatchUp([](Call& call) { if (call.FirstToday("piggy")) call.Me.Get<Piggy>().Gold += 100; });
//   }
//
// At hand: Call.h (costs, rewards, teams, pushes, other roles), Clock.h, Dice.h, Tables.h, and in Rules/ Deeds.h,
// Mail.h, Ranking.h, Rewards.h, Robots.h and Words.h (may others be shown what a player typed?). What several families
// share goes into Rules/ as well.
#define FAMILY(Name)                                                \
  static void Serve##Name(::practice::Registry& serve);             \
  static const ::practice::Family Name##Family(#Name, Serve##Name); \
  static void Serve##Name(::practice::Registry& serve)

namespace practice {

enum class Deed;
class Ranking;
struct WebCall;

// What the server can answer, and who wants to hear of what. Hooks run in the order of their families' names.
class Registry {
 public:
  using Hook = std::function<void(Call&)>;
  using DeedHook = std::function<void(Call&, Deed, int64_t count)>;
  using Ranker = std::function<void(Call&, Ranking&)>;
  using WebServer = std::function<std::string(WebCall&)>;

  static const Registry& Instance();

  // --- What a family registers ---
  template <typename Request>
  void operator()(void (*serve)(Call&, const Request&, typename Wire<Request>::Answer&), int feature = 0) {
    const auto handle = [serve](Call& call, const auto& request) {
      typename Wire<Request>::Answer answer;
      serve(call, static_cast<const Request&>(request), answer);
      return answer.SerializeAsString();
    };
    Add(Wire<Request>::Key, {&Request::default_instance(), feature, handle});
  }
  // Before each request, heartbeat (every 10 s) and entry: brings about what time has brought, be it a second or weeks.
  // It is undone with a refused request and then runs again, so what it does happens once.
  void CatchUp(Hook hook) { m_CatchUp.push_back(std::move(hook)); }
  // After each of those, for what follows from the new state.
  void After(Hook hook) { m_After.push_back(std::move(hook)); }
  void OnDeed(DeedHook hook) { m_OnDeed.push_back(std::move(hook)); }
  // Once, for a role that was just made. Older roles never pass it: what everybody must have belongs in CatchUp.
  void OnNewPlayer(Hook hook) { m_OnNewPlayer.push_back(std::move(hook)); }
  // The client is back after a lost connection: push again what it may have missed.
  void OnReEntry(Hook hook) { m_OnReEntry.push_back(std::move(hook)); }
  void Ranks(RankKind kind, Ranker ranker);             // one kind of the rankings of message 1400
  void Web(const std::string& path, WebServer server);  // one HTTP call; see WebCalls.h

  // --- Serving ---
  // Serves one request whole or not at all. Gives the pushes and, as the last frame, the answer. A key that nobody
  // serves is answered NotOpenYet.
  std::vector<Frame> Answer(Store& store, int64_t role, int key, const std::string& body) const;
  // The same for any change of a role, between CatchUp and After. Gives the pushes; a refusal or a fault is thrown.
  std::vector<Frame> Change(Store& store, int64_t role, const Hook& change) const;

  void TellDeed(Call& call, Deed deed, int64_t count) const;
  void TellNewPlayer(Call& call) const;
  void TellReEntry(Call& call) const;
  const Ranker* FindRanker(RankKind kind) const;
  const WebServer* FindWebServer(const std::string& path) const;
  std::map<int, const google::protobuf::Message*> Requests() const;  // an empty one of each served key

 private:
  struct Served {
    const google::protobuf::Message* Empty;
    int Feature;
    std::function<std::string(Call&, const google::protobuf::Message& request)> Serve;
  };
  Registry();
  void Add(int key, Served served);

  std::map<int, Served> m_Served;
  std::vector<Hook> m_CatchUp, m_After, m_OnNewPlayer, m_OnReEntry;
  std::vector<DeedHook> m_OnDeed;
  std::map<RankKind, Ranker> m_Rankers;
  std::map<std::string, WebServer> m_WebServers;
};

// Notes a family for the registry while the program starts. Written by FAMILY.
struct Family {
  Family(const char* name, void (*serve)(Registry&));
};

}  // namespace practice
