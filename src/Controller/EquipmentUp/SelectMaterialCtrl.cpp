#include <algorithm>
#include <string>
#include <utility>
#include <vector>

#include "Controller/CardUpgrade/CardUpgradeCtrl.h"
#include "Controller/CardUpgrade/ItemStock.h"
#include "Data/LDataManager.h"
#include "Excels/StepKey.h"
#include "Excels/Table.h"
#include "Manager/QualityColor.h"
#include "Manager/Widgets.h"
#include "UIScripts/HeroLooks.h"
#include "View/CardUpgrade/SelectMaterialPanel.h"

namespace {

constexpr double Flight = 1;      // seconds of a unit between its row and its place
constexpr double Pause = 0.5;     // for which the screen takes no press then, and the bar stays at an end
constexpr double BarStep = 0.04;  // in one frame

// Lets the player choose the units that an accessory feeds on, and shows what they would do. It sends nothing.
class SelectMaterialCtrl : public Screen<SelectMaterialPanel> {
 public:
  using Screen::Screen;

  void OnPostLoad() override {
    m_View.DetermineBut.OnPress([this] { HandBack(sound::Confirm, NewMaterial); });
    m_View.CancelBut.OnPress([this] { HandBack(sound::Back, Data<SelectMaterialData>().Chosen); });
    MoveAway(UISessionID::CardUpgrade);

    const formula::AccessoryGain now = Gain();
    Preset = now.Level;
    m_View.OldLevel.SetText(LevelText(now.Level));
    for (const Node bar : {m_View.NewEXP, m_View.AddEXP}) bar.SetFill(FillOf(now.Exp, now.Need));
    for (const int unit : Data<SelectMaterialData>().Chosen.value_or(std::vector<int>())) Place(unit);
    SetMatters();
    SetExpSpill();
    m_View.Root.OnFrame([this](double) {
      const double fill = m_View.AddEXP.Fill();
      m_View.AddEXP.SetFill(fill + std::clamp(ShowValueImg - fill, -BarStep, BarStep));
    });
  }

  void HideSession(const UICommonHandler* handler) override {
    MoveBack(UISessionID::CardUpgrade);
    Screen::HideSession(handler);
  }

 private:
  const EquipRecord& Accessory() const { return Data<SelectMaterialData>().Piece; }
  const LEquipQualityConfig& Quality() const {
    return Game().GetEquipQualityConfigByID(StepKey(Accessory().equipId, Accessory().qualityLevel));
  }
  formula::AccessoryGain Gain() const {
    return formula::FeedAccessory(Quality(), Accessory().level, Accessory().exp, NewMaterial);
  }
  std::string LevelText(int level) const { return OutOf(level, static_cast<int>(Quality().LevelUp)); }
  int64_t Left(int item) const { return Game().GetItemCount(item) - std::ranges::count(NewMaterial, item); }

  void HandBack(int voice, const MaterialList& chosen) {
    PlaySound(voice);
    if (const auto screen = TheHeroScreen()) screen->SetMaterials(chosen);
    Close();
  }

  // ---- The rows ----

  void SetMatters() {
    for (const LItemConfig& row : Game().GetItemTable())
      if (row.Class == Data<SelectMaterialData>().Class) m_Kinds.push_back(&row);
    std::ranges::stable_sort(m_Kinds, {}, &LItemConfig::Sequence);
    m_Kinds.resize(std::min(m_Kinds.size(), m_View.Matters.size()));
    for (size_t i = 0; i < m_View.Matters.size(); ++i) {
      m_View.Matters[i].SetActive(i < m_Kinds.size());
      if (i < m_Kinds.size()) SetOneMatter(m_View.Matters[i], *m_Kinds[i]);
    }
  }

  void SetOneMatter(Node row, const LItemConfig& item) {
    row.Find("Name").SetText(Tid(item.ItemName));
    SetItemTxtColor(row.Find("Name"), item.QualityLevel);
    row.Find("Exp").SetText(item.UseGet.value_or(0));
    GetMgr(mgr_name::PrefabManager).SetQualityLevel_111_130ByItem(row.Find("Quality"), item.QualityLevel);
    SetSprite(row.Find("Icon"), item.ItemIcon);
    row.Find("AddBut").OnPress([this, id = item.Id] { AddTopMatter(id); });
  }

