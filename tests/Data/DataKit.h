#pragma once
#include "Common/Ids.h"
#include "Common/Message.h"
#include "Common/Protocol.h"
#include "Common/ShownScreens.h"
#include "Data/LDataManager.h"
#include "EnterGame.pb.h"
#include "EventSystem/EventDefine.h"
#include "Kit/Kit.h"

// A player in the game, with the test as the server.
class DataTest : public kit::GameTest {
 protected:
  struct Request {
    int key;
    std::string body;
    MessageCallback answered;
  };

  DataTest() {
    SendToServer = [this](int key, std::string body, MessageCallback answered) {
      m_Requests.push_back({key, std::move(body), std::move(answered)});
    };
    IsShownScene = [this](std::string_view id) { return m_Shown.contains(std::string(id)); };
    m_Opens = UI_EVENT_WINDOW_OPEN.Add(
        [this](std::string_view id, const std::any& record) { m_Opened.emplace_back(id, record); });
    m_Wealth = EVENT_WEALTH_CHANGES.Add([this](Wealth kind, const std::string&) { m_Changes.push_back(kind); });
    Game.mutable_player()->set_playerid(77);
    Game.mutable_player()->set_nickname("Ada");
    Game.mutable_player()->set_level(30);
    Game.mutable_pvenormalinfo();
  }
  ~DataTest() override {
    Data.LeaveGame();
    SendToServer = {};
    IsShownScene = [](std::string_view) { return false; };
  }

  // Lets the player in and answers what the login asks for.
  void EnterGame() {
    Data.SetOwnData(Game);
    Answer<tutorial::EmailListGetRequest>();
    Answer<tutorial::GetTeamsInfoRequest>();
    Answer<tutorial::ActivityListGetRequest>();
    m_Requests.clear();
    m_Changes.clear();
  }

  // Answers the oldest request of that key.
  void Answer(int key, int result = 0, const std::string& body = {}) {
    const auto request = std::ranges::find_if(m_Requests, [key](const Request& r) { return r.key == key; });
    if (request == m_Requests.end()) throw host::GameError("nobody asked " + std::to_string(key));
    const MessageCallback answered = request->answered;
    m_Requests.erase(request);
    answered({result, result == 0 ? body : std::string()});
  }
  void Answer(int key, const google::protobuf::Message& message) { Answer(key, 0, message.SerializeAsString()); }
  template <typename Request>
  void Answer(int result = 0) {
    Answer(Wire<Request>::Key, result);
  }
  template <typename Request>
  void Answer(const typename Wire<Request>::Answer& answer) {
    Answer(Wire<Request>::Key, answer);
  }
  template <typename Request>
  int Waiting() const {
    return Waiting(Wire<Request>::Key);
  }
  int Waiting(int key) const {
    return static_cast<int>(std::ranges::count_if(m_Requests, [key](const Request& r) { return r.key == key; }));
  }

  tutorial::Hero& AddHero(int id, int level = 20, int star = 3) {
    tutorial::Hero& hero = *Game.add_herolist();
    hero.set_id(id * 10);
    hero.set_heroid(id);
    hero.set_level(level);
    hero.set_starlevel(star);
    hero.set_qualitylevel(1);
    hero.set_currentexp(0);
    for (const char* stat : {"hp", "restoreHp", "atk", "def", "mDef", "cri", "hit", "eva", "maxEnergy"})
      hero.GetReflection()->SetInt32(&hero, hero.GetDescriptor()->FindFieldByName(stat), 100);
    return hero;
  }

  LDataManager& Data = LDataManager::Instance();
  tutorial::EnterGameResponse Game;
  std::vector<Request> m_Requests;
  std::set<std::string> m_Shown;
  std::vector<std::pair<std::string, std::any>> m_Opened;
  std::vector<Wealth> m_Changes;

 private:
  Listener m_Opens, m_Wealth;
};
