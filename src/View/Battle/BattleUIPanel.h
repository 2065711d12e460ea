#pragma once
#include <array>

#include "Manager/UISession.h"

// The controls over a battle. Looks are shown and hidden by their opacity; whole groups are switched on and off.
class BattleUIPanel : public UIView {
 public:
  // One side of a battle between players.
  struct Side {
    Node Name, Lv, Fc, Icon;
  };
  struct Switch {  // of the pause panel
    Node Text, Open, Shut, But;
  };

  void Start() override {
    m_Panel = Find("Panel");
    for (const auto& [name, bar, time] :
         {std::tuple{"Panel_TopPvE", &Panel_TopPvE, &PvETime}, std::tuple{"Panel_TopPvP", &Panel_TopPvP, &PvPTime},
          std::tuple{"Panel_TopWorldBoss", &Panel_TopWorldBoss, &WorldBossTime}}) {
      *bar = m_Panel.Find(name);
      *time = bar->Find("Time/Time");
      bar->SetActive(false);
    }
    PvETimePraent = Panel_TopPvE.Find("Time");
    Attacker = FindSide("AttackingParty");
    Defender = FindSide("Defender");

    const Node middle = m_Panel.Find("Panel_Middle"), automatic = middle.Find("Automatic"),
               speed = middle.Find("Speed");
    Automatic_But = automatic.Find("But");
    Automatic_State_Open = automatic.Find("State_Open");
    Automatic_State_Open_Start = automatic.Find("State_Open/Start");
    Automatic_State_Disable = automatic.Find("State_Disable");
    Automatic_State_Lock = automatic.Find("State_Lock");
    for (const Node look : {Automatic_State_Open, Automatic_State_Disable, Automatic_State_Lock})
      look.Find("Text").SetText(Tid("TID_Button_Common_0003"));
    Suspend = middle.Find("Suspend");
    Suspend_But = Suspend.Find("But");
    StateStart = Suspend.Find("StateStart");
    Speed = speed;
    Speed_But = speed.Find("But");
    Speed_State_Open_Start = speed.Find("State_Open/Start");
    SpeedText = Speed_State_Open_Start.Find("Text");
    Speed_State_Open_Normal = speed.Find("State_Open/Normal");
    m_ItemPrent = middle.Find("SpellList");

    SuspendPanel = Find("SuspendPanel");
    Music = FindSwitch("BackgroundMusicBut");
    Effects = FindSwitch("SpecialEffectsMusicBut");
    ContinueGameBut = SuspendPanel.Find("ContinueGameBut/But");
    QuitGameBut = SuspendPanel.Find("QuitGameBut/But");
    SuspendPanel.Find("ContinueGameBut/Text").SetText(Tid("TID_Button_Battle_0005"));
    SuspendPanel.Find("QuitGameBut/Text").SetText(Tid("TID_Button_Battle_0006"));
  }

  Node m_Panel, Panel_TopPvE, Panel_TopPvP, Panel_TopWorldBoss;
  Node PvETimePraent, PvETime, PvPTime, WorldBossTime;
  Side Attacker, Defender;
  Node Automatic_But, Automatic_State_Open, Automatic_State_Open_Start, Automatic_State_Disable, Automatic_State_Lock;
  Node Suspend, Suspend_But, StateStart, Speed, Speed_But, Speed_State_Open_Start, SpeedText, Speed_State_Open_Normal;
  Node m_ItemPrent, SuspendPanel, ContinueGameBut, QuitGameBut;
  Switch Music, Effects;

 private:
  Side FindSide(const std::string& name) const {
    const Node side = Panel_TopPvP.Find(name);
    return {side.Find("Name"), side.Find("Lv/Value"), side.Find("FC/Value"), side.Find("Icon/Head")};
  }
  Switch FindSwitch(const std::string& name) const {
    const Node found = SuspendPanel.Find(name);
    return {found.Find("Text"), found.Find("Open"), found.Find("Shut"), found.Find("But")};
  }
};
