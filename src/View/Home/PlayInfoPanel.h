/*
 * Binds four panels that lie side by side under one frame, each in its own block of Start. Start
 * neither shows nor hides any of them, so whoever opens the frame has to pick the face. Each
 * panel's node is found before its parts, and InfoPanel also before Value is called, since Value
 * searches below it.
 */
#pragma once
#include "Manager/Texts.h"
#include "Manager/UISession.h"

// One frame with four faces: the account, a new name, a new portrait, the settings.
class PlayInfoPanel : public UIView {
 public:
  void Start() override {
    BGBut = Find("BGBut");
    Title = Find("Frame/Title");
    Label("CloseHint", "TID_UI_Common_0003");

    InfoPanel = Find("Frame/InfoPanel");
    Head = InfoPanel.Find("HeadBut/Icon");
    HeadBut = InfoPanel.Find("HeadBut");
    Vip = InfoPanel.Find("Vip");
    Name = InfoPanel.Find("Name");
    // Button wants the path from the root, so InfoPanel is written out here, unlike in the Find
    // calls above.
    NameBut = Button("Frame/InfoPanel/NameBut", "TID_UI_PlayInfo_0015");
    ChangeHeadBut = Button("Frame/InfoPanel/ChangeHeadBut", "TID_UI_PlayInfo_0014");
    SystemBut = Button("Frame/InfoPanel/SystemBut", "TID_UI_PlayInfo_0016");
    LeaveBut = Button("Frame/InfoPanel/LeaveBut", "TID_UI_PlayInfo_0017");
    // Value captions InfoPanel/Level/Caption and returns InfoPanel/Level/Text, so Level holds just
    // the node for the number. The next three work alike.
    Level = Value("Level", "TID_UI_PlayInfo_0010");
    Exp = Value("Exp", "TID_UI_PlayInfo_0011");
    HeroLevel = Value("HeroLevel", "TID_UI_PlayInfo_0012");
    Account = Value("Account", "TID_UI_PlayInfo_0013");

    NameSetPanel = Find("Frame/NameSetPanel");
    NameSetPanel.Find("Caption").SetText(Tid("TID_UI_PlayInfo_0018"));
    OldName = NameSetPanel.Find("OldName");
    NewName = NameSetPanel.Find("NewName");
    // The hint is a placeholder and not text, so it is not taken for a typed name.
    NewName.SetPlaceholder(Tid("TID_UI_PlayInfo_0005"));
    Price = NameSetPanel.Find("Price/Text");
    RandomBut = Button("Frame/NameSetPanel/RandomBut", "TID_UI_PlayInfo_0019");
    NameCancelBut = Button("Frame/NameSetPanel/CancelBut", "TID_Button_Common_0002");
    // Three of the panels have a child named ConfirmBut; the prefix of each field tells them
    // apart.
    NameConfirmBut = Button("Frame/NameSetPanel/ConfirmBut", "TID_Button_Common_0001");

    HeadSetPanel = Find("Frame/HeadSetPanel");
    // The scroll view itself, not its content.
    Heads = HeadSetPanel.Find("Scroll View");
    HeadBackBut = Button("Frame/HeadSetPanel/BackBut", "TID_Button_Common_0020");
    HeadConfirmBut = Button("Frame/HeadSetPanel/ConfirmBut", "TID_Button_Common_0001");

    SystemSetPanel = Find("Frame/SystemSetPanel");
    SystemSetPanel.Find("MusicText").SetText(Tid("TID_UI_PlayInfo_0020"));
    SystemSetPanel.Find("SoundText").SetText(Tid("TID_UI_PlayInfo_0021"));
    // The two switches have no caption of their own; the texts beside them, set above, name them.
    MusicBut = SystemSetPanel.Find("MusicBut");
    SoundBut = SystemSetPanel.Find("SoundBut");
    // Shares its caption with LeaveBut of InfoPanel but is a node of its own, so each needs its
    // own handler.
    SystemLeaveBut = Button("Frame/SystemSetPanel/LeaveBut", "TID_UI_PlayInfo_0017");
    SystemConfirmBut = Button("Frame/SystemSetPanel/ConfirmBut", "TID_Button_Common_0001");
  }

  Node BGBut, Title;
  Node InfoPanel, Head, HeadBut, Vip, Name, NameBut, ChangeHeadBut, SystemBut, LeaveBut, Level, Exp, HeroLevel, Account;
  Node NameSetPanel, OldName, NewName, Price, RandomBut, NameCancelBut, NameConfirmBut;
  Node HeadSetPanel, Heads, HeadBackBut, HeadConfirmBut;
  Node SystemSetPanel, MusicBut, SoundBut, SystemLeaveBut, SystemConfirmBut;

 private:
  // Works for children of InfoPanel that hold both a Caption and a Text. Only the latter is
  // returned, as the caption does not change again.
  Node Value(const std::string& name, std::string_view captionId) {
    InfoPanel.Find(name + "/Caption").SetText(Tid(captionId));
    return InfoPanel.Find(name + "/Text");
  }
};
