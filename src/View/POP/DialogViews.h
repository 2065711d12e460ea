/*
 * Fetches the widgets of three dialogs: one with a cost, a plain question, and one with an input.
 * Start() attaches no press handlers, so the buttons do nothing on its account.
 */
#pragma once
#include "Manager/UISession.h"

class DialogPanel : public UIView {
 public:
  void Start() override {
    m_Text1 = Find("Frame/Text1");
    m_Text2 = Find("Frame/Text2");
    m_ImageHuobi = Find("Frame/Cost/Icon");
    m_TextVal = Find("Frame/Cost/Count");
    m_BtnNothing = Find("Frame/btnNothing");
    m_BtnDothing = Find("Frame/btnDothing");
    Label("Frame/Cost/Title", "TID_UI_Common_0300");
  }
  Node m_Text1, m_Text2, m_ImageHuobi, m_TextVal, m_BtnNothing, m_BtnDothing;
};

/* The plain form: one text and two buttons, with no fixed label to set. */
class MessagesTypeTwoPanel : public UIView {
 public:
  void Start() override {
    Des = Find("Frame/Text");
    btnNothing = Find("Frame/btnNothing");
    btnDothing = Find("Frame/btnDothing");
  }
  Node Des, btnNothing, btnDothing;
};

class MessagesTypeFourPanel : public UIView {
 public:
  void Start() override {
    Text1 = Find("Frame/Text1");
    Text2 = Find("Frame/Text2");
    /* The only input among these dialogs; Start() leaves its content and placeholder alone. */
    InputField = Find("Frame/InputField");
    CancelBut = Find("Frame/CancelBut");
    DetermineBut = Find("Frame/DetermineBut");
  }
  Node Text1, Text2, InputField, CancelBut, DetermineBut;
};
