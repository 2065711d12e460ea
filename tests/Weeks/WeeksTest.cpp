#include <iomanip>
#include <iostream>

#include "Excels/Formulas/Heroes.h"
#include "Excels/HeroTables.h"
#include "Excels/LevelTables.h"
#include "Host/Random.h"
#include "Kit/Setting.h"
#include "Weeks/Regular.h"
#include "server/Clock.h"
#include "server/Dice.h"
#include "server/Rules/Robots.h"

namespace {

using kit::Setting;
using testing::AllOf, testing::Ge, testing::Lt;

struct Feature {
  int Id;
  const char* Name;
  bool TakesADay = false;  // he must earn its coins first, or grow
};

// Those that his routines use, in the order in which they open.
constexpr Feature Features[] = {
    {feature::Achievements, "achievements"},
    {feature::Alchemy, "alchemy"},
    {feature::Backpack, "bag"},
    {feature::Mail, "mail"},
    {feature::HeroLevel, "hero levels"},
    {feature::Skills, "skills"},
    {feature::Equipment, "equipment"},
    {feature::Events, "events"},
    {feature::GeneralStore, "general store"},
    {feature::NightMarket, "night market"},
    {feature::DailyMissions, "daily missions"},
    {Regular::EliteLevels, "elite levels"},
    {feature::HeroStars, "hero stars"},
    {feature::StarRanking, "star ranking"},
    {feature::Chat, "chat"},
    {feature::BattleSpeed, "battle speed"},
    {Regular::Balloons, "balloons"},
    {feature::Selling, "selling"},
    {feature::Arena, "ladder"},
    {feature::CrownArena, "crown arena"},
    {feature::ArenaShop, "arena shop", true},
    {feature::Materials, "material dungeons"},
    {feature::Presets, "saved teams"},
    {feature::CampaignMultiSweep, "sweeps in a row"},
    {feature::MaterialMultiSweep, "the same for materials"},
    {feature::Hunt, "treasure hunt"},
    {feature::Snatch, "snatch"},
    {feature::Forge, "forge"},
    {feature::HeroReset, "hero reset", true},
    {feature::Expedition, "expedition"},
    {feature::ExpeditionShop, "expedition shop", true},
    {feature::CleanBoard, "errands"},
    {Regular::BossFight, "world boss"},
    {feature::AttackAccessory, "attack accessory"},
    {feature::ThirdBattleSpeed, "third battle speed"},
    {feature::DefenceAccessory, "defence accessory"},
    {feature::Gems, "gems"},
    {feature::Tower, "tower"},
};

// Two doors to features above, what takes money, and an entrance that is shut.
constexpr int NotHis[] = {feature::Missions, feature::Shop, feature::Recharge, feature::ChipConversion};

// A new account, played by presses alone: nothing is written into the server for him, and only its clock is moved.
// DAYS lets him play on, up to his second day in the tower; SEED makes him another; LATER=3 lets him begin three days
// later, on a Saturday.
class Weeks : public Regular {
 protected:
  void GoThroughTheTutorial() {
    practice::SetNow(practice::Now() + Setting("LATER", 0) * practice::Day);
    m_FirstMidnight = practice::Today(0).Begin;
    Enter();
    host::SeedRandom(Setting("SEED", 1));
    practice::Luck() = practice::Dice(Setting("SEED", 1));
    Follow([] { return TheGuide().IsGuideForceComplete(); });
    for (const int feature : {feature::Achievements, feature::Alchemy, feature::Mail}) Used(feature);
  }

  // He comes for each of the three meals.
  void PlayADay() {
    m_Today.clear();
    for (const int hour : {12, 18, 21}) {
      const int64_t moment = m_FirstMidnight + (m_Day - 1) * practice::Day + hour * practice::Hour;
      if (moment > practice::Now()) {
        Game().LeaveGame();
        practice::SetNow(moment);
        EnterAgain();
      }
      Visit();
    }
    TellTheDay();
  }

  void Visit() {
    m_Defeats.clear();
    Collect();
    Run(&Weeks::HearTheHousekeeper, &Weeks::TryTheReset, &Weeks::Grow);
    for (const int tab : {shop_tab::General, shop_tab::Arena, shop_tab::Expedition, shop_tab::NightMarket})
      FromHome([&] { Buy(tab); });
    for (int energy = -1; Run(&Weeks::OpenParcels), std::exchange(energy, Game().GetVit()) != Game().GetVit();)
      SpendEnergy();
    Run(&Weeks::ClimbTheLadder, &Weeks::ReachForTheCrown, &Weeks::Snatch, &Weeks::GoOnExpedition, &Weeks::FightTheBoss,
        &Weeks::ClimbTheTower, &Weeks::PopBalloons);
    Run(&Weeks::SendHunters, &Weeks::SendOnErrands, &Weeks::SmeltMaterials, &Weeks::SmeltAGem, &Weeks::WearGems);
    Run(&Weeks::Sell, &Weeks::SaveHisTeam, &Weeks::LookAtTheRanking, &Weeks::SayHello);
    Collect();
  }

  void Collect() {
    Run(&Weeks::TakeMail, &Weeks::ClaimEvents, &Weeks::ClaimMissions, &Weeks::OpenStarBoxes, &Weeks::OpenParcels,
        &Weeks::Draw, &Weeks::Summon);
  }

