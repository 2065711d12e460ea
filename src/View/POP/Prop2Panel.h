/*
 * Binds a property sheet with its texts, stars and quality frame; only the exit hint is written
 * here, as it doesn't depend on the item.
 */
#pragma once
#include "Manager/UISession.h"

class Prop2Panel : public UIView {
 public:
  void Start() override {
    m_TextPropName = Find("Frame/Name");
    m_TextDes = Find("Frame/Des");
    m_TextStory = Find("Frame/Story");
    m_StarParent = Find("Frame/Stars");
    m_ImageEq = Find("Frame/Quality");
    /* A child of m_ImageEq, the place for the icon within the frame. */
    m_EqParent = Find("Frame/Quality/Icon");
    m_BtnExit = Find("BtnExit");
    Label("BtnExit/Tips", "TID_UI_Common_0003");
  }
  Node m_TextPropName, m_TextDes, m_TextStory, m_StarParent, m_ImageEq, m_EqParent, m_BtnExit;
};
