#include "Manager/Widgets.h"

#include <array>
#include <map>

#include "Common/Ids.h"
#include "Data/LDataManager.h"
#include "Debug/Log.h"
#include "Excels/HeroTables.h"
#include "Excels/ItemTables.h"
#include "Excels/Table.h"
#include "Framework/FWFacade.h"
#include "Manager/LPrefabManager.h"
#include "Manager/QualityColor.h"
#include "Manager/Texts.h"
#include "Manager/UIManager.h"

namespace {
AssetDictionary& Assets() { return TheUI().m_AssetDic; }

void ShowSelected(Node tab, bool selected, std::array<const char*, 2> pictures) {
  tab.SetPicture(Assets().Picture(pictures[selected]));
  const Node label = tab.TryFind("Text");
  selected ? label.SetTint(BlackColor) : label.ResetTint();
}

}  // namespace

Node newObjectSetParent(int resId, Node parent, bool removeOld) {
  if (removeOld) parent.Child(0).Destroy();
  return Assets().Create(resId, parent);
}

Node newObjectSetParentByString(std::string_view name, Node parent, bool removeOld) {
  if (removeOld) parent.Child(0).Destroy();
  return Assets().Form(name).Create(parent);
}

void SetBackground(Node parent, int index) {
  constexpr int FirstPlain = 50100000;
  newObjectSetParent(index >= 0 && index <= 3 ? FirstPlain + index : index, parent).MoveFirst();
}

void SetSprite(Node image, int resId) {
  if (image && resId) image.SetPicture(Assets().Picture(resId));
}

void CreatIconPreFer(int headId, Node head) {
  for (const LHeadSetConfig& row : Game().GetLHeadSetConfig())
    if (row.HeadId == (headId ? headId : 1001)) head.SetPicture(Assets().Picture(row.HeadResID));
}

void SetBut1(Node tab, bool selected) { ShowSelected(tab, selected, {"Button_xiao_01", "Button_xiao_02"}); }
void SetWideBut(Node tab, bool selected) { ShowSelected(tab, selected, {"Button_xuanze01", "Button_xuanze02"}); }

void PackItem(Node widget, int64_t count, const LItemConfig& item) {
  const Node content = widget.Find("Content"), text = content.Find("Text"), icon = content.Find("imgIcon");
  content.SetActive(true);
  text.SetActive(count > 1);
  text.SetText(count);
  for (const Node frame : {content.Find("imgFrame"), icon})
    GetMgr(mgr_name::PrefabManager).SetQualityLevel_111_120ByItem(frame, item.QualityLevel);
  icon.DestroyChildren();
  newObjectSetParent(item.ItemIcon, icon).SetName("icon");
}

void play_open_window_anim(Node window, const UIAnimHandler& handler) {
  if (handler.before_handler) handler.before_handler();
  window.SetScale(0);
  window.ScaleTo(1, 0.2, host::Clock::Real, handler.after_handler);
}

std::string GetCurrencyPrompt(int itemId) {
  using namespace item_class;
  static const std::map<int, const char*> names = {
      {Energy, "TID_Data_ItemName_0201002"},          {SkillPoints, "TID_Data_ItemName_0201003"},
      {Vigour, "TID_Data_ItemName_0201007"},          {Gold, "TID_Data_ItemName_0200001"},
      {Diamonds, "TID_Data_ItemName_0200000"},        {ArenaCoins, "TID_Data_ItemName_0200002"},
      {ExpeditionCoins, "TID_Data_ItemName_0200003"}, {ChallengeCoins, "TID_Data_ItemName_0200004"},
      {SpeedUpTool, "TID_Data_ItemName_0300004"}};
  const auto name = names.find(Game().GetItemConfigByID(itemId).Class);
  return name == names.end() ? "" : Tid(name->second);
}

void SetCostTypeIconByItem(Node image, int itemId) {
  const auto& item = Game().GetItemConfigByID(itemId);
  if (item.ItemMiniIcon)
    image.SetPicture(Assets().Picture(item.ItemMiniIcon));
  else
    Log::Error("此货币没有图标", itemId, item.Class);
}
