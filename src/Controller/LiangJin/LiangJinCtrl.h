#pragma once
#include <functional>
#include <string>
#include <vector>

#include "Controller/LiangJin/Records.h"
#include "UIScripts/Belongings.h"
#include "UIScripts/Screen.h"
#include "View/LiangJin/LiangJinPanel.h"

// The hero draw of one type: its cover, costs and pity counter, and the reveals of one card and of ten
// (LiangJinReveal.cpp). The server draws; this screen only shows what came.
class LiangJinCtrl : public Screen<LiangJinPanel> {
 public:
  using Screen::Screen;
  void OnPostLoad() override;
  void HideSession(const UICommonHandler* handler) override;

 private:
  using Reveal = LiangJinPanel::Reveal;
  // One card of a draw.
  struct Drawn {
    const LHeroConfig* Hero = nullptr;   // none: the card is left out
    const LItemConfig* Chips = nullptr;  // what a double was turned into
    int ChipCount = 0;
    bool IsNew() const { return Hero && !Chips; }
  };

  // --- The main part ---
  void Changed();
  void GetLuckyDrawGetInfo();
  void ShowTimeLeft();
  void SetPity(int luckyDrawTimes);
  void ShowPityBox();
  LiangJinPanel::TypeWidgets& Widgets() { return m_View.Types.at(m_Index - 1); }

  // --- Drawing ---
  void ChouYi(bool again = false);
  void ChouShi();
  void ChouJiang(int times, bool again, std::function<void()> reveal);
  static Drawn ReadCard(const tutorial::LuckyDrawResponse& answer, int place);
  void RecoverDraw(int times, std::function<void()> reveal);
  std::vector<Drawn> CardsGained() const;
  void Present(std::vector<Drawn> cards, int luckyDrawTimes, const std::function<void()>& reveal);

  // --- The reveals ---
  void BindReveal(const Reveal& reveal, std::function<void()> again);
  void BeginReveal(Reveal reveal, int voice, std::function<void()> brewed);
  void SetBrewing(Reveal reveal, bool brewing);
  void SetRevealed(bool revealed);
  void ChouYi_LianJin_Ani();
  void ChouYi_Card_Ani();
  void ChouShi_LianJin_Ani();
  void EndReveal();
  static void SetChou(DrawnCard& card, const Drawn& drawn);

  int m_Index = 1;                     // the draw type
  LiangJinYiLanData m_Pool;            // what the server told of it
  std::vector<Drawn> m_ChouJiangInfo;  // the last draw, in card order
  Belongings m_Before;                 // at the moment it was asked for
};
