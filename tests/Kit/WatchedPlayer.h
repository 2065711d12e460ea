#pragma once
#include <map>
#include <string>
#include <vector>

#include "Kit/PlayerTest.h"

namespace kit {

// A player in front of screens, whose requests it can spoil.
class WatchedPlayer : public PlayerTest {
 protected:
  WatchedPlayer() {
    SendToServer = [this, server = SendToServer](int key, const std::string& body, MessageCallback answered) {
      const auto fate = Fates.extract(key);
      if (!fate) return server(key, body, answered);
      const auto fail = [answered, code = fate.mapped()] { answered({code, {}}); };
      if (fate.mapped() > 0) return host::After(0, fail);
      server(key, body, [fail](const MessageAnswer&) { fail(); });
    };
    OpenWindow(UISessionID::MainPage);
  }

  void Open(const Destination& screen) {
    OpenWindow(screen);
    Advance(0.5);
    Forget();
  }
  // Presses and waits for what follows. Sounds, Toast and Asked are those of this press.
  void Tap(Node node) {
    Forget();
    Press(node);
    Advance(0.5);
  }
  void Tap(std::string_view screen, const std::string& path) { Tap(On(screen, path)); }
  void Stock(int item, int64_t count) {
    OnServer([&](practice::Call& call) {
      call.Take(item, call.Count(item));
      call.Grant(item, count);
    });
  }

  // What becomes of the next such request.
  template <typename Request>
  void Refuse(int code) {
    Fates[::Wire<Request>::Key] = code;
  }
  template <typename Request>
  void Lose() {
    Refuse<Request>(MessageAnswer::Lost);
  }
  std::map<int, int> Fates;  // of the next request of a key: a refusal's code, or MessageAnswer::Lost

 private:
  void Forget() { Sounds.clear(), Toast.clear(), Asked.clear(); }
};

// The path of a hero's cell on a screen with a TeamPickerPanel.
inline std::string RosterCell(int hero) {
  return "Roster/AllHero/All/" + std::to_string(Game().GetSaveHeroData(hero)->category) + "@" + std::to_string(hero);
}

}  // namespace kit
