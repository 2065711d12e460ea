#pragma once
#include "Manager/UISession.h"

// The campaign map. Chapter rows are named by their chapter, level rows by their level; the tutorial finds them so.
class NLevelPanel : public UIView {
 public:
  void Start() override {
    Label("Content/imgTop/Text", "TID_UI_Level_0001");
    m_BtnZhuXianJuQing = Button("Content/btnZhuXianJuQing", "TID_Button_Level_0001");
    m_BtnWaiFan = Button("Content/btnWaiFan", "TID_Button_Level_0002");
    m_BtnWaiFan_UnLock = m_BtnWaiFan.Find("UnLock");
    m_BtnHuoDong = Button("Content/btnHuoDong", "TID_Button_Level_0003");
    m_BtnHuoDong_UnLock = m_BtnHuoDong.Find("UnLock");
    m_BtnBack = Button("Content/btnFanHui", "TID_Button_Common_0004");
    m_BtnBianDui = Button("Content/btnBianDui", "TID_Button_Level_0011");
    m_BtnXingJiPaiMing = Button("Content/btnXingJiPaiMing", "TID_Button_Level_0012");
    m_BtnXingJiJiangLi = Button("Content/btnXingJiJiangLi", "TID_Button_Level_0013");
    m_BtnXingJiJiangLi_Prompt = m_BtnXingJiJiangLi.Find("Prompt");
    m_BtnShop = Button("Content/btnShop", "TID_Button_Level_0014");
    m_BtnShop_Prompt = m_BtnShop.Find("Prompt");
    m_ScrollView = Find("Content/ScrollView");
    m_ScrollViewContent = Find("Content/ScrollView/Content");
    m_Frame = Find("Content/Frame");
    m_ScrollViewInfo = Find("Content/ScrollViewInfo");
    m_ScrollViewInfoContent = Find("Content/ScrollViewInfo/Content");
    m_ScrollEventViewInfo = Find("Content/ScrollEventViewInfo");
    m_ScrollEventViewInfoContent = Find("Content/ScrollEventViewInfo/Content");
    m_nLevelEventItemInfo = Find("Content/ScrollEventViewInfo/nLevelEventItemInfo");
    m_nLevelEventItemInfo.SetActive(false);
  }

  // Tabs: the main story, the elite levels, the material dungeons.
  Node m_BtnZhuXianJuQing, m_BtnWaiFan, m_BtnWaiFan_UnLock, m_BtnHuoDong, m_BtnHuoDong_UnLock;
  // Back, team presets, star ranking, star boxes, shop.
  Node m_BtnBack, m_BtnBianDui, m_BtnXingJiPaiMing, m_BtnXingJiJiangLi, m_BtnXingJiJiangLi_Prompt, m_BtnShop,
      m_BtnShop_Prompt;
  // Chapters, the levels of one, and the material dungeons.
  Node m_ScrollView, m_ScrollViewContent, m_Frame, m_ScrollViewInfo, m_ScrollViewInfoContent, m_ScrollEventViewInfo,
      m_ScrollEventViewInfoContent, m_nLevelEventItemInfo;
};
