#include <algorithm>
#include <string>
#include <utility>

#include "AddTeamsProto.pb.h"
#include "Controller/Corps/Records.h"
#include "Controller/POP/Records.h"
#include "Controller/POP/TeamName.h"
#include "DeleteTeamsProto.pb.h"
#include "UIScripts/IfLost.h"
#include "UIScripts/Screen.h"
#include "UpdateTeamsProto.pb.h"
#include "View/Corps/CorpsFormationPanel.h"

namespace {

void FetchPresets() { Game().GetCorpsPresetGetRequest(); }

// The editor of one saved team. A team that is confirmed without heroes is deleted.
class CorpsFormationCtrl : public Screen<CorpsFormationPanel> {
 public:
  using Screen::Screen;

  void OnPostLoad() override {
    LeaveOn(m_View.CancelBut);
    OnTap(m_View.DetermineBut, [this] { Determine(); });
    OnTap(m_View.NameBut, [this] { AskForName(); });

    TeamPicker::Setup setup = m_View.Picker();
    setup.Changed = [this] { m_View.FC.SetText(m_Picker.Power()); };
    setup.OnHold = TeamPicker::Explained::InTheTeamToo;
    setup.FullSound = sound::Card;
    m_Picker.Open(std::move(setup));

    const auto& stored = Preset().Stored;
    LineUp team{};
    if (stored)
      std::copy_n(stored->teamsHeroIds.begin(), std::min(stored->teamsHeroIds.size(), team.size()), team.begin());
    m_Picker.Use(team);
    SetName(stored ? stored->teamsName : Tid("TID_UI_Team_0014"));
  }

 private:
  const CorpsFormationData& Preset() const { return Data<CorpsFormationData>(); }

  void SetName(const std::string& name) {
    m_Name = name;
    m_View.Name.SetText(Tid("TID_UI_Common_Heading", name));
  }

  void AskForName() {
    OpenAbove(MessagesTypeFourData{.strShow1 = Tid("TID_UI_Team_0020"),
                                   .strShow2 = Tid("TID_UI_Team_0021"),
                                   .strInputField = m_Name,
                                   .strNothing = Tid("TID_Button_Common_0002"),
                                   .strDothing = Tid("TID_Button_Common_0001"),
                                   .callbackDothing = Kept([this](const std::string& name) { SetName(name); })});
  }

  void Determine() {
    PlaySound(sound::Confirm);
    if (MembersOf(m_Picker.Team()) == 0) return Delete();
    if (!CheckTeamName(m_Name)) return;
    if (Preset().Stored)
      Save<tutorial::UpdateTeamsRequest>(&Presets::ChangeOneCorpsPreset);
    else
      Save<tutorial::AddTeamsRequest>(&Presets::AddOneCorpsPreset);
  }

  template <typename Message>
  void Save(void (Presets::*store)(int, const std::string&, std::vector<int>)) {
    const LineUp& heroes = m_Picker.Team();
    Message request;
    tutorial::TeamsInfo& team = *request.mutable_teams();
    team.set_id(Preset().Position);
    team.set_teamsname(m_Name);
    team.mutable_teamsheroids()->Add(heroes.begin(), heroes.end());
    team.set_teamstype(formula::PresetType);
    Request(
        request,
        [this, store, heroes, name = m_Name] {
          (Game().*store)(Preset().Position, name, {heroes.begin(), heroes.end()});
          BackToTheList();
        },
        IfLost(FetchPresets));
  }

  void Delete() {
    tutorial::DeleteTeamsRequest request;
    request.set_teamsid(Preset().Position);
    request.set_teamstype(formula::PresetType);
    const auto remove = [this] { Game().RemoveOneCorpsPreset(Preset().Position); };
    Request(
        request,
        [this, remove] {
          remove();
          BackToTheList();
        },
        IfLost([remove] {
          remove();  // if the server still has it, it comes back
          FetchPresets();
        }));
  }

  void BackToTheList() {
    Close();
    TheUI().GoBack();
  }

  TeamPicker m_Picker;
  std::string m_Name;
};

}  // namespace

REGISTER_SCREEN(CorpsFormationCtrl, CorpsFormation);
