#include "UIScripts/GemBoard.h"

#include <algorithm>
#include <string>
#include <vector>

#include "Common/Records/GemSetInfoData.h"
#include "Common/ShowPart.h"
#include "Data/LDataManager.h"
#include "Excels/Formulas/Gear.h"
#include "Excels/GemTables.h"
#include "Manager/QualityColor.h"
#include "Manager/Widgets.h"
#include "UIScripts/GearList.h"
#include "UIScripts/Screen.h"

namespace {

constexpr int FirstEffect = formula::GemsForFirstEffect, SecondEffect = formula::GemsForSecondEffect;
constexpr int LargeEntries = 3;

void DrawGem(Node slot, const GemstoneRecord& gem) {
  const Node stars = slot.Find("star"), icon = slot.Find("Icon/GemIcon");
  ShowFirst(stars, gem.starLevel);
  Reveal(stars, gem.starLevel > 0);
  slot.Find("Lv/Text").SetText("lv " + std::to_string(gem.level));
  Reveal(slot.Find("Lv"), gem.level > 0);
  SetSprite(icon, Game().GetLNuclearElementConfigByID(gem.gemstoneId).ElementIcon);
  Reveal(icon, true);
  Reveal(slot.Find("Icon/Sign"), false);
}

void DrawSet(Node entry, const GemSuit& set) {
  entry.SetActive(true);
  entry.Find("Title/Text").SetText(Tid(set.name));
  const Node icon = entry.Find("Title/Icon/SetIcon"), button = entry.Find("Btn");
  SetSprite(icon, set.NuclearSetIcon);
  icon.SetMaterial(set.value < FirstEffect ? "UIGray" : "");
  const GemSetInfoData tip{set.Id, set.value};
  const auto explain = [tip, button] {
    OpenWindow(tip);
    TheUI().TieTip(tip.Id, button);
  };
  const auto stop = [tip](bool) { TheUI().CloseTipSoon(tip.Id, tip.Index >= SecondEffect ? 0 : 0.03); };
  button.SetHook({explain, stop, {}});
}

void ShowSetLine(Node line, const std::string& title, int effectId, bool lit) {
  const LNuclearEffectConfig& effect = Game().GetLNuclearEffectConfigByID(effectId);
  line.SetText(title.empty() ? ""
                             : Tid(title) + Tid(effect.NuclearEffectDes, effect.SetEffectParam1.value_or(0),
                                                effect.SetEffectParam2.value_or(0)));
  if (lit) line.SetTint(BlueColor);
}

}  // namespace

std::string GemAmount(int attributeType, double value) {
  using namespace formula::gem_attribute;
  constexpr int Twin = 10;  // each type has a second number
  const bool percent =
      std::ranges::count(std::array<int, 4>{Damage, Protection, Damage + Twin, Protection + Twin}, attributeType);
  return host::ShowNumber(value) + (percent ? "%" : "");
}

void ShowSetLines(Node parent, int set, int worn) {
  const LNuclearSetConfig& row = Game().GetLNuclearSetConfigByID(set);
  ShowSetLine(parent.Find("SetText_2"), row.Set1_Title, row.Set1_NuclearEffectID, worn >= FirstEffect);
  ShowSetLine(parent.Find("SetText_4"), row.Set2_Title, row.Set2_NuclearEffectID, worn >= SecondEffect);
}

// ---- The slots ----

void GemSlots::Start(Node frame) {
  m_Hero = frame.Find("Hero/Icon");
  for (int i = 0; i < Shapes; ++i) {
    m_Slots[i] = frame.Find("Gem" + std::to_string(i + 1));
    SetSprite(m_Slots[i].Find("Icon/Sign"), FirstShapeSign + i);
  }
}

void GemSlots::Draw(const HeroData& hero) {
  SetSprite(m_Hero, hero.Card_Pic);
  for (const Node slot : m_Slots) {
    for (const char* part : {"Icon/GemIcon", "star", "Lv"}) Reveal(slot.Find(part), false);
    Reveal(slot.Find("Icon/Sign"), true);
  }
  for (const GemstoneRecord& gem : hero.gemstoneList)
    if (gem.shape >= 1 && gem.shape <= Shapes) host::Guard([&] { DrawGem(m_Slots[gem.shape - 1], gem); });
}

void GemSlots::Mark(int shape) {
  for (int i = 0; i < Shapes; ++i) Reveal(m_Slots[i].Find("Icon/Image"), i + 1 == shape);
}

void GemSlots::OnPress(const std::function<void(int shape)>& action) {
  for (int i = 0; i < Shapes; ++i) m_Slots[i].Find("Button").OnPress([action, i] { action(i + 1); });
}

// ---- The two pages ----

void GemPages::Start(Node frame, int flipSound) {
  m_Frame = frame;
  m_ShowsSets = m_HasSets = false;
  frame.Find("SetProTitle").SetText(Tid("TID_Hero_GemSets"));
  frame.Find("AddProTitle").SetText(Tid("TID_Hero_GemTotals"));
  frame.Find("NoSet").SetText(Tid("TID_Hero_NoGemSet"));
  for (const char* button : {"LeftBtn", "RightBtn"})
    frame.Find(button).OnPress([this, flipSound] {
      if (flipSound) PlaySound(flipSound);
      Flip();
    });
}

void GemPages::Draw(int heroId) {
  CreatGemstoneSuitListPlane(heroId);
  CreatGemPropertyPlane(heroId);
  ShowPage();
}

void GemPages::Flip() {
  m_ShowsSets = !m_ShowsSets;
  ShowPage();
}

void GemPages::ShowPage() {
  for (const char* part : {"SetPro", "SetProTitle"}) m_Frame.Find(part).SetActive(m_ShowsSets);
  for (const char* part : {"AddPro", "AddProTitle"}) m_Frame.Find(part).SetActive(!m_ShowsSets);
  m_Frame.Find("NoSet").SetActive(m_ShowsSets && !m_HasSets);
}

// Sets with an effect get a large entry, the largest set first; single gems a small one.
void GemPages::CreatGemstoneSuitListPlane(int heroId) {
  std::vector<GemSuit> sets;
  for (const auto& [id, set] : Game().ReturnGemstoneSuitList(heroId)) sets.push_back(set);
  std::ranges::stable_sort(sets, std::greater(), &GemSuit::value);
  m_HasSets = !sets.empty();

  const Node page = m_Frame.Find("SetPro");
  const Node singles = page.Find("SmallItemFrame");
  for (int i = 0; i < LargeEntries; ++i) page.Child(i).SetActive(false);
  for (const Node entry : singles.Children()) entry.SetActive(false);
  int large = 0, small = 0;
  for (const GemSuit& set : sets) {
    if (set.value < FirstEffect) {
      DrawSet(singles.Child(small++ % GemSlots::Shapes), set);
      continue;
    }
    const Node entry = page.Child(large++ % LargeEntries);
    DrawSet(entry, set);
    Reveal(entry.Find("2Set/Activate"), true);
    Reveal(entry.Find("4Set/Activate"), set.value >= SecondEffect);
  }
  singles.SetActive(small > 0);
}

void GemPages::CreatGemPropertyPlane(int heroId) {
  const Node page = m_Frame.Find("AddPro");
  int place = 0;
  for (const GemProperty& total : Game().GetGemPropertyTable(heroId)) {
    Node row = page.Child(++place);
    if (!row) row = AddRow(page.Child(0), page, std::to_string(total.Id));
    row.Find("Text").SetText(total.text);
    row.Find("Value").SetText("+" + GemAmount(total.Id, total.value));
  }
}
