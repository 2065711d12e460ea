#include <optional>
#include <set>

#include "Common/ShowPart.h"
#include "Controller/CardUpgrade/CardUpgradeCtrl.h"
#include "Data/LDataManager.h"
#include "Excels/StepKey.h"
#include "Manager/QualityColor.h"
#include "Manager/Widgets.h"
#include "UIScripts/CurrencyBar.h"
#include "UIScripts/HeroLooks.h"

namespace {

constexpr int PiecesForQuality = 4;  // above the hero's own

// The frame of a quality's band, from the family of that name. A quality outside the scale changes nothing.
void SetFrame(Node image, const std::string& family, int quality) {
  if (const int band = QualityBand(quality))
    image.SetPicture(TheUI().m_AssetDic.Picture(family + std::to_string(band - 1)));
}

// The player's level that opens the slot, while it is locked.
std::optional<int> LockedUntil(int type) {
  const int needed = type == slot::AttackAccessory ? feature::AttackAccessory : feature::DefenceAccessory;
  if (!formula::IsAccessory(type) || !Game().GetLUpgradeConfigUnlockBool(needed)) return {};
  return Game().GetLUpgradeConfigUnlockLv(needed);
}

}  // namespace

void EquipmentPage::Start() {
  for (int type = slot::Weapon; type <= slot::DefenceAccessory; ++type)
    m_View.Pieces[type - 1].Find("But").OnPress([this, type] { Press(type); });
}

// ---- Slots and gauge ----

void EquipmentPage::SetEquipment1() {
  const std::set<int> canRaise = Game().GetitemByEquipmentByHeroId(Hero().heroId);
  int above = 0;
  for (const EquipRecord& piece : Hero().equipList) {
    const int type = Game().GetEquipConfigByID(piece.equipId).Type;
    SetSlot(type, piece, canRaise.contains(type));
    if (piece.qualityLevel > Hero().qualityLevel) ++above;
  }
  SetGauge(above);
}

void EquipmentPage::SetSlot(int type, const EquipRecord& piece, bool canRaise) {
  const Node widget = m_View.Pieces.at(type - 1);
  SetFrame(widget.Find("ItemBg"), "Zhuangbei_xiao_", piece.qualityLevel);
  widget.Find("Lv").SetText(GradeText(piece.qualityLevel));
  Reveal(widget.Find("BG"), GetFrameLv(piece.qualityLevel) > 0);
  SetSprite(widget.Find("Item/Icon"), Game().GetEquipStarConfigByID(StepKey(piece.equipId, piece.starLevel)).icon);
  Reveal(widget.Find("Lock"), LockedUntil(type).has_value());
  const Node dot = widget.Find("Prompt");
  Reveal(dot, canRaise);
  dot.Trigger(canRaise && m_Screen.WasPressed(NewType::Equipment) ? "Throb" : "Still");
}

void EquipmentPage::SetGauge(int above) {
  const bool full = above >= PiecesForQuality;
  const int next = Hero().qualityLevel + 1;
  SetFrame(m_View.Equipment1_7_Exp, "Zhuangbei_da_", next);
  m_View.Equipment1_7_Exp.SetFill(FillOf(above, PiecesForQuality));
  const Node count = m_View.Equipment1_7.Find("Text2");
  count.SetText(QualityBand(next) ? OutOf(above, PiecesForQuality) : "MAX");
  count.SetActive(!full);
  m_View.Equipment1_7.Find("Text1").SetActive(!full);
  m_View.Equipment1_7.Find("Lv").SetActive(full);
  if (full)
    m_View.Equipment1_7_Exp.OnPress([this] { m_Screen.OpenAbove(CardUpQualityConsumeData{Hero().heroId}); });
  else
    m_View.Equipment1_7_Exp.OnPress({});
}

void EquipmentPage::Press(int type) {
  if (type != m_Selected) {
    if (const auto level = LockedUntil(type)) {
      PlaySound(sound::Press);
      return ShowToast(Tid("TID_UI_Common_0101", *level));
    }
    PlaySound(sound::Tab);
    Select(type);
  }
  m_Screen.After(0.5, [this] { m_Screen.ReportReady(); });
}

// ---- The selected piece ----

void EquipmentPage::Select(int type) {
  m_Selected = type;
  for (int i = 0; i < std::ssize(m_View.Pieces); ++i) Reveal(m_View.Pieces[i].Find("Choice"), i + 1 == type);
  SetEquipmentDataPlane();
}

void EquipmentPage::SetEquipmentDataPlane() {
  const Piece piece = Piece::Of(Hero().heroId, m_Selected);
  SetSprite(m_View.ED_EquipmentPre, piece.Star.icon);
  m_View.ED_Name.SetText(Tid(piece.Star.EquipName) + GradeText(piece.qualityLevel));
  if (const auto color = GetColorByQuality(piece.qualityLevel)) m_View.ED_Name.SetTint(*color);
  SetCurrency(Wealth::None, Wealth::Gold,
              m_Selected == slot::AttackAccessory    ? Wealth::JingJiBi
              : m_Selected == slot::DefenceAccessory ? Wealth::YuanZhengBi
                                                     : Wealth::Gem);
  if (piece.level < piece.Cap())
    formula::IsAccessory(m_Selected) ? AUp.Start(piece) : EUp.Start(piece);
  else
    formula::IsAccessory(m_Selected) ? AQUp.Start(piece) : EQUp.Start(piece);
}
