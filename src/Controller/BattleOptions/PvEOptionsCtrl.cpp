/*
 * Lets the player put together a team of up to five, from the hero grid or from a saved preset.
 * The picker holds the current choice; this screen feeds it the sorted heroes, the rule for
 * refusing one, and the last team of the level type. Tabs filter the grid or swap it for the list
 * of presets, and using a preset replaces the picker's choice. The way out runs through the
 * callbacks in the screen's data, which receive the team or learn of the cancel.
 */
#include <algorithm>
#include <tuple>

#include "Controller/BattleOptions/Records.h"
#include "Data/LDataManager.h"
#include "Data/TeamStore.h"
#include "Debug/Log.h"
#include "Excels/LevelTables.h"
#include "Manager/Widgets.h"
#include "UIScripts/GreyWhileLocked.h"
#include "UIScripts/Screen.h"
#include "UIScripts/TeamPicker.h"
#include "View/BattleOptions/PvEOptionsPanel.h"

namespace {

constexpr int AllTab = 0, PresetsTab = 4;

// The player chooses the team for a battle. Who opened the screen gets it and keeps it.
class PvEOptionsCtrl : public Screen<PvEOptionsPanel> {
 public:
  using Screen::Screen;

  void OnPostLoad() override {
    MoveAway(UISessionID::MainPage);
    m_Type = AllTab;
    SetBut1(m_View.Tabs[AllTab], true);
    GreyWhileLocked(m_View.Tabs[PresetsTab], feature::Presets);
    // The picker asks back through Refusal for a hero's mark and reports through Changed, which
    // keeps the shown power in step with the team.
    m_Picker.Open({.Root = m_View.Root,
                   .Places = m_View.Places,
                   .Scroll = m_View.AllHero,
                   .Grid = m_View.All,
                   .Heroes = Heroes(),
                   .Refusal = [this](const HeroData& hero) { return Refusal(hero); },
                   .Changed = [this] { m_View.FC.SetText(m_Picker.Power()); }});
    ShowPresets();
    m_Picker.Use(LastTeam());

    for (int tab = AllTab; tab <= PresetsTab; ++tab) OnTap(m_View.Tabs[tab], [this, tab] { ChooseTab(tab); });
    OnTap(m_View.DetermineBut, [this] { Determine(); });
    OnTap(m_View.CancelBut, [this] { Cancel(); });
    After(1, [this] { ReportReady(); });
  }

  void HideSession(const UICommonHandler* handler) override {
    // Undoes the MoveAway of OnPostLoad; without it the main page would stay out of sight.
    MoveBack(UISessionID::MainPage);
    Screen::HideSession(handler);
  }

 private:
  const PvEOptionsData& Options() const { return Data<PvEOptionsData>(); }

  // ---- Who may fight ----

  bool IsFallen(const HeroData& hero) const { return Options().DeadHeroes.contains(hero.id); }

  CardMark Refusal(const HeroData& hero) const {
    // Fallen is tested first, so it wins over a hero who also misses the level's demands. Both
    // limits are inclusive: a level 20 hero passes a CardLv of 20.
    if (IsFallen(hero)) return CardMark::Fallen;
    if (!Options().LevelId) return CardMark::None;
    const LLevelConfig& level = Game().GetLevelConfigByID(Options().LevelId);
    const bool admitted = hero.level >= level.CardLv && hero.qualityLevel >= level.CardQuality;
    return admitted ? CardMark::None : CardMark::NotAdmitted;
  }

  std::vector<HeroDataPtr> Heroes() const {
    std::vector<HeroDataPtr> heroes;
    for (const auto& [id, hero] : Game().GetSaveHeroList()) heroes.push_back(hero);
    std::ranges::sort(heroes, {}, [this](const HeroDataPtr& hero) {
      // Tuples compare from left to right and false sorts before true, so the fallen come last
      // whatever their strength. The minus signs put high values first; the hero id settles full
      // ties and keeps the order stable between openings.
      return std::tuple(IsFallen(*hero), -hero->fc, -hero->starLevel, -hero->level, -hero->qualityLevel, hero->heroId);
    });
    return heroes;
  }

  LineUp LastTeam() const {
    LineUp team{};
    if (!Options().LevelType) return team;
    // Stored places count from 1 and the array from 0, so place 3 fills team[2]. Places outside
    // the array are dropped, and unfilled ones stay 0, which means empty.
    for (const auto& [place, hero] : GetCorpData(Game().GetLevelTypeConfig(Options().LevelType)))
      if (place >= 1 && place <= static_cast<int>(team.size())) team[place - 1] = hero;
    return team;
  }