  // Where the units of an item come from and go back to.
  Node HomeOf(int item) const {
    const auto kind = std::ranges::find(m_Kinds, item, &LItemConfig::Id);
    return m_View.Matters[kind == m_Kinds.end() ? 0 : kind - m_Kinds.begin()].Find("Icon");
  }

  // ---- The units ----

  Node Place(int item) {
    const LItemConfig& row = Game().GetItemConfigByID(item);
    const Node widget = TheUI().m_AssetDic.Form("Item").Create(m_View.Root);
    GetMgr(mgr_name::PrefabManager)
        .SetItemByItem(widget, m_View.Materials.at(NewMaterial.size()), row.ItemIcon, row.QualityLevel,
                       {[this, widget](Node) { Ranks(widget); }, {}});
    NewMaterial.push_back(item);
    m_Widgets.push_back(widget);
    return widget;
  }

  void AddTopMatter(int item) {
    if (Left(item) <= 0) return ShowSources(item, NewType::Equipment);
    if (Gain().AtCap) return ShowToast(Tid("TID_Des_SelectMaterial_001"));
    if (NewMaterial.size() == formula::AccessoryGain::MostUnits) return;
    PlaySound(sound::Press);
    Lock();
    const Node widget = Place(item);
    widget.SetWorldPos(HomeOf(item).WorldPos());
    widget.GlideTo(widget.Parent(), Flight, host::Clock::Game);
    SetExpSpill();
  }

  // Takes a unit out; those behind it move up.
  void Ranks(Node widget) {
    const auto place = std::ranges::find(m_Widgets, widget) - m_Widgets.begin();
    if (place == std::ssize(m_Widgets)) return;
    Lock();
    widget.GlideTo(HomeOf(NewMaterial[place]), Flight, host::Clock::Game);
    After(Pause, [widget] { widget.Destroy(); });
    NewMaterial.erase(NewMaterial.begin() + place);
    m_Widgets.erase(m_Widgets.begin() + place);
    for (size_t i = place; i < m_Widgets.size(); ++i) {
      const host::Vec2 from = m_Widgets[i].WorldPos();
      m_Widgets[i].SetParent(m_View.Materials[i]);
      m_Widgets[i].SetWorldPos(from);
      m_Widgets[i].GlideTo(m_View.Materials[i], Flight, host::Clock::Game);
    }
    SetExpSpill();
  }

  void Lock() {
    m_View.Lock.SetActive(true);
    After(Pause, [this] { m_View.Lock.SetActive(false); });
  }

  // ---- The preview ----

  void SetExpSpill() {
    for (size_t i = 0; i < m_Kinds.size(); ++i) {
      const Node row = m_View.Matters[i];
      ShowStock(row.Find("Quality"), row.Find("Icon"), row.Find("Count"), Left(m_Kinds[i]->Id));
    }
    const formula::AccessoryGain gain = Gain();
    m_View.EXPValue.SetText(OutOf(gain.Exp, gain.Need));
    m_View.NewLevel.SetText(LevelText(gain.Level));
    ShowAmount(m_View.Gold, std::to_string(gain.Gold), gain.Gold > Game().GetGold());

    const auto settle = [this, gain] {
      m_View.NewEXP.SetActive(gain.Level == Accessory().level);
      ShowValueImg = FillOf(gain.Exp, gain.Need);
    };
    Timer.Cancel();
    const int before = std::exchange(Preset, gain.Level);
    if (gain.Level == before) return settle();
    // Over a border between levels the bar runs to its end, and goes on from the other one.
    const bool up = gain.Level > before;
    for (const Node part : {m_View.Arrow, m_View.NewLevel}) part.SetActive(up);
    ShowValueImg = up ? 1 : 0;
    Timer.Once(host::Clock::Game, Pause, [this, up, settle] {
      m_View.AddEXP.SetFill(up ? 0 : 1);
      settle();
    });
  }

  std::vector<const LItemConfig*> m_Kinds;  // by row
  std::vector<int> NewMaterial;             // the units by place
  std::vector<Node> m_Widgets;              // that show them
  int Preset = 0;                           // the level of the last preview
  double ShowValueImg = 0;                  // where its bar is going
  ScreenTimer Timer{*this};
};

}  // namespace

REGISTER_SCREEN(SelectMaterialCtrl, SelectMaterial);
