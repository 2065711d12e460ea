/*
 * Holds five pop-ups about heroes, their skills and teams, which RegisterHeroScreens makes known
 * to the UI manager under their session ids. Each fills its view in OnPostLoad from the data
 * record it was opened with and looks up table rows, where it needs them, through Tables. They can
 * follow one another: the card in GetCardCtrl opens HeroInfoShow, and HeroInfoShowCtrl and
 * HeroDebutCtrl run theCallBack after closing. GetCardCtrl also moves other screens out of the way
 * and has to bring them back.
 */
#include "Controller/POP/TipPlace.h"
#include "Data/LDataManager.h"
#include "Excels/HeroTables.h"
#include "Excels/SkillTables.h"
#include "Manager/LResManager.h"
#include "Manager/LSoundManager.h"
#include "Manager/Widgets.h"
#include "UIScripts/HeroDebut.h"
#include "UIScripts/Ranking.h"
#include "View/POP/HeroViews.h"

namespace {

// Shorthand for the single manager that serves both the config tables and the player's saved
// heroes.
LDataManager& Tables() { return LDataManager::Instance(); }

// A hero that the player has just got: first the card, then the story that the hero brings along.
class GetCardCtrl : public Screen<GetCardPanel> {
 public:
  using Screen::Screen;

  void OnPostLoad() override {
    // Pairs with the MoveBack in HideSession; a change to one needs the other, or the main page
    // stays away.
    MoveAway(UISessionID::MainPage);
    m_View.LeaveBut.OnPress([this] {
      PlaySound(5002);
      Close();
      if (Data<GetCardData>().IsStudentRegister) OpenWindow(UISessionID::StudentsRegister);
    });
    // The timers are nested: the card shows at 0.6 and the story starts 2 after that, at 2.6
    // counted from loading.
    After(0.6, [this] {
      PlaySound(5039);
      After(2, [this] { TellStory(); });
      ShowCard();
    });
  }

  void HideSession(const UICommonHandler* handler) override {
    MoveBack(UISessionID::MainPage);
    Screen::HideSession(handler);
  }

 private:
  void ShowCard() {
    // The hero must already be among the player's saved ones when the card appears, or the screen
    // throws.
    const HeroDataPtr hero = Tables().GetSaveHeroData(Data<GetCardData>().HeroId);
    if (!hero) throw host::GameError("a new hero that the player does not have");
    Node card = GetMgr(mgr_name::PrefabManager)
                    .SetSquareHero2(TheUI().m_AssetDic.Form("SquareHero2").Create(m_View.Role), m_View.Role,
                                    hero->heroId, hero->Card_Pic, hero->fc, hero->starLevel, hero->qualityLevel);
    card.Find("Button").OnPress([id = hero->heroId] {
      PlaySound(5000);
      OpenWindow(UISessionID::HeroInfoShow, HeroInfoShowData{id});
    });
  }

  void TellStory() {
    const std::string& story = Tables().GetHeroConfigByID(Data<GetCardData>().HeroId).NewCard;
    // Both checks come before anything is moved. If the story could not open, its callback would
    // not run and GetCard would stay away.
    if (story.empty() || !TheUI().CanOpen(UISessionID::Story)) return;
    m_View.Role.Find("lianjinka").SetActive(false);
    MoveAway(UISessionID::GetCard);
    OpenWindow(UISessionID::Story, StoryData{{story}, {}, [] { MoveBack(UISessionID::GetCard); }});
  }
};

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

    const LHeroConfig& hero = Tables().GetHeroConfigByID(data.HeroId);
    m_View.Name.SetText(Tid(hero.Name));
    // aptitude counts from 1 and Marks from 0: 3 lights Marks[2], and a value outside 1 to 3
    // lights none.
    for (int i = 0; i < 3; ++i) m_View.Marks[i].SetActive(hero.aptitude == i + 1);
    SetSprite(m_View.TypeIcon, 60000000 + hero.category);
    m_View.Des.SetText(Tid(hero.description2));
    m_View.BgDes.SetText(Tid(hero.ShortDescription));
    // Entry 1 is played, so the list needs two sounds before anything is heard. The value is
    // copied into the timer.
    if (hero.IntroductionSound.size() > 1) After(0.5, [voice = hero.IntroductionSound[1]] { PlaySound(voice); });
    // The figures are large: this one goes with the screen.
    GetMgr(mgr_name::ResManager).GetSpriteByID(hero.NewBatDebutPic, [body = m_View.Image_Body](auto& picture) mutable {
      body.SetPicture(picture);
    });
    // The key packs hero and star into one number: hero 12 with star_level 3 gives 1203.
    // star_level has to stay below 100, or the key runs into the next hero's range.
    ShowUltimate(Tables().GetStarConfigByID(data.HeroId * 100 + hero.star_level).KillSkillID.value_or(0));

