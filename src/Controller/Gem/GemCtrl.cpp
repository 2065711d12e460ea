#include "Controller/Gem/GemCtrl.h"

#include <algorithm>
#include <memory>
#include <string>
#include <vector>

#include "Data/LDataManager.h"
#include "Excels/GemTables.h"
#include "Excels/Table.h"
#include "GemstonePutOnProto.pb.h"
#include "Manager/ReEntry.h"
#include "UIScripts/CurrencyBar.h"
#include "UIScripts/GearSwap.h"

void GemCtrl::OnPostLoad() {
  m_SelectIndex = Data<GemData>().SelectIndex;
  m_Slots.Start(m_View.Frame);
  m_Pages.Start(m_View.ProFrame);
  m_Pages.Flip();
  m_List.Start(m_View.List, Tid("TID_Gear_NoGems"), [this](int64_t id) { TapGem(id); });
  BindButtons();
  CoverHeroScreen();
  SetType(Data<GemData>().Type);
  Redraw();
  Listen(EVENT_REENTERED, [this] { Redraw(); });
}

void GemCtrl::HideSession(const UICommonHandler* handler) {
  UncoverHeroScreen();
  GemScreen::HideSession(handler);
}

void GemCtrl::ShowHero(int heroId) {
  PlaySound(sound::Press);
  Close();
  OpenWindow(GemData{m_Type, heroId, m_SelectIndex});
}

void GemCtrl::BindButtons() {
  m_View.LeaveBut.OnPress([this] {
    PlaySound(sound::Press);
    ReturnToHeroScreen(m_SelectIndex);
    CloseWindow(UISessionID::GemCtrlSelectType);
    Close();
  });
  m_View.Root.OnPress(CloseGemInfo);
  m_View.HeroCard.OnPress([this] { ShowStrip(true); });
  m_View.Catcher.OnPress([this] { ShowStrip(false); });
  m_View.ModeBut.OnPress([this] { SetType(m_Type == GemData::ByShape ? GemData::BySet : GemData::ByShape); });
  m_View.ReturnBut.OnPress([this] { ShowSetList(true); });
  for (int i = 0; i < GemSlots::Shapes; ++i) m_View.Shapes[i].OnPress([this, i] { ChangeXingzhuang(i + 1); });
  m_Slots.OnPress([this](int shape) { TapSlot(shape); });
}

void GemCtrl::Redraw() {
  if (!is_shown) return;
  CloseGemInfo();
  SetCurrency(Wealth::None, Wealth::None, Wealth::Linghe);
  ListSets();
  ListGems(m_ListedShape, m_ListedSet);
  m_Slots.Draw(*Game().GetSaveHeroData(ShownHero()));
  m_Pages.Draw(ShownHero());
}

void GemCtrl::ShowStrip(bool shown) {
  SetOwnHeroesSeen(shown);
  m_View.Catcher.SetActive(shown);
}

// ---- What is listed ----

void GemCtrl::SetType(GemData::Mode mode) {
  m_Type = mode;
  const bool byShape = mode == GemData::ByShape;
  m_View.ModeBut.Find("Text").SetText(Tid(byShape ? "TID_Gear_Shape" : "TID_Gear_Set"));
  m_View.ShapeFrame.SetActive(byShape);
  m_View.SetFrame.SetActive(!byShape);
  ShowSetList(!byShape);
  if (byShape) ChangeXingzhuang(m_SelectIndex);
}

void GemCtrl::ChangeXingzhuang(int shape) {
  CloseGemInfo();
  m_SelectIndex = shape;
  ListGems(shape, m_Type == GemData::BySet ? m_SuitType : 0);
  MarkShape(shape);
}

void GemCtrl::MarkShape(int shape) {
  m_Slots.Mark(shape);
  for (int i = 0; i < GemSlots::Shapes; ++i) m_View.Shapes[i].Find("Select").SetActive(i + 1 == shape);
}

void GemCtrl::ListSets() {
  m_View.Sets.DestroyChildren();
  for (const LNuclearSetConfig& set : Game().GetLNuclearSetConfig()) {
    const Node item = AddRow(m_View.SetItem, m_View.Sets, std::to_string(set.Id));
    SetSprite(item.Find("Icon"), set.NuclearSetIcon);
    item.Find("Name").SetText(Tid(set.NuclearSetName));
    ShowSetLines(item, set.Id);
    item.Find("Count/Text").SetText(std::ranges::count(Game().GetGemstoneList(), set.Id, &GemstoneRecord::suitType));
    item.OnPress([this, id = set.Id] { PickSet(id); });
  }
}

void GemCtrl::PickSet(int set) {
  m_SuitType = set;
  m_View.SetTitle.SetText(Tid(Game().GetLNuclearSetConfigByID(set).NuclearSetName));
  ShowSetList(false);
  ListGems(0, set);
  MarkShape(0);
}

void GemCtrl::ShowSetList(bool shown) {
  m_View.SetList.SetActive(shown);
  for (const Node part : {m_View.List, m_View.SetTitle, m_View.ReturnBut}) part.SetActive(!shown);
}

void GemCtrl::ListGems(int shape, int set) {
  m_ListedShape = shape;
  m_ListedSet = set;
  std::vector<GearLook> gems;
  for (const GemstoneRecord& gem : Game().GetGemstoneList())
    if ((!shape || gem.shape == shape) && (!set || gem.suitType == set)) gems.push_back(LookOf(gem));
  m_List.SetPicked({});
  m_List.Show(gems);
}

// ---- Putting on and taking off ----

void GemCtrl::TapSlot(int shape) {
  PlaySound(sound::Tab);
  ChangeXingzhuang(shape);
  if (TheGuide().iSReturnLockScrrrn()) return;  // the card would cover what a lesson points at
  if (const GemstoneRecord* worn = WornGem(ShownHero(), shape))
    OpenGemInfo(GemInfoData{{*worn, ShownHero(), GemMode::TakeOff}});
}

void GemCtrl::TapGem(int64_t id) {
  const GemstoneRecord* gem = Game().GetGemstoneListById(id);
  if (!gem) return;
  m_List.FlipAlone(id);
  CloseGemInfo();
  const GemstoneRecord* worn = WornGem(ShownHero(), gem->shape);
  if (worn) OpenGemInfo(GemInfoTwoData{{*worn, ShownHero(), GemMode::Look}});
  OpenGemInfo(GemInfoData{{*gem, ShownHero(), worn ? GemMode::Replace : GemMode::PutOn}});
}

void GemCtrl::EquipGem(const GemstoneRecord& gem, GemMode mode) {
  if (mode == GemMode::TakeOff) return TakeOff(ShownHero(), gem, [this] { Redraw(); });
  PlaySound(sound::Press);
  const GemstoneRecord* worn = WornGem(ShownHero(), gem.shape);
  tutorial::GemstonePutOnRequest request;
  request.set_heroid(Game().GetSaveHeroData(ShownHero())->id);
  request.set_ongemstoneid(gem.id);
  request.set_shape(gem.shape);
  request.set_offgemstoneid(worn ? worn->id : 0);
  Request(request, [this, request, swap = std::make_shared<GearSwap>(ShownHero())] {
    swap->GemChanged(request.shape(), request.ongemstoneid());
    RefreshHeroScreen();
    Redraw();
  });
}

REGISTER_SCREEN(GemCtrl, Gem);
