/*
 * Runs a timed reveal over the main page, which OnPostLoad moves away and HideSession moves back.
 * The card comes 0.6 after loading and the story 2 later, at 2.6, and both find the hero through
 * the HeroId in the screen's data. A tap on the card leads on to HeroInfoShow.
 */
#include <algorithm>
#include <array>

#include "Common/Records/HeroInfoShowData.h"
#include "Controller/POP/Records.h"
#include "Controller/Story/Records.h"
#include "Data/LDataManager.h"
#include "Excels/HeroTables.h"
#include "UIScripts/Screen.h"
#include "View/POP/GetCardPanel.h"

namespace {

constexpr std::array BehindStory = {UISessionID::GetCard, UISessionID::HeroInfoShow};  // who tapped the card sees both

// A hero that the player has just got: first the card, then the story that the hero brings along.
class GetCardCtrl : public Screen<GetCardPanel> {
 public:
  using Screen::Screen;

  void OnPostLoad() override {
    MoveAway(UISessionID::MainPage);
    m_View.LeaveBut.OnPress([this] {
      PlaySound(sound::Back);
      Close();
      if (Data<GetCardData>().IsStudentRegister) OpenWindow(UISessionID::StudentsRegister);
    });
    After(0.6, [this] {
      PlaySound(sound::NewHero);
      After(2, [this] { TellStory(); });
      ShowCard();
    });
  }

  void HideSession(const UICommonHandler* handler) override {
    // Undoes the MoveAway of OnPostLoad; without it the main page would stay away after the card
    // is gone.
    MoveBack(UISessionID::MainPage);
    Screen::HideSession(handler);
  }

 private:
  void ShowCard() {
    const HeroDataPtr hero = Game().GetSaveHeroData(Data<GetCardData>().HeroId);
    if (!hero) throw host::GameError("a new hero that the player does not have");
    const Node card = GetMgr(mgr_name::PrefabManager)
                          .SetSquareHero2(TheUI().m_AssetDic.Form("SquareHero2").Create(m_View.Role), m_View.Role,
                                          hero->heroId, hero->Card_Pic, hero->fc, hero->starLevel, hero->qualityLevel);
    // Only the id is captured, so the handler needs neither the hero record nor this screen.
    card.Find("Button").OnPress([id = hero->heroId] {
      PlaySound(sound::Press);
      OpenWindow(HeroInfoShowData{id});
    });
  }

  void TellStory() {
    const std::string& story = Game().GetHeroConfigByID(Data<GetCardData>().HeroId).NewCard;
    // The way out comes before anything is moved, because only the story's callback moves the
    // screens back.
    if (story.empty()) return;
    m_View.Role.Find("lianjinka").SetActive(false);
    std::ranges::for_each(BehindStory, MoveAway);
    OpenWindow(StoryData{{story}, {}, [] { std::ranges::for_each(BehindStory, MoveBack); }});
  }
};

}  // namespace

REGISTER_SCREEN(GetCardCtrl, GetCard);
