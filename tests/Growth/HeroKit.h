#pragma once
#include <map>
#include <string>
#include <vector>

#include "Common/Records/CardUpgradeData.h"
#include "Controller/CardUpgrade/Records.h"
#include "Excels/Formulas/Heroes.h"
#include "Growth/Grown.h"
#include "Kit/WatchedPlayer.h"

// A player of level 30 in front of the hero screens.
class HeroTest : public kit::WatchedPlayer {
 protected:
  static constexpr int Ada = 1001, Ben = 1002, Tonic = 302000, AdasChip = 511001;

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

  static Node At(const std::string& path) { return On(UISessionID::CardUpgrade, path); }
  static std::string Says(const std::string& path) { return At(path).Text(); }
  static bool Lit(const std::string& path) { return At(path).Opacity() > 0; }
  static void Tap(Node node) {
    Press(node);
    Advance(0.3);
  }
  static void Tap(const std::string& path) { Tap(At(path)); }
  static void Switch(int hero) {
    const Node strip = On(UISessionID::OwnDownCard, "Own");
    const Node card = strip.Find("Own/" + std::to_string(hero));
    strip.SetScrollPos({card.WorldPos().x > 1 ? -90.0 : 0, 0});  // not all six are in sight at once
    Tap(card.Find("But"));
  }
  static HeroData Hero(int id = Ada) { return *Game().GetSaveHeroData(id); }
  static EquipRecord Worn(int type) { return *Game().GetSaveEquipmentForType(Ada, type); }
  static std::string Lacking(int item) {
    return Tid("TID_Des_Common_0300", Tid(Game().GetItemConfigByID(item).ItemName));
  }

  std::vector<std::string> Toasts;

 private:
  Listener m_Toasts = EVENT_MESSAGE_CHANGES.Add([this](int, const std::string& text) { Toasts.push_back(text); });
};
