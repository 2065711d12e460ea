/*
 * Finds the widgets of the arena's main screen: the player's own standing, the ladder of opponents
 * and the buttons to the other screens. Start writes the fixed captions and leaves ranks, awards
 * and power unset.
 */
#pragma once
#include "Manager/UISession.h"

class CrownArenaHomePanel : public UIView {
 public:
  void Start() override {
    Label("Title", "TID_UI_ZCHome_TitleCH_Wrestling");
    Label("Own/Rank/Caption", "TID_UI_Crown_Rank");
    Rank = Find("Own/Rank/Value");
    Label("Own/Best/Caption", "TID_UI_Crown_Best");
    Best = Find("Own/Best/Value");
    Label("Own/AwardTime", "TID_UI_Crown_AwardTime");
    /* The notice and the list of awards are separate widgets under Own. Both are bound here, and
       Start hides neither. */
    NoAward = Label("Own/NoAward", "TID_UI_Crown_NotFought");
    Awards = Find("Own/Awards");
    Ladder = Find("Ladder");
    /* These captions go on the single Rung in the ladder's content. Rung gets no field of its own
       and is reached through Ladder. */
    Label("Ladder/Content/Rung/Body/Power/Title", "TID_UI_Card_0007");
    Label("Ladder/Content/Rung/Body/OwnBut/Text", "TID_UI_Crown_You");
    Label("Ladder/Content/Rung/Body/ChallengeBut/Text", "TID_Button_Common_0007");
    /* The figure lies inside the button but has its own node, so it can change without touching
       the button's caption. */
    AtkPower = Find("AtkTroopsBut/Power");

    LeaveBut = Button("LeaveBut", "TID_Button_Common_0004");
    AwardBut = Button("AwardBut", "TID_UI_Crown_Awards");
    RankTopBut = Button("RankTopBut", "TID_UI_Crown_Top");
    CrownLogBut = Button("CrownLogBut", "TID_Button_PVP_0007");
    ShopBut = Button("ShopBut", "TID_Button_PVP_0008");
    AtkTroopsBut = Button("AtkTroopsBut", "TID_UI_Crown_Attack");
    DefTroopsBut = Button("DefTroopsBut", "TID_UI_Crown_Defence");
  }

  Node Rank, Best, Awards, NoAward, Ladder, AtkPower;
  Node LeaveBut, AwardBut, RankTopBut, CrownLogBut, ShopBut, AtkTroopsBut, DefTroopsBut;
};
