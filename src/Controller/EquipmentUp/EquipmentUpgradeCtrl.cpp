#include "Controller/CardUpgrade/CardUpgradeCtrl.h"
#include "HeroEquipLevelUpProto.pb.h"
#include "HeroEquipOneKeyUpProto.pb.h"
#include "RefreshHeroProto.pb.h"
#include "UIScripts/HeroLooks.h"

void EquipmentUpgradeCtrl::Start(const Piece& piece) {
  Open(m_View.UpDown, "TipsOpen");
  ShowNumbers(piece, OutOf(piece.level, piece.Cap()));
  m_View.UpGold.SetText(piece.NextLevel().EquipQuality);
  NowShengJi_AllUp = true;
  m_View.UpLeftBut.OnPress([this, type = piece.Type] { RaiseToTop(Present(type)); });
  m_View.UpRightBut.OnPress([this, type = piece.Type] { RaiseOnce(Present(type)); });
}

void EquipmentUpgradeCtrl::RaiseOnce(const Piece& piece) {
  if (!HasGold(piece.NextLevel().EquipQuality)) return;
  PlaySound(sound::Confirm);
  m_Screen.Ask(piece.Request<tutorial::HeroEquipLevelUpRequest>(), [this] { Raised(); });
}

void EquipmentUpgradeCtrl::RaiseToTop(const Piece& piece) {
  if (!HasGold(piece.NextLevel().EquipQuality) || !std::exchange(NowShengJi_AllUp, false)) return;
  PlaySound(sound::Confirm);
  m_Screen.Ask(piece.Request<tutorial::HeroEquipOneKeyUpRequest>(), [this] { Raised(); });
}

void EquipmentUpgradeCtrl::Raised() {
  m_View.Root.Trigger("EQAttChange");
  m_Screen.RefreshEqu();
  PlayTemporarySound(sound::EquipmentLevelUp);
  host::After(1, [] { TheGuide().CompleteStep(Finish::EquipmentLevelUp); });
}
