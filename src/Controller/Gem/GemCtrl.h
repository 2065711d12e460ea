#pragma once
#include "Controller/Gem/GemScreen.h"
#include "UIScripts/GearList.h"
#include "UIScripts/GemBoard.h"
#include "UIScripts/OwnHeroes.h"
#include "View/Gem/GemPlane.h"

// The gems that one hero wears, beside those of the bag, which it lists by shape or by set. A tap on a gem opens its
// details; their buttons come back here.
class GemCtrl : public GemScreen, public HeroScreen {
 public:
  using GemScreen::GemScreen;
  UIView& View() override { return m_View; }
  void OnPostLoad() override;
  void HideSession(const UICommonHandler* handler) override;
  int ShownHero() const override { return Data<GemData>().heroId; }
  void ShowHero(int heroId) override;

  void EquipGem(const GemstoneRecord& gem, GemMode mode);
  void GemIsLock(int64_t id, bool locked) override { m_List.ShowLock(id, locked); }

 private:
  void BindButtons();
  void Redraw();
  void ShowStrip(bool shown);
  void SetType(GemData::Mode mode);
  void ChangeXingzhuang(int shape);
  void MarkShape(int shape);
  void ListSets();
  void PickSet(int set);
  void ShowSetList(bool shown);
  void ListGems(int shape, int set);
  void TapSlot(int shape);
  void TapGem(int64_t id);

  GemPlane m_View;
  GemSlots m_Slots;
  GemPages m_Pages;
  GearList m_List;
  GemData::Mode m_Type = GemData::ByShape;
  int m_SelectIndex = 1;                   // the shape that was selected last
  int m_SuitType = 0;                      // the set that was picked last
  int m_ListedShape = 0, m_ListedSet = 0;  // 0: any
};