  // On the first of these that takes any; what it brings goes to the heroes.
  void SpendEnergy() {
    const std::function<void()> ways[] = {[this] { PushOn(1); }, [this] { FightForMaterials(); }, [this] { PushOn(2); },
                                          [this] { SweepElite(); }, [this] { SpendTheRest(); }};
    const int energy = Game().GetVit();
    for (const auto& way : ways)
      if (FromHome(way); Game().GetVit() < energy) return Run(&Weeks::OpenStarBoxes, &Weeks::Grow);
  }

  template <typename... Routines>
  void Run(Routines... routines) {
    (FromHome([&] { (this->*routines)(); }), ...);
    for (const Feature& feature : Features)
      if (IsOpen(feature.Id)) m_Opened.try_emplace(feature.Id, m_Day);
    if (Game().GetBattleSpeed() > 1)
      Used(Game().GetBattleSpeed() < 2 ? feature::BattleSpeed : feature::ThirdBattleSpeed);
  }

  void ExpectNoWallAndNoFamine() const {
    const int level = Game().GetOwnLevel();
    const LLevelConfig& next = Game().GetLevelConfigByID(Game().GetPVEProgress(campaign::Main).dungeonId);
    EXPECT_GE(Game().GetLMonsterConfigByID(next.Enemys1ID.at(0)).Level, level - 8) << "he is stuck before " << next.Id;
    for (const int id : Team) {
      EXPECT_GE(Hero(id).level, level - 2) << id;
      const int usual = practice::UsualHero(id, level, 0).qualitylevel();
      EXPECT_GE(Game().GetSaveEquipmentForType(id, slot::Weapon)->qualityLevel, usual - 1) << id;
    }
    for (const Feature& feature : Features) {
      if (!m_Opened.contains(feature.Id) || HasUsed(feature.Id)) continue;
      EXPECT_EQ(m_Opened.at(feature.Id), m_Day) << "he has had no use for: " << feature.Name;
      if (!feature.TakesADay) EXPECT_LT(level, OpensAt(feature.Id) + 4) << "he has had no use for: " << feature.Name;
    }
  }

  // What his five leave over is enough for a few more heroes, not for all: whom to grow stays a choice.
  static void ExpectNoGlut() {
    EXPECT_LT(Game().GetGold(), 65'000 * Game().GetOwnLevel());
    EXPECT_LT(Game().GetSkillPoint(), 350 * Game().GetOwnLevel());
  }

  void TellTheDay() const {
    const auto reached = [](int track) { return Game().GetPVEProgress(track).dungeonId; };
    std::cout << "day " << m_Day << ": level " << Game().GetOwnLevel() << ", before " << reached(1) << " and "
              << reached(2) << ", " << Game().GetGold() << " gold, " << Game().GetGem() << " diamonds, "
              << Game().GetArenaCoin() << " arena coins, " << Game().GetSkillPoint() << " skill points, "
              << Game().GetSaveHeroList().size() << " heroes\n  level/star/quality (pieces):";
    for (const int id : Team) {
      std::cout << " " << Hero(id).level << "/" << Hero(id).starLevel << "/" << Hero(id).qualityLevel << " (";
      for (const EquipRecord& piece : Hero(id).equipList) std::cout << piece.qualityLevel;
      std::cout << ")";
    }
    std::cout << "\n ";
    for (const auto& [what, times] : m_Today)
      if (times) std::cout << " " << what << " " << times << ",";
    std::cout << " lacks:";
    for (const auto& [item, count] : Lacking()) std::cout << " " << count << " x " << item;
    std::cout << std::endl;
  }

  void TellOfTheFeatures() const {
    const auto day = [](const std::map<int, int>& days, int feature) {
      return days.contains(feature) ? std::to_string(days.at(feature)) : "-";
    };
    std::cout << "                         level  opened  used\n";
    for (const Feature& feature : Features)
      if (m_Opened.contains(feature.Id))
        std::cout << std::left << std::setw(24) << feature.Name << std::right << std::setw(6) << OpensAt(feature.Id)
                  << std::setw(8) << day(m_Opened, feature.Id) << std::setw(6) << day(m_FirstUse, feature.Id) << "\n";
  }

  const kit::Newcomers m_Newcomers;
  int64_t m_FirstMidnight = 0;
  std::map<int, int> m_Opened;  // the day, by feature
};

TEST_F(Weeks, HeHasARoutineForEachFeatureUpToTheTower) {
  for (const LUpgradeConfig& row : Game().GetUpgradeTable())
    for (const int feature : row.Unlock)
      if (row.Level <= OpensAt(feature::Tower))
        EXPECT_EQ(std::ranges::count(Features, feature, &Feature::Id) + std::ranges::count(NotHis, feature), 1)
            << feature;
}

TEST_F(Weeks, ANewPlayerGetsOnWithoutPaying) {
  GoThroughTheTutorial();
  for (const int days = Setting("DAYS", 1); m_Day <= days && DaysSince(feature::Tower) < 2 && !HasFailure(); ++m_Day) {
    PlayADay();
    ExpectNoWallAndNoFamine();
    if (DaysSince(feature::Tower) == 0) ExpectNoGlut();
    if (m_Day == 1) EXPECT_THAT(Game().GetOwnLevel(), AllOf(Ge(12), Lt(20))) << "a first day's share of the game";
  }
  TellOfTheFeatures();
  if (m_Day > 14) EXPECT_TRUE(HasUsed(feature::Tower));
}

}  // namespace
