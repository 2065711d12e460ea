#include "UIScripts/RewardRow.h"

#include "Data/FromServer.h"
#include "UIScripts/Screen.h"

namespace {

constexpr size_t RewardsInSight = 3;

// Shows a part and writes its caption.
void Show(Node part, const std::string& caption, std::string_view text = "Text") {
  part.SetActive(true);
  part.Find(text).SetText(caption);
}

void DrawOpen(Node node, const RewardRow& row) {
  const Node panel = node.Find("ReceiveOver");
  panel.SetActive(true);
  for (const Node part : panel.Children()) part.SetActive(false);
  if (const auto& bar = row.Bar) {
    Show(panel.Find("Exp"), host::Format("%d/%d", bar->Step, bar->Need));
    panel.Find("Exp/Exp/Image").SetFill(bar->Need == 0 ? 1 : static_cast<double>(bar->Step) / bar->Need);
  }
  if (row.Price) Show(panel.Find("Cousume"), std::to_string(*row.Price));
  if (row.Press) Show(panel.Find("GoBut"), row.Caption);
  panel.Find("GoBut").OnPress(row.Press);
  panel.Find("GoBut").SetCareful(row.Price.has_value());
  if (row.Discount > 0)  // Chinese names the tenths to pay, English the percent saved
    Show(node.Find("Sale"), Tid("TID_UI_Event_Discount", ReadsEnglish() ? 100 - 10 * row.Discount : row.Discount));
  if (row.FullPrice) {
    Show(node.Find("BaseCousume"), std::to_string(*row.FullPrice), "Cousume/Text");
    node.Find("BaseCousume/Cousume/Title").SetText(Tid("TID_UI_Event_FullPrice"));
  }
}

void DrawClaim(Node button, const RewardRow& row) {
  Show(button, Tid("TID_Button_Common_0017"));
  button.SetPicture(TheUI().m_AssetDic.Picture(row.IsGrey ? "Button_xuanze03" : "Button_xuanze02"));
  button.OnPress(row.Press);
}

}  // namespace

host::Template RewardRowForm() { return TheUI().m_AssetDic.Form("EventMissionItem"); }

void DrawRewardRow(Node node, const RewardRow& row, const std::function<Node(Node, const ItemInfo&)>& addItem) {
  node.Find("Name").SetText(row.Title);
  for (const ItemInfo& item : row.Rewards) addItem(node.Find("ItemList/Scroll view"), item).SetScale(0.8);
  node.Find("ItemList").SetScrollOn(row.Rewards.size() > RewardsInSight, false);
  if (row.State != RewardRow::Locked) node.Find("CompleteState").SetText(row.Note);
  switch (row.State) {
    case RewardRow::Open:
      return DrawOpen(node, row);
    case RewardRow::Claimable:
      return DrawClaim(node.Find("ReceiveBut"), row);
    case RewardRow::Covered:
      return Show(node.Find("Mask"), row.Caption);
    case RewardRow::Locked:
      Show(node.Find("OpenTime"), row.Caption, "Day");
      node.Find("OpenTime/Text").SetText(row.Note);
      node.Find("OpenTime/Text").SetActive(!row.Note.empty());
      return;
    case RewardRow::Plain:
      return;
  }
}
