#include "Excels/Formulas/Heroes.h"
#include "Gear/Pieces.h"
#include "GemstoneUpgradeProto.pb.h"
#include "HeroEquipLevelUpProto.pb.h"
#include "HeroEquipQualityUpProto.pb.h"
#include "HeroLevelUpProto.pb.h"
#include "HeroQualityUpProto.pb.h"
#include "HeroSkillUpProto.pb.h"
#include "HeroStarUpProto.pb.h"
#include "Kit/ServerTest.h"
#include "RefreshHeroProto.pb.h"
#include "server/Rules/Growth.h"
#include "server/Tables.h"

namespace {

using namespace practice;
using namespace tutorial;

constexpr int Ada = 1001;

// A player who can pay for everything grows a hero, each step by its request.
class PowerTest : public kit::ServerTest {
 protected:
  PowerTest() {
    Change([](Call& call) {
      call.Role().set_level(60);
      for (const LItemConfig& row : LoadTable<LItemConfig>())
        if (row.IsGet == 1) call.Grant(row.Id, 100000);
      for (const int currency : {item::Gold, item::SkillPoints, item::ArenaCoins, item::ExpeditionCoins})
        call.Grant(currency, 500000000);
      pieces::Add(call, pieces::Gem{.Wearer = Ada});
    });
    m_Power = Now().fc();
  }

  Hero Now() { return *Stored().FindHero(Ada); }

  // Takes that step until it is refused.
  template <typename Request>
  void Climb(Request request) {
    request.set_heroid(Now().id());
    for (; Ask(request).Code == Done; ++m_Steps) {
      const Hero hero = Now();
      EXPECT_GE(hero.fc(), m_Power) << Request::descriptor()->name() << " of " << request.ShortDebugString();
      m_Power = hero.fc();
    }
  }
  void GrowHero() {
    HeroLevelUpRequest tonic;
    tonic.set_itemid(302002);
    tonic.set_itemcount(1);
    Climb(tonic);
    Climb(HeroStarUpRequest());
    Climb(HeroQualityUpRequest());
  }
  void GrowSkill(const Skill& skill) {
    HeroSkillUpRequest request;
    request.set_skillid(skill.skillid());
    Climb(request);
  }
  void GrowPiece(const Equip& piece) {
    HeroEquipLevelUpRequest level;
    level.set_equipid(piece.id());
    const int type = RowOf<LEquipConfig>(piece.equipid()).Type;
    if (type == slot::AttackAccessory) *level.add_item() = Goods(304105, 1).Listed();
    if (type == slot::DefenceAccessory) *level.add_item() = Goods(304205, 1).Listed();
    Climb(level);
    HeroEquipQualityUpRequest quality;
    quality.set_equipid(piece.id());
    Climb(quality);
  }
  void GrowGem() {
    GemstoneUpgradeRequest request;
    request.set_id(Now().gemstonelist(0).id());
    Change([&](Call& call) { request.add_gemstoneidlist(pieces::Add(call, pieces::Gem{.Level = 10})); });
    Climb(request);
  }

  int m_Power = 0, m_Steps = 0;
};

TEST_F(PowerTest, NoStepOfGrowthLowersIt) {
  for (int before = -1; before != m_Steps;) {
    before = m_Steps;
    GrowHero();
    const Hero grown = Now();
    for (const Skill& skill : grown.skilllist()) GrowSkill(skill);
    for (const Equip& piece : grown.equiplist()) GrowPiece(piece);
    GrowGem();
  }
  const Hero grown = Now();
  EXPECT_EQ(grown.level() + grown.starlevel() + grown.qualitylevel(), 60 + 6 + 13);
  for (const Equip& piece : grown.equiplist()) EXPECT_EQ(piece.qualitylevel(), 13);
}

// Players go by it: who has only levels must not seem as strong as who has strengthened.
TEST_F(PowerTest, AStrengthenedWeaponCountsMoreThanALevel) {
  const Hero plain = NewHero(Ada, 1);
  Hero older = plain, armed = plain;
  older.set_level(2);
  armed.mutable_equiplist(0)->set_level(5);
  for (Hero* hero : {&older, &armed}) WorkOutHero(*hero);
  EXPECT_GT(armed.atk() - plain.atk(), older.atk() - plain.atk());
  EXPECT_GT(armed.fc(), older.fc());
}

}  // namespace
