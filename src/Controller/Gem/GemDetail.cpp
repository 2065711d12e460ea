#include "Controller/Gem/GemDetail.h"

#include <algorithm>
#include <utility>

#include "Data/LDataManager.h"
#include "Excels/Formulas/Gear.h"
#include "Excels/GemTables.h"
#include "GemstoneLockProto.pb.h"
#include "Manager/ReEntry.h"
#include "UIScripts/GemBoard.h"

void GemDetail::Show(const ChosenGem& chosen, bool lightsSet) {
  m_Chosen = chosen;
  m_View.ShowLock(chosen.GemData.gemstonIsLock);
  m_View.LockBtn.SetActive(true);
  m_View.LockBtn.OnPress([this] { ToggleLock(); });
  Listen(EVENT_REENTERED, [this] { Close(); });
  host::Guard([&] { DrawCard(lightsSet); });  // a gem that can't be drawn can still be taken off
}

void GemDetail::DrawCard(bool lightsSet) {
  const GemstoneRecord& gem = m_Chosen.GemData;
  const auto& worn = Game().GetSaveHeroDataGemstoneList(m_Chosen.heroId);
  m_View.Show(gem, lightsSet ? static_cast<int>(std::ranges::count(worn, gem.suitType, &GemstoneRecord::suitType)) : 0);
  const bool isOnlyFodder = Game().GetLNuclearElementConfigByID(gem.gemstoneId).ElementShape > GemSlots::Shapes;
  if (!isOnlyFodder) m_View.ShowAttributes(gem);
}

void GemDetail::Offer(Node button, std::function<void()> action) {
  m_View.Buttons.SetActive(true);
  button.SetActive(true);
  button.OnPress(std::move(action));
}

void GemDetail::OfferUpgrade() {
  Offer(m_View.UpgradeBtn, [this] {
    if (m_Chosen.GemData.level >= formula::GemTopLevel) return Decline("TID_Gear_AtTop");
    PlaySound(sound::Press);
    OpenWindow(GemUpgradeData{m_Chosen});
  });
}

void GemDetail::ToggleLock() {
  const int64_t id = m_Chosen.GemData.id;
  const bool locked = !m_Chosen.GemData.gemstonIsLock;
  PlaySound(locked ? sound::Press : sound::Tab);
  tutorial::GemstoneLockRequest request;
  request.set_id(id);
  request.set_gemstonelock(locked);
  Request(request, [this, id, locked] {
    m_Chosen.GemData.gemstonIsLock = locked;
    Game().SetGemsItemGemstonIsLock(id, locked);
    for (const std::string_view below : {UISessionID::Gem, UISessionID::GemUpgrade})
      if (const auto screen = TheUI().Shown<GemScreen>(below)) screen->GemIsLock(id, locked);
    m_View.ShowLock(locked);
  });
}
