#include <algorithm>

#include "Common/ShowPart.h"
#include "Controller/CardUpgrade/CardUpgradeCtrl.h"
#include "Controller/CardUpgrade/ItemStock.h"
#include "Data/LDataManager.h"
#include "Excels/SkillTables.h"
#include "Excels/StepKey.h"
#include "HeroStarUpProto.pb.h"
#include "Manager/Widgets.h"
#include "UIScripts/HeroLooks.h"
#include "View/CardUpgrade/StatLines.h"

namespace {

constexpr int LastStar = 6;
constexpr int MostChipsShown = 999;

}  // namespace

void StarPage::Start() {
  m_View.GetWayBtn.OnPress([this] { ShowSources(Row().ChipItem, NewType::UpStar); });
  m_View.Consume_ChangeBut.OnPress([this] { Convert(); });
  m_View.Consume_DetermineBut.OnPress([this] { Raise(); });
  m_View.Consume_DetermineBut.SetCareful();
}

const LStarConfig& StarPage::Row() const { return Game().GetStarConfigByID(StepKey(Hero().heroId, Hero().starLevel)); }

void StarPage::SetStar() {
  const HeroData& hero = Hero();
  for (int i = 0; i < LastStar; ++i) SetOneStar(m_View.Stars[i], i + 1 - hero.starLevel);
  SetSprite(m_View.HeroPre, hero.Card_Pic);
  m_View.StarValue_OldValue.SetText(hero.starLevel);
  const auto stats = StatValues(hero);
  for (size_t i = 0; i < MainStatLines; ++i) m_View.StarOldValues[i].SetText(host::ShowNumber(stats[i]));

  const bool grows = hero.starLevel < LastStar;
  for (const Node part : {m_View.StarValue_toImage, m_View.StarValue_NewValue, m_View.StarToImage, m_View.StarNewValue,
                          m_View.StarSkillText})
    part.SetActive(grows);
  m_View.Consume_Gold.SetText(grows ? std::to_string(Row().CostMoney) : "");
  if (grows) SetPreview();
}

void StarPage::SetOneStar(Node mark, int ahead) {
  const int chips = std::min(Game().GetItemCount(Row().ChipItem), MostChipsShown), needed = Row().SublimeCount;
  const auto show = [&](const std::string& words, host::Color color, double fill) {
    mark.Find("Text").SetText(words);
    mark.Find("Text").SetTint(color);
    mark.Find("Star").SetFill(fill);
  };
  Reveal(mark.Find("Unlock"), ahead > 1);
  mark.Find("TipsImage").SetActive(ahead == 1 && chips >= needed && m_Screen.WasPressed(NewType::UpStar));
  if (ahead < 1)
    show("MAX", host::Color::Bytes(255, 234, 1), 1);
  else if (ahead > 1)
    show(Tid("TID_UI_Card_0028"), host::Color::Bytes(128, 128, 128), 0);
  else
    show(OutOf(chips, needed), host::Color::Bytes(255, 255, 255), FillOf(chips, needed));
}

void StarPage::SetPreview() {
  const HeroData& hero = Hero();
  const int next = hero.starLevel + 1;
  m_View.StarValue_NewValue.SetText(next);
  const LHeroConfig& row = Game().GetHeroConfigByID(hero.heroId);
  const formula::MainStats now = formula::GrownStats(row, hero.level, hero.starLevel),
                           then = formula::GrownStats(row, hero.level, next);
  const auto stats = StatValues(hero);
  for (size_t i = 0; i < MainStatLines; ++i)
    m_View.StarNewValues[i].SetText(static_cast<int64_t>(stats[i]) + then[i] - now[i]);

  const LSkillUpgradeConfig* skill = formula::SkillOfStar(hero.heroId, next);
  m_View.StarSkillText.SetText(
      skill ? Tid(next <= formula::FirstSkills ? "TID_Hero_StarFreesSkill" : "TID_Hero_StarBringsSkill",
                  Tid(skill->SkillName))
            : "");
}

void StarPage::Convert() {
  if (Hero().starLevel >= LastStar) return m_Screen.Refuse(Tid("TID_Tips_StarUpgrade_002"));
  if (Game().GetItemCount(Row().ChipItem) >= Row().SublimeCount)
    return m_Screen.Refuse(Tid("TID_Tips_StarUpgrade_003"));
  PlaySound(sound::Press);
  const auto converted = [this] {
    SetStar();
    m_Screen.SetPrompt();
  };
  OpenWindow(CardUpUniversalStoneData{Hero().heroId, m_Screen.Kept(converted)});
}

void StarPage::Raise() {
  if (Hero().starLevel >= LastStar) return m_Screen.Refuse(Tid("TID_Tips_StarUpgrade_001"));
  if (Game().GetItemCount(Row().ChipItem) < Row().SublimeCount)
    return m_Screen.Refuse(Tid("TID_Des_Common_0300", Tid("TID_Hero_Chips", Hero().Name)));
  if (Game().GetGold() < Row().CostMoney) return m_Screen.Refuse(NotEnoughOf(item::Gold));

  PlaySound(sound::Press);
  tutorial::HeroStarUpRequest request;
  request.set_heroid(Hero().id);
  m_Screen.Ask(request, [this, before = m_Screen.HeroCfg] {
    PlayTemporarySound(sound::StarUp);
    OpenWindow(UISessionID::CardStarUpgrade, HeroStepData{before, m_Screen.HeroCfg});
    // Behind the pop-up, once that covers the page.
    m_Screen.After(
        0.2,
        [this] {
          SetStar();
          m_Screen.SetSkillPanle();
        },
        host::Clock::Real);
  });
}
