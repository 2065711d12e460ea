#pragma once
#include <map>
#include <string>
#include <vector>

#include "Common/Records/CardUpgradeData.h"
#include "Controller/CardUpgrade/Records.h"
#include "Excels/Formulas/Heroes.h"
#include "Growth/Grown.h"
#include "Kit/PlayerTest.h"

// A player of level 30 in front of the hero screens.
class HeroTest : public kit::PlayerTest {
 protected:
  static constexpr int Ada = 1001, Ben = 1002, Tonic = 302000, AdasChip = 511001;

  HeroTest() {
    SendToServer = [this, server = SendToServer](int key, const std::string& body, MessageCallback answered) {
      const auto fate = Fates.extract(key);
      if (!fate) return server(key, body, answered);
      const auto fail = [answered, code = fate.mapped()] { answered({code, {}}); };
      if (fate.mapped() == MessageAnswer::Lost) return server(key, body, [fail](const MessageAnswer&) { fail(); });
      host::After(0, fail);
    };
    OpenWindow(UISessionID::MainPage);
  }

  void Make(int hero, const grown::Stage& stage) {
    OnServer([&](practice::Call& call) { grown::Make(call, hero, stage); });
  }
  void Stock(const std::map<int, int64_t>& counts) {
    OnServer([&](practice::Call& call) {
      for (const auto& [item, count] : counts) grown::Stock(call, item, count);
    });
  }
  void SetLevel(int level) {
    OnServer([&](practice::Call& call) {
      call.Role().set_level(level);
      Data.SetOwnData(call.Game());
    });
  }

  // Shows that screen, and no other but the currency bar.
  void Show(const Destination& screen) {
    for (const std::string_view shown : TheUI().ReturnNowScene())
      if (shown != UISessionID::MainPage) CloseWindow(shown);
    OpenWindow(screen);
    Advance(0.3);
    Toasts.clear();
    Asked.clear();
  }
  void Open(int hero, NewType tab) {
    Data.SetCardUpgradeType(static_cast<int>(tab));
    Show(CardUpgradeData{hero});
  }

  static bool Shown(std::string_view screen) { return TheUI().IsShownScene(screen); }
  static Node On(std::string_view screen, const std::string& path) {
    if (!Shown(screen)) throw host::GameError("not shown: " + std::string(screen));
    return TheUI().Shown(screen)->View().Root.Find(path);
  }
  static Node At(const std::string& path) { return On(UISessionID::CardUpgrade, path); }
  static std::string Says(const std::string& path) { return At(path).Text(); }
  static bool Lit(const std::string& path) { return At(path).Opacity() > 0; }
  static void Tap(Node node) {
    Press(node);
    Advance(0.3);
  }
  static void Tap(const std::string& path) { Tap(At(path)); }
  static void Switch(int hero) { Tap(On(UISessionID::OwnDownCard, "Own/Own/" + std::to_string(hero) + "/But")); }
  static HeroData Hero(int id = Ada) { return *Game().GetSaveHeroData(id); }
  static EquipRecord Worn(int type) { return *Game().GetSaveEquipmentForType(Ada, type); }
  static std::string Lacking(int item) {
    return Tid("TID_Des_Common_0300", Tid(Game().GetItemConfigByID(item).ItemName));
  }

  std::map<int, int> Fates;  // of the next request of a key: a code refuses it; Lost serves it and loses the answer
  std::vector<std::string> Toasts;

 private:
  Listener m_Toasts = EVENT_MESSAGE_CHANGES.Add([this](int, const std::string& text) { Toasts.push_back(text); });
};