    m_View.GetWay.SetActive(data.theGetWay);
    const Node list = m_View.GetWay.Find("GetList");
    for (const std::string& source : hero.Source) {
      // Child 0 is only the pattern; each clone is switched on explicitly, so the pattern itself
      // may stay hidden.
      Node line = list.Child(0).Clone();
      line.SetParent(list);
      line.SetActive(true);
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
    // The skill id leads to a SkillClassID, and the row of that class holds what is shown.
    const LSkillUpgradeConfig& skill =
        Tables().GetSkillUpgradeConfigByID(Tables().GetSkillConfigByID(skillId).SkillClassID);
    SetSprite(m_View.SkillIcon, skill.SkillIcon);
    m_View.SkillName.SetText(Tid(skill.SkillName));
    std::string tag;
    // Guards the array index: 0 to 6 pass, and any other type leaves the tag empty. Type 4 takes
    // #fd265f and TID_UI_Card_0123, with the name in brackets before the description.
    if (skill.SkillElementType >= 0 && skill.SkillElementType < static_cast<int>(Elements.size())) {
      const auto& [color, name] = Elements[skill.SkillElementType];
      tag = std::string("<color=") + color + ">(" + Tid(name) + ")</color>";
    }
    m_View.SkillDes.SetText(tag + Tid(skill.SkillMiniDes));
  }
};

// Explains a skill while a finger holds it.
class SkillIntroduceCtrl : public Screen<SkillIntroducePanel> {
 public:
  using Screen::Screen;

  void OnPostLoad() override {
    const auto& data = Data<SkillIntroduceData>();
    const LSkillUpgradeConfig& skill = Tables().GetSkillUpgradeConfigByID(data.SkillClassID);
    m_View.Name.SetText(Tid(skill.SkillName));
    m_View.Des.SetText(SkillText(skill.SkillDes, data.SkillLevel));
    StandOver(m_View.Content, data.obj);
  }
};

// The heroes of another team.
class NPlayTeamInfoCtrl : public Screen<NPlayTeamInfoPanel> {
 public:
  using Screen::Screen;

  void OnPostLoad() override {
    const auto& data = Data<NPlayTeamInfoData>();
    for (const HeroBaseRecord& hero : data.data)
      GetMgr(mgr_name::PrefabManager)
          .SetSquareCard(TakeWidget("SquareCard"), m_View.Corp,
                         Tables().GetHeroConfigJudgmentWakeByID(hero.heroId).UIHead, hero.level, hero.fc,
                         hero.starLevel, hero.qualityLevel);
    m_View.FC.SetText(data.fc);
    // An empty fc hides its field instead of leaving a blank one.
    m_View.FC.SetActive(!data.fc.empty());
    m_View.Name.SetText(data.name);
    // lenth counts only with istop set; otherwise 0 is passed.
    StandOver(m_View.m_Content, data.obj, data.istop ? data.lenth : 0);
    m_View.btnExit.OnPress([this] { Close(); });
  }
};

// A story presents somebody.
class HeroDebutCtrl : public Screen<HeroDebutPanel> {
 public:
  using Screen::Screen;

  void OnPostLoad() override {
    GateOpening();
    OnTap(m_View.BtnExit, [this] {
      Close();
      if (Data<HeroDebutData>().theCallBack) Data<HeroDebutData>().theCallBack();
    });
    const auto& command = Data<HeroDebutData>().Command;
    // A missing command ends the setup here, after the exit has been wired, so the screen can
    // still be left.
    if (!command) return;
    m_View.NameFront.SetText(Tid(command->NameFront));
    m_View.NameBehind.SetText(Tid(command->NameBehind));
    m_View.Country.SetText(Tid(command->Country));
    m_View.CountryEn.SetText(Tid(command->CountryEn));
    m_View.Title.SetText(Tid(command->Title));
    m_View.Des.SetText(Tid(command->Des));
    newObjectSetParent(command->ActorRes, m_View.Body);
    After(0.5, [voice = command->Voice] { PlaySound(voice); });
  }
};

}  // namespace

// The classes above are local to this file, so these calls are how the manager gets to them.
void RegisterHeroScreens(UIManager& ui) {
  ui.Register<GetCardCtrl>(UISessionID::GetCard);
  ui.Register<HeroInfoShowCtrl>(UISessionID::HeroInfoShow);
  ui.Register<SkillIntroduceCtrl>(UISessionID::SkillIntroduce);
  ui.Register<NPlayTeamInfoCtrl>(UISessionID::NPlayTeamInfo);
  ui.Register<HeroDebutCtrl>(UISessionID::HeroDebut);
}
