/*
 * Joins several tables into one screen: the hero row gives texts, marks, picture and voice, the
 * star row names the ultimate skill, and ShowUltimate follows that skill to the row with its
 * texts. The caller's data chooses the hero and whether the ways to get it and the effect are
 * shown. Leaving closes the screen first and then runs theCallBack, if one is set.
 */
#include <array>

#include "Common/Records/HeroInfoShowData.h"
#include "Data/LDataManager.h"
#include "Excels/HeroTables.h"
#include "Excels/SkillTables.h"
#include "Excels/StepKey.h"
#include "Manager/LResManager.h"
#include "Manager/LSoundManager.h"
#include "Manager/Widgets.h"
#include "UIScripts/Screen.h"
#include "View/POP/HeroInfoShowPanel.h"

namespace {

// Presents a hero: figure, kind, role and ultimate skill.
class HeroInfoShowCtrl : public Screen<HeroInfoShowPanel> {
 public:
  using Screen::Screen;

  void OnPostLoad() override {
    const auto& data = Data<HeroInfoShowData>();
    GateOpening();
    OnTap(m_View.Button_Exit, [this] {
      Close();
      if (Data<HeroInfoShowData>().theCallBack) Data<HeroInfoShowData>().theCallBack();
    });

    const LHeroConfig& hero = Game().GetHeroConfigByID(data.HeroId);
    m_View.Name.SetText(Tid(hero.Name));
    // Lights at most one of the three marks: aptitude 2 lights Marks[1], and a value outside 1 to
    // 3 lights none.
    for (int i = 0; i < 3; ++i) m_View.Marks[i].SetActive(hero.aptitude == i + 1);
    // The icon id is the base plus the category, so category 3 takes sprite 60000003.
    SetSprite(m_View.TypeIcon, 60000000 + hero.category);
    m_View.Des.SetText(Tid(hero.description2));
    m_View.BgDes.SetText(Tid(hero.ShortDescription));
    // The second entry is the one played, so a list with a single sound stays silent.
    if (hero.IntroductionSound.size() > 1) After(0.5, [voice = hero.IntroductionSound[1]] { PlaySound(voice); });
    // The figures are large: this one goes with the screen.
    GetMgr(mgr_name::ResManager).GetSpriteByID(hero.NewBatDebutPic, [body = m_View.Image_Body](auto& picture) {
      body.SetPicture(picture);
    });
    // A star row without KillSkillID passes 0, which is then looked up like any other skill id.
    ShowUltimate(Game().GetStarConfigByID(StepKey(data.HeroId, hero.star_level)).KillSkillID.value_or(0));

    m_View.GetWay.SetActive(data.theGetWay);
    const Node list = m_View.GetWay.Find("GetList");
    for (const std::string& source : hero.Source) {
      const Node line = AddRow(list.Child(0), list);
      line.SetText(Tid(source));
    }
    m_View.Effect.SetActive(data.theEffect);
  }

  void HideSession(const UICommonHandler* handler) override {
    GetMgr(mgr_name::SoundManager).SetAllAudioSourceNil();
    Screen::HideSession(handler);
  }

 private:
  void ShowUltimate(int skillId) {
    struct Element {
      const char *Color, *Name;
    };
    static constexpr std::array<Element, 7> Elements = {{{"#707677", "TID_UI_Card_0119"},
                                                         {"#ffea00", "TID_UI_Card_0120"},
                                                         {"#787bff", "TID_UI_Card_0121"},
                                                         {"#61e906", "TID_UI_Card_0122"},
                                                         {"#fd265f", "TID_UI_Card_0123"},
                                                         {"#54DBFF", "TID_UI_Card_0124"},
                                                         {"#C128D2", "TID_UI_Card_0125"}}};
    // Two steps: the skill row gives a SkillClassID, and the row of that class holds the icon,
    // name and text.
    const LSkillUpgradeConfig& skill =
        Game().GetSkillUpgradeConfigByID(Game().GetSkillConfigByID(skillId).SkillClassID);
    SetSprite(m_View.SkillIcon, skill.SkillIcon);
    m_View.SkillName.SetText(Tid(skill.SkillName));
    std::string tag;
    // Types 0 to 6 index Elements; with any other the tag stays empty and the description stands
    // alone. Type 1 takes #ffea00 and TID_UI_Card_0120.
    if (skill.SkillElementType >= 0 && skill.SkillElementType < static_cast<int>(Elements.size())) {
      const auto& [color, name] = Elements[skill.SkillElementType];
      tag = Tid("TID_UI_Card_ElementTag", color, Tid(name));
    }
    m_View.SkillDes.SetText(tag + Tid(skill.SkillMiniDes));
  }
};

}  // namespace

REGISTER_SCREEN(HeroInfoShowCtrl, HeroInfoShow);
