#include "Controller/CardUpgrade/CardUpgradeCtrl.h"
#include "Controller/Gem/GemScreen.h"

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
  PlaySound(sound::Tab);
  m_Slots.Mark(shape);
  const GemstoneRecord* worn = WornGem(Hero().heroId, shape);
  if (!worn) return OpenWindow(GemData{GemData::ByShape, Hero().heroId, shape});
  OpenGemInfo(GemInfoTwoData{{*worn, Hero().heroId, GemMode::Worn, true}});
}
