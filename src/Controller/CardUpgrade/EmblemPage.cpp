#include <algorithm>
#include <array>
#include <optional>
#include <utility>

#include "Controller/CardUpgrade/CardUpgradeCtrl.h"
#include "Controller/Emblem/Records.h"
#include "Data/LDataManager.h"
#include "Excels/GemTables.h"
#include "Host/Json.h"
#include "Manager/Widgets.h"

namespace {

// The rows of the four bonuses, by attribute.
constexpr std::array<std::pair<int, const char*>, 4> BonusRows = {
    {{18, "ProItem"}, {15, "ProItem1"}, {16, "ProItem2"}, {17, "ProItem3"}}};
constexpr std::array FlatAttributes = {52, 54, 58, 60, 70, 72, 74, 76, 78, 80};  // all others are percentages

// "12.5%"; none when the emblem lacks that attribute.
std::optional<std::string> AmountOf(const TattooRecord& emblem, int attribute) {
  const auto found = std::ranges::find(emblem.tattoAttriList, attribute, &TattooAttri::attriId);
  if (found == emblem.tattoAttriList.end()) return {};
  return host::ShowNumber(found->attriValue) + (std::ranges::count(FlatAttributes, attribute) ? "" : "%");
}

}  // namespace

void EmblemPage::Start() {
  const auto open = [this](const Destination& screen) {
    if (!m_Screen.Offers(screen.Screen())) return;
    PlaySound(sound::Tab);
    OpenWindow(screen);
  };
  m_View.Emblem.Find("UpgradeBtn").OnPress([this, open] {
    if (Hero().tattooObj.empty()) return m_Screen.Refuse(Tid("TID_Hero_NoEmblem"));
    open(EmblemUpgradeData{Hero().heroId});
  });
  m_View.Emblem.Find("ComposeBtn").OnPress([open] { open(UISessionID::EmblemCompose); });
  for (const char* button : {"Frame/HaveItem/ChangeBtn", "Frame/HaveItem/EmblemBG/ChooseBtn"})
    m_View.Emblem.Find(button).OnPress([this, open] { open(EmblemData{Hero().heroId}); });
}

void EmblemPage::CreateTattooInfo() {
  const TattooRecord* emblem = Hero().tattooObj.empty() ? nullptr : &Hero().tattooObj.front();
  const Node frame = m_View.Emblem.Find("Frame/HaveItem"), stars = frame.Find("star");
  SetSprite(frame.Find("Head/Icon"), Hero().Card_Pic);
  frame.Find("EmblemBG/ChooseBtn").SetActive(!emblem);
  for (const char* part : {"EmblemBG/Icon", "ChangeBtn", "star"}) frame.Find(part).SetActive(emblem != nullptr);
  if (emblem) {
    const LTattooConfig& kind = Game().GetLTattooConfigByID(emblem->tattooId);
    SetSprite(frame.Find("EmblemBG/Icon"), kind.TattooIcon);
    frame.Find("Name/Text").SetText(Tid(kind.TattooName));
    frame.Find("Lv/Text").SetText("lv " + std::to_string(emblem->tattooLevel));
    for (int i = 0; i < stars.ChildCount(); ++i) stars.Child(i).SetActive(i < emblem->tattooStar);
  } else {
    for (const char* text : {"Name/Text", "Lv/Text"}) frame.Find(text).SetText("");
  }
  SetBonuses(emblem);
  SetTattooSkillEffectStr(emblem);
}

void EmblemPage::SetBonuses(const TattooRecord* emblem) {
  const Node rows = m_View.Emblem.Find("ProFrame/AddPro");
  for (const auto& [attribute, row] : BonusRows) {
    const std::optional<std::string> amount = emblem ? AmountOf(*emblem, attribute) : std::nullopt;
    rows.Find(row).Find("Value/OldValue").SetText(amount.value_or(Tid("TID_Hero_NoBonus")));
  }
}

void EmblemPage::SetTattooSkillEffectStr(const TattooRecord* emblem) {
  Node rows = m_View.Emblem.Find("ProFrame/SkillPro");
  for (Node row : rows.Children()) row.SetActive(false);
  const host::Json effects = emblem ? host::TryReadJson(emblem->tattooSkillEffectStr) : host::Json();
  int shown = 0;
  for (const host::Json& effect : effects) {
    if (!effects.is_array() || shown == rows.ChildCount()) break;
    if (!effect.contains("ID") || !effect["ID"].is_number() || !effect.contains("Des")) continue;
    Node row = rows.Child(shown++);
    row.SetActive(true);
    row.Find("Descriptio ").SetText(Tid(host::TextOf(effect, "Des")));
    const std::optional<std::string> amount = AmountOf(*emblem, effect["ID"].get<int>());
    row.Find("Value").SetText(amount ? "+" + *amount : "");
  }
  rows.SetActive(shown > 0);
  m_View.Emblem.Find("ProFrame/NoSkill").SetActive(shown == 0);
}
