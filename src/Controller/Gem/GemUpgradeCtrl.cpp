#include <algorithm>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "Controller/Gear/GearPopups.h"
#include "Controller/Gem/GemScreen.h"
#include "Data/LDataManager.h"
#include "Data/ReadRecord.h"
#include "Excels/Formulas/Gear.h"
#include "Excels/GemTables.h"
#include "GemstoneUpgradeProto.pb.h"
#include "Manager/ReEntry.h"
#include "Manager/Widgets.h"
#include "UIScripts/CurrencyBar.h"
#include "UIScripts/GearList.h"
#include "UIScripts/GemBoard.h"
#include "View/Gem/GemUpgradePlane.h"

namespace {

std::string LevelText(int level) { return std::to_string(level) + "/" + std::to_string(formula::GemTopLevel); }

// One gem devours others of the bag. The screen shows beforehand what they cost and what it will become.
class GemUpgradeCtrl : public GemScreen, public SortedList {
 public:
  using GemScreen::GemScreen;
  UIView& View() override { return m_View; }

  void OnPostLoad() override {
    m_Chosen = Data<GemUpgradeData>();
    m_List.Start(m_View.List, Tid("TID_Gear_NoFodder"), [this](int64_t id) { Tap(id); });
    BindButtons();
    CloseGemInfo();
    CloseWindow(UISessionID::Gem);
    CoverHeroScreen();
    Listen(EVENT_REENTERED, [this] {
      SortBag();  // it has come anew
      FindGem(m_Chosen.heroId, Gem().id) ? Redraw() : Leave();
    });
    host::Guard([this] {
      SortBag();
      Redraw();
    });
  }

  void HideSession(const UICommonHandler* handler) override {
    UncoverHeroScreen();
    CloseWindow(UISessionID::GemUpSelectType);
    GemScreen::HideSession(handler);
  }

  void SetType(int mode) override {
    Game().SelectType = mode;
    SortBag();
    Redraw(0);
  }

  void GemIsLock(int64_t id, bool locked) override {
    m_List.ShowLock(id, locked);
    if (locked && m_List.IsPicked(id)) Flip(id);
  }

 private:
  const GemstoneRecord& Gem() const { return m_Chosen.GemData; }
  bool IsAtTop() const { return Gem().level >= formula::GemTopLevel; }

  void BindButtons() {
    m_View.LeaveBut.OnPress([this] {
      PlaySound(sound::Tab);
      Leave();
    });
    m_View.Root.OnPress(CloseGemInfo);
    m_View.SelectBtn.OnPress([] {
      PlaySound(sound::Press);
      CloseGemInfo();
      OpenWindow(UISessionID::GemUpSelectType);
    });
    m_View.GoBut.OnPress([this] { Confirm(); });
  }

  void Leave() {
    Close();
    if (m_Chosen.IsReturnCard) return ReturnToHeroScreen(0);
    OpenWindow(GemData{GemData::ByShape, m_Chosen.heroId});
  }

  // The bag itself: the gem screen lists in this order afterwards.
  void SortBag() {
    const auto key = Game().SelectType <= 2 ? &GemstoneRecord::starLevel : &GemstoneRecord::level;
    const int direction = Game().SelectType % 2 ? -1 : 1;
    std::ranges::stable_sort(Game().GetGemstoneList(), {},
                             [&](const GemstoneRecord& gem) { return direction * gem.*key; });
    m_View.SelectBtn.Find("Text").SetText(Tid(GemSortNames.at(Game().SelectType - 1)));
  }

  // ---- Drawing ----

  // The gem as it is now, with nothing picked. `added` is for the label of the bar.
  void Redraw(std::optional<int64_t> added = {}) {
    if (const GemstoneRecord* present = FindGem(m_Chosen.heroId, Gem().id)) m_Chosen.GemData = *present;
    SetCurrency(Wealth::None, Wealth::Gold, Wealth::Linghe);
    std::vector<GearLook> fodder;
    for (const GemstoneRecord& gem : Game().GetGemstoneList())
      if (gem.id != Gem().id) fodder.push_back(LookOf(gem));
    m_List.SetPicked({});
    m_List.Show(fodder);
    ShowGem();
    ShowPreview(added);
    m_View.SpTips.SetActive(false);
  }

