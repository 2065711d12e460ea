/*
 * Start binds the whole town screen in groups, and the fields below stand in the same groups. A
 * part of a button or frame is searched below the node found just before it, so the order within a
 * group matters. Start captions the buttons but switches nothing on or off.
 */
#pragma once
#include "Manager/UISession.h"

// The town: buildings to enter, the player's panel, the housekeeper, and buttons all around. A button's child "Prompt"
// is its red dot, "Lock" its lock.
class HomeCtrlPanel : public UIView {
 public:
  void Start() override {
    // Day and Night are separate nodes, and Start leaves both as they are; other code picks one.
    Day = Find("Day");
    Night = Find("Night");

    PlayerBut = Find("PlayerBut");
    // Paths are relative to the node asked, so this one is PlayerBut/Head/Icon seen from the
    // panel.
    Head = PlayerBut.Find("Head/Icon");
    Name = PlayerBut.Find("Name");
    Level = PlayerBut.Find("Level");
    // The moving part of the bar, not the bar itself.
    Exp = PlayerBut.Find("Exp/Fill");
    PowerBut = Find("PowerBut");
    // Energy and Vigor share one button, so a tap on either goes to PowerBut. Energy's node is
    // named Vit.
    Energy = PowerBut.Find("Vit/Text");
    Vigor = PowerBut.Find("Vigor/Text");
    VipBut = Find("VipBut");
    Vip = VipBut.Find("Text");

    JnstanceBut = Find("JnstanceBut");
    GuideTips = JnstanceBut.Find("GuideTips");
    ForgeBut = Find("ForgeBut");
    ExpeditionBut = Find("ExpeditionBut");
    FatoryBut = Find("FatoryBut");
    GuildBut = Find("GuildBut");
    // The buildings carry their names on a Sign child, so each is found plainly above and
    // captioned here by its full path.
    Label("JnstanceBut/Sign/Text", "TID_UI_Home_0001");
    Label("ForgeBut/Sign/Text", "TID_UI_Home_0002");
    Label("ExpeditionBut/Sign/Text", "TID_UI_Home_0003");
    Label("FatoryBut/Sign/Text", "TID_UI_Home_0004");
    Label("GuildBut/Sign/Text", "TID_UI_Home_0005");

    FormationBut = Button("FormationBut", "TID_Button_Home_0001");
    HeroBut = Button("HeroBut", "TID_Button_Home_0002");
    WarehouseBut = Button("WarehouseBut", "TID_Button_Home_0003");
    TaskBut = Button("TaskBut", "TID_Button_Home_0004");
    ShopBut = Button("ShopBut", "TID_Button_Home_0005");

    DayEventBut = Button("DayEventBut", "TID_Button_Home_0113");
    PayBut = Button("PayBut", "TID_Button_Home_0112");
    MoreBut = Button("MoreBut", "TID_Button_Home_0006");
    MoreFrame = Find("MoreFrame");
    // These six lie inside MoreFrame and come and go with it, while MoreBut stands outside and
    // stays within reach.
    FriendBut = Button("MoreFrame/FriendBut", "TID_Button_Home_0007");
    MailBut = Button("MoreFrame/MailBut", "TID_Button_Home_0110");
    TopBut = Button("MoreFrame/TopBut", "TID_Button_Home_0118");
    GoodCodeBut = Button("MoreFrame/GoodCodeBut", "TID_Button_Home_0117");
    StoryBut = Button("MoreFrame/StoryBut", "TID_Button_Home_0111");
    NoticeBut = Button("MoreFrame/NoticeBut", "TID_Button_Home_0008");

    Event = Find("Event");
    EventPicture = Event.Find("Window/Picture");
    EventDots = Event.Find("Dots");

    Housekeeper = Find("Housekeeper");
    Talk = Find("Talk");
    TalkText = Talk.Find("Text");
    // Button takes its path from the panel's root, so Talk is spelled out although its node is at
    // hand.
    TalkStart = Button("Talk/StartBut", "TID_UI_Home_0006");
  }

  Node Day, Night;
  Node PlayerBut, Head, Name, Level, Exp, PowerBut, Energy, Vigor, VipBut, Vip;
  Node JnstanceBut, GuideTips, ForgeBut, ExpeditionBut, FatoryBut, GuildBut;
  Node FormationBut, HeroBut, WarehouseBut, TaskBut, ShopBut;
  Node DayEventBut, PayBut, MoreBut, MoreFrame, FriendBut, MailBut, TopBut, GoodCodeBut, StoryBut, NoticeBut;
  Node Event, EventPicture, EventDots;
  Node Housekeeper, Talk, TalkText, TalkStart;
};
