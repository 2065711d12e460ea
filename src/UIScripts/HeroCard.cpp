#include "UIScripts/HeroCard.h"

#include "Common/Records/HeroInfoShowData.h"
#include "Common/ShowPart.h"
#include "Data/LDataManager.h"
#include "EventSystem/EventDefine.h"
#include "Framework/FWFacade.h"
#include "Manager/LPrefabManager.h"
#include "Manager/Texts.h"
#include "Manager/UIManager.h"

Node NewHeroCard(Node parent, const HeroData& hero) {
  const Node card = TheUI().m_AssetDic.Form("SquareCard").Create(parent);
  GetMgr(mgr_name::PrefabManager)
      .SetSquareCard(card, parent, hero.UIHead, hero.level, hero.fc, hero.starLevel, hero.qualityLevel);
  return card;
}

void AddRecommendedHero(Node list, int heroId) {
  const int head = Game().GetHeroConfigJudgmentWakeByID(heroId).UIHead;
  const Node card = TheUI().m_AssetDic.Form("ItemCard").Create(list);
  GetMgr(mgr_name::PrefabManager).SetItemByHero(card, list, head, 1).Button.OnPress([heroId] {
    OpenWindow(HeroInfoShowData{heroId, {}, true, false});
  });
}

void MarkCard(Node card, CardMark mark) {
  const Node overlay = card.Find("Determine");
  Reveal(overlay, mark != CardMark::None);
  if (mark == CardMark::None) return;
  const bool chosen = mark == CardMark::InTeam;
  overlay.Find("State").SetPicture(TheUI().m_AssetDic.Picture(chosen ? "frame_tipsmall_huang" : "frame_tipsmall_hong"));
  overlay.Find("DetermineText")
      .SetText(Tid(chosen                          ? "TID_UI_Team_0007"
                   : mark == CardMark::NotAdmitted ? "TID_UI_Team_0008"
                   : mark == CardMark::Busy        ? "TID_UI_ForgeOperate_0012"
                                                   : "TID_UI_Team_0009"));
}

void ShowVitality(Node card, bool isOwn, double health, double energy) {
  const Node bars = card.Find("Blood");
  bars.SetOpacity(1);
  bars.Find("OwnHPFill").SetActive(isOwn);
  bars.Find("EnemyHPFill").SetActive(!isOwn);
  bars.Find(isOwn ? "OwnHPFill" : "EnemyHPFill").SetFill(health);
  bars.Find("EPFill").SetFill(energy);
}
