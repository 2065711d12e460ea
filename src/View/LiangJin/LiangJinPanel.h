/*
 * Fetches the widgets of the draw screen: the main part with a set of nodes for each draw type, a
 * reveal for one card and a reveal for ten. Both reveals share one layout and so one lookup,
 * FindReveal(). The cards themselves are DrawnCard objects, which find their own parts below the
 * node they are given.
 */
#pragma once
#include <array>
#include <string>
#include <string_view>

#include "Manager/UISession.h"
#include "View/LiangJin/DrawnCard.h"

// The draw's main part, and its two reveals.
class LiangJinPanel : public UIView {
 public:
  // What belongs to one draw type.
  struct TypeWidgets {
    // Start() fills this by position, so the order of the fields must match the braces there.
    Node BG, Img, Title, EventTime, ShiCiTips;
  };
  // What both reveals have. The ward takes all presses while the crucible boils.
  struct Reveal {
    // Filled by position in FindReveal(); a field moved here has to move there too.
    Node Group, Ward, Crucible, Back, Again, Cost;
  };

  void Start() override {
    m_Content = Find("Content");
    for (size_t i = 0; i < Types.size(); ++i) {
      const std::string type = std::to_string(i + 1);
      // Node names count from 1: Types[0] gets "BG1", "Content/LiangJinItem/Img1" and so on. BG
      // lies outside "Content", the other four inside it.
      Types[i] = {Find("BG" + type), Find("Content/LiangJinItem/Img" + type), Find("Content/Title" + type),
                  Find("Content/EventTime" + type), Find("Content/ShiCiTips" + type)};
    }
    m_BtnYi = Button("Content/btnYiCi", "TID_Button_LuckyDraw_0003");
    m_BtnShi = Button("Content/btnShiCi", "TID_Button_LuckyDraw_0004");
    m_BtnYiLan = Button("Content/btnYiLan", "TID_Button_LuckyDraw_0005");
    m_FanHui = Button("Content/btnFanHui", "TID_Button_Common_0004");
    m_YiCiCost = Find("Content/YiCiCost");
    m_ShiCiCost = Find("Content/ShiCiCost");
    YiCiTips = Find("YiCiTips");
    YiCiTipsText = Find("YiCiTips/Text");
    m_TopImage = Find("TopImage");

    m_YiCi = FindReveal("yiCi", "TID_Button_LuckyDraw_0001");
    // The group of the single reveal is itself the card's slot, so m_YiCi has to be found first.
    m_YiCi_Hero = DrawnCard(m_YiCi.Group);
    m_lianjinka = Find("yiCi/lianjinka");
    m_ShiCi = FindReveal("shiCi", "TID_Button_LuckyDraw_0002");
    // Slots[0] is "shiCi/item1", Slots[9] is "shiCi/item10".
    for (size_t i = 0; i < Slots.size(); ++i) Slots[i] = DrawnCard(Find("shiCi/item" + std::to_string(i + 1)));
  }

  std::array<TypeWidgets, 3> Types;
  Node m_Content, m_BtnYi, m_BtnShi, m_BtnYiLan, m_FanHui, m_YiCiCost, m_ShiCiCost;
  Node YiCiTips, YiCiTipsText;  // the pity counter
  Node m_TopImage;
  Reveal m_YiCi, m_ShiCi;
  DrawnCard m_YiCi_Hero;
  Node m_lianjinka;  // its child shines over the single card
  std::array<DrawnCard, 10> Slots;

 private:
  // The group is the first part of each path, as in "yiCi/Ward". The button to draw again is named
  // "btnYiCi" in both groups, so only its text has to be passed in.
  Reveal FindReveal(const std::string& group, std::string_view again) const {
    return {Find(group),
            Find(group + "/Ward"),
            Find(group + "/lianjindonghua"),
            Button(group + "/btnBack", "TID_Button_Common_0004"),
            Button(group + "/btnYiCi", again),
            Find(group + "/Cost")};
  }
};
