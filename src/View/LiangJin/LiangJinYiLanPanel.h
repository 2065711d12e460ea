/*
 * Fetches the sections of the pool list and the intervals between them, and writes the fixed
 * titles.
 */
#pragma once
#include "Manager/UISession.h"

// The sections of a draw's pool. Each has a "Title" and a "Content" for its tiles.
class LiangJinYiLanPanel : public UIView {
 public:
  void Start() override {
    m_BtnClose = Button("btnClose", "TID_UI_Common_0003");
    Label("Frame/Title", "TID_UI_LiangJinYiLanPanel_0001");
    // The tips text is a direct child of the list, so its parent gives the list for the lookups
    // below.
    const Node list = Label("Frame/Scroll View/Content/Tips", "TID_UI_Common_0007").Parent();
    m_Limit = list.Find("Limit");
    // Keeps the section, not its title, so that both "Title" and "Content" can be reached from it.
    m_SSR = Label("Frame/Scroll View/Content/SSR/Title", "TID_UI_LiangJinYiLanPanel_0004").Parent();
    m_SR = Label("Frame/Scroll View/Content/SR/Title", "TID_UI_LiangJinYiLanPanel_0003").Parent();
    m_R = Label("Frame/Scroll View/Content/R/Title", "TID_UI_LiangJinYiLanPanel_0002").Parent();
    m_Interval1 = list.Find("Interval1");
    m_Interval2 = list.Find("Interval2");
    m_Interval3 = list.Find("Interval3");
  }

  Node m_BtnClose, m_Limit, m_SSR, m_SR, m_R, m_Interval1, m_Interval2, m_Interval3;
};
