/*
 * Fetches the parts of an opened letter: its heading, the text in one sheet and the enclosed items
 * in another. Start() writes only the fixed labels.
 */
#pragma once
#include "Manager/UISession.h"

// One letter, and what is enclosed.
class MailInterfacePanel : public UIView {
 public:
  void Start() override {
    Label("Frame/Taken/Text", "TID_Button_Common_0016");
    Label("Frame/Sheets/Attachment/Title", "TID_UI_Mail_Attachment");
    Label("BGBut/Tips", "TID_UI_Common_0003");
    BGBut = Find("BGBut");
    Title = Find("Frame/Title");
    Time = Find("Frame/Time");
    Call = Find("Frame/Sheets/Letter/Scroll View/Content/Call");
    Body = Find("Frame/Sheets/Letter/Scroll View/Content/Body");
    Sender = Find("Frame/Sheets/Letter/Sender");
    Attachment = Find("Frame/Sheets/Attachment");
    // Path below Attachment, so the items belong to the sheet kept above.
    Items = Attachment.Find("Scroll View/Content");
    MailButton = Button("MailButton", "TID_Button_Common_0017");
    // The button and this mark are both looked up; Start() does not decide which one is visible.
    Taken = Find("Frame/Taken");
  }
  Node BGBut, Title, Time, Call, Body, Sender, Attachment, Items, MailButton, Taken;
};
