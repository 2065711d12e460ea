#include <algorithm>

#include "Controller/CardUpgrade/CardUpgradeCtrl.h"
#include "Controller/Gem/Records.h"

void GemPage::Start() {
  m_Slots.Start(m_View.Gem.Find("Frame"));
  m_Pages.Start(m_View.Gem.Find("ProFrame"), sound::Tab);
  m_Slots.OnPress([this](int shape) { OpenSlot(shape); });
  m_View.Gem.Find("ChangeBtn").OnPress([this] { m_Screen.OpenAbove(GemCtrlSelectTypeData{Hero().heroId}); });
  m_View.Gem.Find("PokedexBtn").OnPress([this] { m_Screen.OpenAbove(UISessionID::GemPokedex); });
}

void GemPage::SetGem() {
  m_Slots.Draw(Hero());
  m_Pages.Draw(Hero().heroId);
}

void GemPage::OpenSlot(int shape) {
  if (!m_Screen.Offers(UISessionID::Gem)) return;
  PlaySound(sound::Tab);
  m_Slots.Mark(shape);
  const auto worn = std::ranges::find(Hero().gemstoneList, shape, &GemstoneRecord::shape);
  if (worn == Hero().gemstoneList.end()) return OpenWindow(GemData{GemData::ByShape, Hero().heroId, shape});
  CloseGemInfoTwoPlane();
  OpenWindow(GemInfoTwoData{*worn, Hero().heroId, GemInfoTwoData::Worn, true});
}

void GemPage::CloseGemInfoTwoPlane() {
  if (TheUI().IsShownScene(UISessionID::GemInfoTwo)) CloseWindow(UISessionID::GemInfoTwo);
}
