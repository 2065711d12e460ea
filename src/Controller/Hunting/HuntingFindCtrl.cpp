/*
 * Lets the player pick a team and works out the expected rewards and odds anew whenever the team
 * changes. The picker reports changes through its Changed callback, which leads to SetBaseReward.
 * SetOut sends the chosen heroes with the stage and type from the screen's data, and the same
 * closing steps follow whether the answer comes or is lost.
 */
#include <algorithm>
#include <string>
#include <utility>

#include "Controller/Hunting/HuntDuration.h"
#include "Controller/Hunting/Records.h"
#include "Excels/Formulas/Hunt.h"
#include "Manager/Widgets.h"
#include "TreasureHuntProto.pb.h"
#include "UIScripts/CurrencyBar.h"
#include "UIScripts/IfLost.h"
#include "UIScripts/Screen.h"
#include "View/Hunting/HuntingFindPanel.h"

namespace {

// The player chooses the team for a hunt and sees what its power will bring. The hub stays open beneath.
class HuntingFindCtrl : public Screen<HuntingFindPanel> {
 public:
  using Screen::Screen;

  void OnPostLoad() override {
    SetCurrency(Wealth::None, Wealth::None, Wealth::None);
    LeaveOn(m_View.CancelBut, [] { SetCurrency(Wealth::None, Wealth::None, Wealth::Vigor); });
    OnTap(m_View.DetermineBut, [this] { SetOut(); });
    m_View.FindName.SetText(Tid(Hunt().StageType == 1 ? "TID_UI_HuntingFind_Ruins" : "TID_UI_HuntingFind_Field"));
    m_View.Time.SetText(DurationText(Hunt().TimeType));

    TeamPicker::Setup setup = m_View.Picker();
    // Taken out first, because setup is moved into the picker below and its filters can't be
    // relied on after that.
    const Node all = setup.Filters.front();
    setup.Changed = [this] { SetBaseReward(); };
    setup.OnHold = TeamPicker::Explained::Nobody;
    setup.LeastCells = 10;
    m_Picker.Open(std::move(setup));
    SetBut1(all, false);  // none is marked before the first choice
    // The first preview, for the team that the picker opens with.
    SetBaseReward();
    ReportReady();
  }

 private:
  const HuntingFindData& Hunt() const { return Data<HuntingFindData>(); }

  void SetBaseReward() {
    const int mode = Hunt().StageType, stage = Hunt().TimeType.StageID;
    const auto rewards = formula::HuntRewards(mode, stage, m_Picker.Power());
    const auto odds = formula::HuntOdds(mode, stage, m_Picker.Power(), Game().GetOwnLevel());
    // This runs at every change of the team, so the icons of the last preview go back before new
    // ones are added.
    ReturnWidgets();
    // Rewards beyond the places in the view are left out. The odds have no such limit: each needs
    // a place of its own, as at throws past the last.
    for (size_t i = 0; i < std::min(rewards.size(), m_View.BaseRewards.size()); ++i)
      ShowFind(m_View.BaseRewards[i], rewards[i].Id, "x" + std::to_string(rewards[i].Count));
    for (size_t i = 0; i < odds.size(); ++i)
      ShowFind(m_View.ExtraRewards.at(i), odds[i].Item, std::to_string(odds[i].Percent) + "%");
  }

  void ShowFind(Node place, int item, const std::string& text) {
    place.SetActive(true);
    place.Find("Text").SetText(text);
    AddItemWithoutCount(place.Find("Icon"), item, {.istop = true, .lenth = 45});
  }

  void SetOut() {
    PlaySound(sound::Confirm);
    // An empty team is turned away here, before a request is built.
    if (m_Picker.Members().empty()) return ShowToast(Tid("TID_Tips_Common_0001"));
    tutorial::TreasureHuntRequest request;
    for (const HeroDataPtr& hero : m_Picker.Members()) request.add_heroidlist(hero->id);
    request.set_stageid(Hunt().TimeType.StageID);
    request.set_stagetype(Hunt().StageType);
    const auto backToTheHub = [this] {
      Close();
      CloseWindow(UISessionID::HuntingHome);  // shown anew, it asks for the hunt
      TheUI().GoBack();
    };
    Request(request, backToTheHub, IfLost(backToTheHub));
  }

  TeamPicker m_Picker;
};

}  // namespace

REGISTER_SCREEN(HuntingFindCtrl, HuntingFind);
