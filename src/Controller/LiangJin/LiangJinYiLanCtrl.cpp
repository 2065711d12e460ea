#include <vector>

#include "Common/Records/HeroInfoShowData.h"
#include "Controller/LiangJin/Records.h"
#include "Data/LDataManager.h"
#include "Excels/HeroTables.h"
#include "Excels/ShopTables.h"
#include "UIScripts/Screen.h"
#include "View/LiangJin/LiangJinYiLanPanel.h"

namespace {

// The heroes that a draw can bring; those whom the player lacks are grey.
class LiangJinYiLanCtrl : public Screen<LiangJinYiLanPanel> {
 public:
  using Screen::Screen;

  void OnPostLoad() override {
    GateOpening();
    CloseOn(m_View.m_BtnClose);
    const auto& data = Data<LiangJinYiLanData>();
    const LLuckyDrawConfig& draw = Game().GetLuckyDrawConfigByID(data.DrawType);
    m_Tile = host::LoadAssetNow("Assets/Res_CN/Prefabs/UI2/Generate/LiangJinYiLanItem").Form;
    m_View.m_Limit.Find("Title").SetText(data.DownTime);
    Generate(data.HeroIdList, m_View.m_Limit, {});
    Generate(draw.List_SSR, m_View.m_SSR, m_View.m_Interval1);
    Generate(draw.List_SR, m_View.m_SR, m_View.m_Interval2);
    Generate(draw.List_R, m_View.m_R, m_View.m_Interval3);
  }

 private:
  void Generate(const std::vector<int>& heroes, Node section, Node separator) const {
    for (const Node part : {section, separator}) part.SetActive(!heroes.empty());
    for (const int id : heroes) host::Guard([&] { AddTile(Game().GetHeroConfigByID(id), section.Find("Content")); });
  }

  void AddTile(const LHeroConfig& hero, Node content) const {
    const int portrait = hero.Card_Pic.at(0);
    const Node card = TheUI().m_AssetDic.Form("SquareHero2").Create(m_Tile.Create(content));
    GetMgr(mgr_name::PrefabManager).SetSquareHero2(card, {}, hero.Id, portrait, {}, {}, 1);
    card.SetScale(0.67);
    if (!Game().GetSaveHeroData(hero.Id))
      for (const char* part : {"Quality", "Potential", "Body/Icon", "Category"}) card.Find(part).SetMaterial("UIGray");
    card.Find("Button").OnPress([id = hero.Id] { OpenWindow(HeroInfoShowData{id}); });
  }

  host::Template m_Tile;
};

}  // namespace

REGISTER_SCREEN(LiangJinYiLanCtrl, LiangJinYiLan);
