#include "Controller/BattleStatistics/ResultScreen.h"

#include <utility>

#include "Data/FromServer.h"
#include "Data/LDataManager.h"
#include "Excels/HeroTables.h"
#include "Excels/ItemTables.h"
#include "Manager/LSoundManager.h"

namespace {

// The player's level and experience before he got that much: the server has counted it in already.
std::pair<int, int> Before(int64_t gained) {
  const PlayerRecord& player = Game().GetOwnData().player;
  int level = player.level;
  int64_t exp = player.exp - gained;
  if (exp < 0 && level > 1) exp += Game().GetLUpgradeConfig(--level).Need;
  return {level, static_cast<int>(std::max<int64_t>(exp, 0))};
}

}  // namespace

void ResultScreen::HideSession(const UICommonHandler* handler) {
  m_Bars.Cancel();
  MoveBack(UISessionID::MainPage);
  Screen::HideSession(handler);
}

void ResultScreen::Announce(bool isWon, std::string_view banner, std::string_view caption) {
  PlayTemporarySound(isWon ? sound::ResultWon : sound::ResultLost);
  const Node title = m_View.Banner.Find(isWon ? "Win" : "Lose");
  title.SetActive(true);
  title.SetText(Tid(banner));
  m_View.Triumph.SetActive(isWon);
  if (!isWon) m_View.Sign.SetMaterial("UIGray");
  m_View.Caption.SetText(Tid(caption));
  m_View.Goods.Find("Title").SetText(Tid(caption));
}

void ResultScreen::AddFact(std::string_view caption, const std::string& value) {
  m_View.Facts.SetActive(true);
  for (const Node fact : m_View.Facts.Children()) {
    if (fact.Active()) continue;
    fact.SetActive(true);
    fact.Find("Caption").SetText(Tid(caption));
    fact.Find("Value").SetText(value);
    return;
  }
}

void ResultScreen::ShowTeam(const DamageReport& report, bool keepsPlaces) {
  for (int pos = 1; pos <= SidePlaces; ++pos) {
    const auto row = report.find(pos);
    if (row != report.end() && AddOwnHero(m_View.Heroes, row->second.heroId).Obj) continue;
    if (keepsPlaces) Node::Create("Gap", m_View.Heroes).SetSize(TheUI().m_AssetDic.Form("SquareCard").Size());
  }
}

void ResultScreen::ShowGoods(const std::vector<ItemInfo>& items) {
  for (const ItemInfo& item : KnownItems(items)) AddItem(m_View.Items, item);
  m_View.Goods.SetActive(!items.empty());
  m_View.Caption.SetActive(items.empty());
}

void ResultScreen::ShowRewards(const std::vector<ItemInfo>& items) {
  std::vector<ItemInfo> goods;
  BattleRewards experience;
  for (const ItemInfo& item : KnownItems(items))
    if (Game().GetItemConfigByID(item.Id).Class == item_class::PlayerExperience)
      experience = SortRewards({item});
    else
      goods.push_back(item);
  ShowGoods(goods);

  const auto [level, exp] = Before(experience.PlayerExperience);
  m_View.GradeEx.SetActive(true);
  m_View.Lv.SetText(level);
  m_View.AddEX.SetText(experience.Experience);
  m_Bars.Show(m_View.Ex, PlayerGain(level, exp, experience.PlayerExperience), 0.24, [this] {
    m_View.LevelUP.SetActive(true);
    m_View.Lv.SetText(Game().GetOwnLevel());
  });
}

void ResultScreen::OfferReport(DamageReport report, std::vector<RobotDataRow> enemies, bool isWon) {
  OnTap(m_View.ReportBut, [data = BattleStatisticsHurtData{std::move(report), std::move(enemies), isWon}] {
    PlaySound(sound::Press);
    OpenWindow(data);
  });
}

void ResultScreen::Return() {
  PlaySound(sound::Confirm);
  Close();
  TheUI().ReturnAfterBattle();
}