  void ShowGem() {
    SetSprite(m_View.Icon, Game().GetLNuclearElementConfigByID(Gem().gemstoneId).ElementIcon);
    m_View.Level.Find("OldValue").SetText(LevelText(Gem().level));
    m_View.MasterProItem.Find("Text").SetText(Game().GetGemPropertyType(Gem().attriType));
    m_View.MasterProItem.Find("OldValue").SetText(GemAmount(Gem().attriType, Gem().attriValue));
    size_t place = 0;
    for (const Node row : m_View.Others.Children()) {
      const auto* part = place < Gem().gemstoneAttList.size() ? &Gem().gemstoneAttList[place++] : nullptr;
      row.Find("Text").SetText(part ? Game().GetGemPropertyType(part->attriType) : "");
      row.Find("Value").SetText(part ? GemAmount(part->attriType, part->attriValue) : "");
    }
  }

  formula::Fodder Meal() const {
    formula::Fodder meal;
    for (const int64_t id : m_List.Picked())
      if (const GemstoneRecord* gem = Game().GetGemstoneListById(id))
        meal += formula::GemAsFodder(gem->gemstoneId, gem->level, gem->starLevel);
    return meal;
  }

  void ShowPreview(std::optional<int64_t> added = {}) {
    const formula::Fodder meal = Meal();
    const int level = formula::GemGrown({Gem().level, Gem().exp + meal.Exp}, Gem().starLevel).Level;
    m_View.Gold.SetText(meal.Gold);
    ShowGearExp(m_View.Exp, Gem().exp, meal.Exp ? meal.Exp : added, formula::GemNeed(Gem().level, Gem().starLevel));
    if (IsAtTop()) m_View.Exp.Find("Held").SetFill(1);
    ShowNewValue(m_View.Level, IsAtTop() ? "" : LevelText(level));
    ShowNewValue(m_View.MasterProItem,
                 IsAtTop() ? "" : GemAmount(Gem().attriType, Game().GetGemUpPropertyValue(Gem(), level)));
    m_View.SpTips.SetActive(level % formula::LevelsForSubAttribute == 0 ||
                            level - Gem().level >= formula::LevelsForSubAttribute);
  }

  // ---- Devouring ----

  void Tap(int64_t id) {
    const GemstoneRecord* fodder = Game().GetGemstoneListById(id);
    if (!fodder) return;
    m_List.IsPicked(id) ? CloseGemInfo() : OpenGemInfo(GemInfoData{{*fodder, m_Chosen.heroId, GemMode::Look}});
    if (fodder->gemstonIsLock) return;
    if (IsAtTop()) return Decline("TID_Gear_ThisGemAtTop");
    Flip(id);
  }

  void Flip(int64_t id) {
    m_List.Flip(id);
    ShowPreview();
  }

  void Confirm() {
    CloseGemInfo();
    if (m_List.Picked().empty()) return Decline("TID_Gear_PickGems");
    if (IsAtTop()) return Decline("TID_Gear_GemAtTop");
    if (Game().GetGold() < Meal().Gold) return Decline("TID_Gear_NoGold");
    PlaySound(sound::Press);
    const bool isWorn = m_Chosen.IsPutOn != GemMode::PutOn && m_Chosen.IsPutOn != GemMode::Replace;
    tutorial::GemstoneUpgradeRequest request;
    request.set_id(Gem().id);
    request.set_heroid(isWorn ? Game().GetSaveHeroData(m_Chosen.heroId)->id : 0);
    for (const int64_t id : m_List.Picked()) request.add_gemstoneidlist(id);
    Request(request, [this, request](const auto& answer) {
      for (const int64_t id : request.gemstoneidlist()) Game().SetGemstoneList(id);
      Upgraded(ReadRecord<GemstoneRecord>(answer.gemstone()));
    });
  }

  void Upgraded(const GemstoneRecord& gem) {
    const GemstoneRecord before = std::exchange(m_Chosen.GemData, gem);
    Game().SetHeroGemsItem(m_Chosen.heroId, before.id, gem);
    RefreshHeroScreen();
    if (!is_shown) return;
    if (gem.level <= before.level) return Redraw(0);
    PlayTemporarySound(sound::GemLevelUp);
    SetCurrency(Wealth::None, Wealth::Gold, Wealth::Linghe);
    OpenWindow(GemUpFinishData{m_Chosen, before});
    Close();
  }

  GemUpgradePlane m_View;
  GearList m_List;
  ChosenGem m_Chosen;
};

}  // namespace

REGISTER_SCREEN(GemUpgradeCtrl, GemUpgrade);
