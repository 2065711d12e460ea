#pragma once
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "Data/PlayerRecords.h"
#include "UIScripts/Screen.h"

// NPlayTeamInfo: another player's team, at the height of the pressed widget.
struct NPlayTeamInfoData {
  static constexpr auto Id = UISessionID::NPlayTeamInfo;
  std::vector<HeroBaseRecord> data;
  Node obj;
  std::string fc, name;
  bool istop = false;  // lifted by `lenth`
  double lenth = 0;
};

// The open record of a ranking pop-up.
struct RankingData {
  std::vector<RankRecord> rankData;
  int64_t myValue = 0;                 // the player's own value, where the server sends it alone
  std::function<void()> theCallBack;   // when the player closes it
  std::optional<RankRecord> own = {};  // the player's own row, where the server sends one; rank -1: not ranked
};

// ArenaTop: this season and the last one.
struct ArenaTopData {
  static constexpr auto Id = UISessionID::ArenaTop;
  enum { Level = 1, Peak };
  RankingData cur, last;
  int theType = 0;
  std::function<void()> theCallBack;
};

// ActivityHeroTop: the places that an event rewards, and who holds them.
struct ActivityHeroTopData {
  static constexpr auto Id = UISessionID::ActivityHeroTop;
  std::vector<RankRecord> rankData;
  std::string uiParams;  // the event's effectTypeParamStr
  std::function<void()> theCallBack;
};

// What a ranking lists and how.
struct RankingList {
  std::vector<RankRecord> Rows;
  std::string Caption;                                  // of each row's value
  std::string Team;                                     // title of a row's team; %s is the player's name
  std::function<std::string(const RankRecord&)> Value;  // the plain rankValue when empty
  int Places = 6;                                       // so many are always there, the last ones vacant
  bool HasStar = false;                                 // beside each value, which is a game's score
};

// What a row of such a list says of its player: place, name, level, VIP and head; a press on its "BG" shows his team.
void ShowRankedPlayer(Node row, const RankRecord& player, const std::string& teamTitle);
int64_t TeamPower(const RankRecord& player);

// Lists players by place; a press on one with a team shows it. The list needs a Scroll with a Panel inside.
void ShowRanking(Node scroll, RankingList list);

// The player's own row above such a list.
struct OwnRank {
  int Place = 0;  // 0: not ranked
  int Vip = 0;
  std::string Value;
};
void ShowOwnRank(Node row, const OwnRank& own);
// The player's place among these rows, found by name; the own VIP level when there is none.
OwnRank FindOwnRank(const std::vector<RankRecord>& rows, std::string value);

// The view of a ranking pop-up: title, own row, list, and a background that closes it.
class RankingPanel : public UIView {
 public:
  void Start() override;
  Node BGBut, Title, MyDesign, Scroll;
};

// A pop-up that shows one ranking. Its template is the common one: <Use name="…" template="…/Top/Ranking"/>.
class RankingCtrl : public Screen<RankingPanel> {
 public:
  using Screen::Screen;

 protected:
  // `closed` runs just before the pop-up closes.
  void Show(const std::string& title, const std::string& ownCaption, const OwnRank& own, RankingList list,
            std::function<void()> closed);
};
