#include "UIScripts/Ranking.h"

#include <algorithm>
#include <memory>

#include "Data/FromServer.h"
#include "Data/LDataManager.h"
#include "Manager/QualityColor.h"
#include "Manager/Texts.h"
#include "Manager/Widgets.h"

namespace {

// The badge of a place: the first three have colours of their own.
void ShowPlace(Node badge, int place) {
  static const host::Color colors[] = {YellowColor, ThinBlueColor, ThinVioletColor, host::Color{}};
  const int look = place >= 1 && place <= 3 ? place : 4;
  badge.SetPicture(TheUI().m_AssetDic.Picture("frame_paiming_0" + std::to_string(look)));
  const Node number = badge.Find("Text");
  number.SetText(place);
  number.SetTint(colors[look - 1]);
}

void ShowVip(Node badge, int vip) {
  badge.SetActive(vip > 0);
  badge.Find("Text").SetText("V" + std::to_string(vip));
}

void FillRow(Node cell, const RankRecord& row, const RankingList& list) {
  ShowRankedPlayer(cell, row, list.Team);
  cell.Find("Grade/Title").SetText(list.Caption);
  cell.Find("Grade/Star").SetActive(list.HasStar);
  cell.Find("Grade/Value").SetText(list.Value ? list.Value(row) : std::to_string(row.rankValue));
}

}  // namespace

void ShowRankedPlayer(Node row, const RankRecord& player, const std::string& teamTitle) {
  ShowPlace(row.Find("GridImg"), player.rank);
  row.Find("Name").SetText(ShownName(player.nickName));
  row.Find("Lv").SetText(player.level);
  ShowVip(row.Find("Vip"), player.vip);
  const Node head = row.Find("Head/Icon");
  head.ResetPicture();
  CreatIconPreFer(player.head, head);
  if (player.heros.empty()) {
    row.Find("BG").OnPress({});
    return;
  }
  row.Find("BG").OnPress([row, heros = player.heros, name = host::Format(teamTitle, ShownName(player.nickName))] {
    OpenWindow(NPlayTeamInfoData{heros, row, "", name});
  });
}

int64_t TeamPower(const RankRecord& player) {
  int64_t power = 0;
  for (const HeroBaseRecord& hero : player.heros) power += hero.fc;
  return power;
}

void ShowRanking(Node scroll, RankingList list) {
  const auto shared = std::make_shared<const RankingList>(std::move(list));
  const int rows = static_cast<int>(shared->Rows.size());
  host::ListSetup setup;
  setup.keys.resize(std::max(rows, shared->Places));
  setup.cell = TheUI().m_AssetDic.Form("ArenaTop");
  setup.gap = {0, 7};
  setup.live = shared->Places + 2;  // with those half in sight
  setup.fill = [shared, rows](Node cell, const std::string&, int place) {
    cell.Find("Vacant").SetActive(place > rows);
    cell.Find("Vacant/Text").SetText(Tid("TID_UI_Common_0400"));
    cell.Find("Taken").SetActive(place <= rows);
    if (place <= rows) FillRow(cell.Find("Taken"), shared->Rows[place - 1], *shared);
  };
  scroll.SetList(std::move(setup));
  scroll.SetScrollOn(false, rows > shared->Places);
}

OwnRank FindOwnRank(const std::vector<RankRecord>& rows, std::string value) {
  const LDataManager& data = Game();
  OwnRank own{0, data.GetVipLevel(), std::move(value)};
  for (const RankRecord& row : rows)
    if (row.nickName == data.GetOwnName()) {
      own.Place = row.rank;
      own.Vip = row.vip;
    }
  return own;
}

void ShowOwnRank(Node row, const OwnRank& own) {
  const LDataManager& data = Game();
  row.Find("GridImg1").SetActive(own.Place > 0);
  row.Find("GridImg1").SetText(own.Place);
  row.Find("GridImg2").SetActive(own.Place <= 0);
  row.Find("GridImg2").SetText(Tid("TID_UI_Common_0401"));
  row.Find("Name").SetText(data.GetOwnName());
  row.Find("Lv").SetText(data.GetOwnLevel());
  row.Find("Grade/Value").SetText(own.Value);
  ShowVip(row.Find("Vip"), own.Vip);
  CreatIconPreFer(data.GetOwnIconID(), row.Find("Head/Icon"));
}

void RankingPanel::Start() {
  BGBut = Find("BGBut");
  Title = Find("Frame/Title");
  MyDesign = Find("Frame/MyDesign");
  Scroll = Find("Frame/Scroll View");
  Label("CloseHint", "TID_UI_Common_0003");
}

void RankingCtrl::Show(const std::string& title, const std::string& ownCaption, const OwnRank& own, RankingList list,
                       std::function<void()> closed) {
  GateOpening();
  CloseOn(m_View.BGBut, std::move(closed));
  m_View.Title.SetText(title);
  m_View.MyDesign.Find("Grade/Title").SetText(ownCaption);
  m_View.MyDesign.Find("Grade/Star").SetActive(list.HasStar);
  ShowOwnRank(m_View.MyDesign, own);
  const Node frame = m_View.Title.Parent();  // as high as the places that are always there
  frame.SetSize({frame.Size().x, 246.0 + list.Places * 105});
  ShowRanking(m_View.Scroll, std::move(list));
}