  // ---- Saved teams ----

  // The strongest first.
  void ShowPresets() {
    std::vector<std::pair<int64_t, const TeamsRecord*>> presets;
    for (const auto& [id, preset] : Game().GetCorpsPresetList()) {
      int64_t power = 0;
      // Ids without a saved hero add nothing to the power.
      for (const int id : preset.teamsHeroIds)
        if (const HeroDataPtr hero = Game().GetSaveHeroData(id)) power += hero->fc;
      presets.emplace_back(power, &preset);
    }
    // Presets of equal power keep the order of the stored list.
    std::ranges::stable_sort(presets, std::greater(), &std::pair<int64_t, const TeamsRecord*>::first);
    for (const auto& [power, preset] : presets) SetCorp(*preset, power);
    m_View.NoCorps.SetActive(presets.empty());
    m_View.PresetsTip.SetActive(!Game().GetLUpgradeConfigUnlockBool(feature::Presets));
  }

  void SetCorp(const TeamsRecord& preset, int64_t power) {
    const Node entry = AddRow(m_View.CorpList.Child(0), m_View.CorpList, "Corp" + std::to_string(preset.id));
    entry.Find("Name").SetText(preset.teamsName);
    entry.Find("FCText").SetText(Tid("TID_UI_Card_0007"));
    entry.Find("FC").SetText(power);
    for (size_t place = 0; place < preset.teamsHeroIds.size(); ++place)
      if (const HeroDataPtr hero = Game().GetSaveHeroData(preset.teamsHeroIds[place]))
        MarkCard(NewHeroCard(entry.Find("Corp/Hero" + std::to_string(place + 1)), *hero), Refusal(*hero));
    // The ids are copied into the handler, so a later tap does not depend on the preset record.
    OnTap(entry.Find("UseBut"), [this, heroes = preset.teamsHeroIds] { UseCorps(heroes); });
  }

  // Those behind a fallen hero move up.
  void UseCorps(const std::vector<int>& heroes) {
    PlaySound(sound::Press);
    LineUp team{};
    size_t members = 0;
    for (const int id : heroes) {
      const HeroDataPtr hero = Game().GetSaveHeroData(id);
      // Empty places close up as well: 11, 0, 12, 13 with 12 fallen becomes 11, 13, 0, 0, 0. The
      // check on members keeps a longer preset from writing past the team.
      if (id && !(hero && IsFallen(*hero)) && members < team.size()) team[members++] = id;
    }
    m_Picker.Use(team);
  }

  // ---- Tabs and the way out ----

  void ChooseTab(int tab) {
    if (m_Type == tab) return;
    m_Type = tab;
    PlaySound(sound::Tab);
    if (tab == PresetsTab) {
      // m_Type is set by now, and ShowTab reads it when the unlock check calls back. The picker's
      // filter is left alone, since this tab shows no grid.
      Game().GetLUpgradeConfigUnlock(feature::Presets, [this] { ShowTab(); });
      return;
    }
    m_Picker.Filter(tab);
    ShowTab();
  }

  void ShowTab() {
    m_View.Corps.SetActive(m_Type == PresetsTab);
    m_View.AllHero.SetActive(m_Type != PresetsTab);
    for (int tab = AllTab; tab <= PresetsTab; ++tab) SetBut1(m_View.Tabs[tab], tab == m_Type);
  }

  // Both leave the way back before they call: the caller may open its own screen anew.
  void Cancel() {
    PlaySound(sound::Back);
    TheUI().PopTop();
    if (Options().theCallBackCancel) Options().theCallBackCancel();
    // The callback runs before Close because it is read from this screen's data. ShowTop comes
    // last, when this screen has closed and the caller has had its say.
    Close();
    TheUI().ShowTop();
  }

  void Determine() {
    const LineUp team = m_Picker.Team();
    TheUI().PopTop();
    // Called without a check, unlike the cancel callback, so whoever opens this screen must set
    // it. The team was copied out of the picker beforehand.
    Options().theCallBackDetermine(team);
    Log::Info("IdList", team[0], team[1], team[2], team[3], team[4]);
    PlaySound(sound::Confirm);
    Close();
  }

  TeamPicker m_Picker;
  int m_Type = AllTab;
};

}  // namespace

REGISTER_SCREEN(PvEOptionsCtrl, PvEOptions);
