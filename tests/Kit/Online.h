#pragma once
#include <memory>

#include "Common/Protocol.h"
#include "Data/LDataManager.h"
#include "Kit/Kit.h"
#include "Kit/Onlooker.h"
#include "UIScripts/Screen.h"

namespace practice {
class Server;  // server/Server.h
}

namespace kit {

class Wire;  // Kit/Wire.h

// The whole game with the practice server in the same process. Time passes for both only when the test lets it.
class OnlineTest : public GameTest, protected Onlooker {
 protected:
  OnlineTest();
  ~OnlineTest() override;

  void StartServer();

  void NextFrame();
  void Advance(double seconds);
  // Lets time pass until it is so; whether it came true.
  template <typename Condition>
  bool Until(Condition condition, double seconds = 10) {
    for (int frames = static_cast<int>(seconds * 60); frames > 0 && !condition(); --frames) NextFrame();
    return condition();
  }
  bool UntilShown(std::string_view screen, double seconds = 10) {
    return Until([&] { return TheUI().IsShownScene(screen); }, seconds);
  }

  // --- The road into the game ---
  static Node Logon(const std::string& path) { return Find("UILayer/FixedRoot/Logon/" + path); }
  static bool Seen(const std::string& path) { return Logon(path).Visible(); }

  void StartGame();
  void Register(const std::string& user, const std::string& password);
  // From the first screen to the home hub, as a new player.
  void Enter(const std::string& user = "alice", const std::string& name = "星火");

  // The same player once more, from the first screen of a new login.
  void EnterAgain();

  // Leads the game's connection through the wire.
  void UseWire();
  int64_t Sent(int key) const;  // how many such requests went through it
  template <typename Request>
  int64_t Sent() const {
    return Sent(::Wire<Request>::Key);
  }

  TempFolder m_Players;
  int m_GamePort = 0, m_WebPort = 0;
  std::unique_ptr<practice::Server> m_Server;
  std::unique_ptr<Wire> m_Wire;
};

}  // namespace kit
