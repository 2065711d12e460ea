#pragma once
#include <functional>
#include <string>
#include <string_view>

#include "Kit/Online.h"

namespace practice {
class Call;  // server/Call.h
}

namespace kit {

using Change = std::function<void(practice::Call&)>;

// Gives that level, and all stars of as many campaign levels.
void PlayUpTo(practice::Call& call, int level);

// An evening of one player: the real game over the real server, played by presses. What can't be done throws, and so
// ends the test.
//   EnterAs(30, [](practice::Call& call) { call.Give(item::Gold, 5000); });
//   PressOn(UISessionID::Home, "ShopBut");
//   EXPECT_EQ(On(UISessionID::Shop, "Title").Text(), …);
class Evening : public OnlineTest {
 protected:
  Evening();

  // --- The player ---
  void EnterWith(const Change& change);              // a new one, changed on the server; he stands in the home hub
  void EnterAs(int level, const Change& more = {});  // the same after PlayUpTo
  void LogInAgain(const Change& meanwhile = {});     // out, and back to the home hub
  void OnServer(const Change& change);               // what changed is pushed to him
  void BehindHisBack(const Change& change);          // nothing is pushed; also to read what the server holds

  // --- His screens ---
  // Waits until the screen listens and a finger reaches that node, scrolled into sight if need be. Then presses, and
  // waits for the answers behind the spinner.
  void PressOn(std::string_view screen, const std::string& path);
  void Tap(Node node);  // the same for a node at hand
  void UntilAnswered();

  // --- His battles ---
  void UntilFighting();  // from the press that starts one to the first blow
  void FightToTheEnd();  // the heroes fight by themselves; he only leads them on from wave to wave

 private:
  int64_t m_Role = 0;
  bool m_IsFighting = false;
  Listener m_Begins, m_Ends;
};

}  // namespace kit
