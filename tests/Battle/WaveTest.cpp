#include "Common/Guide.h"
#include "EventSystem/EventDefine.h"
#include "Excels/SkillTables.h"
#include "Excels/TextTables.h"
#include "Kit/Battle.h"
#include "Kit/Buffs.h"
#include "Kit/Kit.h"
#include "Kit/Notes.h"
#include "Kit/Truce.h"

namespace {

using kit::Notes;
using testing::ElementsAre;

constexpr int EnergyOnEntering = 1011;  // a set effect: 150

// Three heroes against two waves of one monster each, on places 6 and 7. Nobody acts: the test deals the blows.
class Waves : public kit::GameTest {
 protected:
  Waves() {
    const int monster = *std::ranges::find_if(level.Enemys1ID, [](int id) { return id != 0; });
    level.Enemys1ID = {monster, 0, 0, 0, 0};
    level.Enemys2ID = {0, monster, 0, 0, 0};
    level.Enemys3ID = {0, 0, 0, 0, 0};
    level.BGRes = {11, 12, 13};
    level.Music = {21, 22, 23};
    Game().SetSaveHero(kit::MakeHero(1001, 20, 1, 1, 1, {EnergyOnEntering}));
    for (const int hero : {1002, 1004}) Game().SetSaveHero(kit::MakeHero(hero, 20));
  }
  ~Waves() override {
    CurrentBattle().LeaveBattle();
    SetGuide(std::make_shared<Guide>());
    Game().LeaveGame();
  }

  void Begin() {
    m_Result.reset();
    LBattlePVE::Instance().InitData(level, std::map<int, int>{{1, 1001}, {2, 1002}, {3, 1004}}, OnResult());
  }
  BattleResultCallback OnResult() {
    return [this](const BattleResultData& result) { m_Result = result; };
  }
  static void UntilFight() {
    bool begun = false;
    const Listener start = EVENT_BATTLE_START.Add([&begun](double) { begun = true; });
    for (int frames = 0; frames < 1000 && !begun; ++frames) host::NextFrame();
    ASSERT_TRUE(begun);
  }
  BattleResultData UntilResult() {
    for (int seconds = 0; seconds < 30 && !m_Result; ++seconds) Advance(1);
    return m_Result.value();
  }
  static LHeroBattle& Hero(int pos) { return *CurrentBattle().GetHeroByPosID(pos); }
  static void Kill(int pos, int by) {
    Hero(pos).m_CardCfg.DieDurationTime = 0.5;
    Hero(pos).SetHealth(70);
    Hero(pos).AddHealth(-70, false, by);
  }

  // One hero falls in each wave; the second wave takes 11.5 s.
  void FightTheFirstWave() {
    UntilFight();
    for (const int pos : {1, 2, 3}) Hero(pos).m_CardCfg.Aptitude = pos;
    Hero(1).SetHealth(1);
    Hero(1).AddHealth(40, false, 2);
    Kill(3, 6);
    Advance(1);
    Kill(6, 1);
  }
  BattleResultData FightTheSecondWave() {
    Advance(10);
    Hero(7).AddHealth(-20, false, 1);
    Hero(1).AddHealth(-5, false, 7);
    Kill(7, 1);
    Advance(0.7);
    Kill(2, 7);  // a death behind the deciding one
    return UntilResult();
  }

  LLevelConfig level = Game().GetLevelConfigByID(10101);
  Notes notes;

 private:
  const Listener m_Truce = kit::Truce();
  kit::BattleView m_View{0, {.taps = false}};
  std::optional<BattleResultData> m_Result;
};

TEST_F(Waves, TakeTheirCourse) {
  struct Watcher : Guide {
    explicit Watcher(Notes& to) : notes(to) {}
    void CheckGuideForce(Trigger trigger, std::string_view, int, int) override {
      notes.Add(Notes::Words("guide", static_cast<int>(trigger)));
    }
    Notes& notes;
  };
  SetGuide(std::make_shared<Watcher>(notes));
  notes.Hear(EVENT_UI_REFRESH_BATTLE_COUNT, [this](int wave, int waves, bool, int background, int music) {
    notes.StartClock();
    return Notes::Words("wave", wave, "of", waves, background, music);
  });
  notes.Hear(EVENT_BATTLE_CREATEHERO,
             [](const CreateHeroInfo& info) { return info.positions[0] > 5 ? "enemies" : ""; });
  notes.Hear(EVENT_BATTLE_START, "start");
  notes.Hear(EVENT_HERO_DEAD, [](int pos) { return Notes::Words("dead", pos); });
  notes.Hear(EVENT_BATTLE_STOP, "stop");
  notes.Hear(EVENT_CREATE_NEXT_BATTLE, "button");
  notes.Hear(EVENT_PLAYER_TEMPORARYMUSIC, [](int sound) { return Notes::Words("sound", sound); });
  Game().UnlockNewLevels(101, 10101, 0);
  Game().SetPVEChapterInfoByFlag(101, 10101, 2);
  Begin();
  CurrentBattle().SetCallbackOnCloseBattle(
      [this](Enum_Result_Type result) { notes.Add(Notes::Words("closed", static_cast<int>(result))); });

  FightTheFirstWave();
  EXPECT_EQ(Hero(1).m_Energy, 150);
  UntilFight();
  EXPECT_EQ(Hero(1).m_Health, 41 + Hero(1).m_CardCfg.Restore);
  const BattleResultData result = FightTheSecondWave();
  EXPECT_THAT(notes.Take(), ElementsAre("wave 1 of 2 11 21@0", "enemies@1.25", "start@3.25", "guide 3@3.25",
                                        "dead 3@3.75", "dead 6@4.75", "stop@5.75", "button@5.75", "wave 2 of 2 12 22@0",
                                        "enemies@1.25", "start@3.25", "guide 4@3.25", "dead 7@13.75", "dead 2@14.45",
                                        "stop@14.75", "closed 1@14.75", "sound 4001@14.75"));
  EXPECT_EQ(result.oldStar, 2);

  // The own heroes' damage and healing of both waves, and the enemies of the last one.
  std::vector<std::string> rows;
  for (const auto& [pos, row] : result.damageReport) rows.push_back(Notes::Words(pos, row.damage, row.addHealth));
  EXPECT_THAT(rows, ElementsAre("1 160 0", "2 0 40", "3 0 0", "6 0 0", "7 75 0"));
}

TEST_F(Waves, StarsGoByTheirConditions) {
  enum { Always = 1, Deaths, Time, Aptitude };
  const struct {
    StarCondition condition;
    int stars;
  } cases[] = {{{Always, 0}, 1},   {{Deaths, 2}, 1},   {{Deaths, 1}, 0},   {{Time, 12000}, 1},
               {{Time, 11000}, 0}, {{Aptitude, 2}, 1}, {{Aptitude, 1}, 0}, {{9, 9}, 0}};
  for (const auto& c : cases) {
    level.Star01 = level.Star02 = level.Star03 = c.condition;
    Begin();
    FightTheFirstWave();
    UntilFight();
    EXPECT_EQ(FightTheSecondWave().star, 3 * c.stars) << c.condition.Kind << ", " << c.condition.Value;
  }
  level.Star01 = {Always, 0};
  level.BattleTimeOutSeconds = 1;
  Begin();
  EXPECT_EQ(UntilResult().star, 0);  // only for a victory
}

TEST_F(Waves, WhenBothSidesFallTheBattleIsLost) {
  level.Enemys2ID = level.Enemys3ID;
  Begin();
  UntilFight();
  for (const int pos : {6, 1, 2, 3}) Kill(pos, 0);
  EXPECT_EQ(UntilResult().isWin, Enum_Result_Type::Failure);
}

TEST_F(Waves, NoWaveBeginsWithoutAnOwnHero) {
  Begin();
  UntilFight();
  Kill(6, 1);
  Advance(0.7);
  for (const int pos : {1, 2, 3}) Kill(pos, 0);
  EXPECT_EQ(UntilResult().isWin, Enum_Result_Type::Failure);
}

TEST_F(Waves, TheKindOfLevelChoosesTheViewAndTheAutoMode) {
  const struct {
    LevelType type;
    bool remembered;
    ENUM_BattleMode mode;
    bool automatic;
  } cases[] = {{LevelType::Ordinary, false, ENUM_BattleMode::PVE, false},
               {LevelType::Gold, true, ENUM_BattleMode::PVEBoss, true},
               {LevelType::WorldBoss, false, ENUM_BattleMode::PVEBoss, false},
               {LevelType::Arena, false, ENUM_BattleMode::PVE, true}};
  for (const auto& c : cases) {
    level.Type = static_cast<int>(c.type);
    Game().SetBattleAuto(level.Type, c.remembered);
    std::optional<ENUM_BattleMode> mode;
    bool told = false;
    const Listener scene = EVENT_BATTLE_EMBATTLE.Add([&](const EmbattleInfo& info) { mode = info.BattleMode; });
    const Listener button = EVENT_BATTLE_AUTOMATIC.Add([&](bool on) { told = on; });
    Begin();
    UntilFight();
    EXPECT_EQ(mode, c.mode) << level.Type;
    EXPECT_EQ(told, c.automatic) << level.Type;
    EXPECT_EQ(CurrentBattle().m_AutoFight, c.automatic) << level.Type;
    Game().SetBattleAuto(level.Type, false);
  }
}

TEST_F(Waves, AnExpeditionBringsItsSceneAndItsBuffsToEveryWave) {
  enum { Own = 1, Enemy };
  const int appear = Game().GetHeroConfigByID(1003).AppearEffect_Own;
  const int buff = kit::BuffOf(Enum_Buff_Effect_Type::NotRestore);
  const auto enemy = std::make_shared<const HeroRecord>(ToHeroRecord(kit::MakeHero(1003, 20)));
  std::vector<std::string> seen;
  const Listener listeners[] = {
      EVENT_UI_REFRESH_BATTLE_COUNT.Add(
          [&](int, int, bool, int scene, int music) { seen.push_back(Notes::Words(scene, music)); }),
      EVENT_EFFECTS_CREATE.Add([&](const EffectInfo& info) {
        if (info.resID == appear) seen.push_back(Notes::Words("appears", info.posID));
      }),
      EVENT_BUFF_CREATE.Add([&](int pos, const BuffEffectInfo&) { seen.push_back(Notes::Words("buff", pos)); })};
  for (const auto& [target, buffed] : {std::pair{Own, "buff 1"}, {Enemy, "buff 6"}}) {
    LBattleZCFromPVE::Instance().InitData(Game().GetLevelTypeConfig(static_cast<int>(LevelType::ExpeditionaryCombat)),
                                          {1002}, {{enemy}, {enemy}}, OnResult(),
                                          {.buffs = {{buff, 1, target}}, .backgroundRes = 14, .music = 24});
    UntilFight();
    Kill(6, 1);
    UntilFight();
    EXPECT_THAT(std::exchange(seen, {}), ElementsAre("14 24", "appears 6", buffed, "14 24", "appears 6", buffed));
  }
}

TEST_F(Waves, WhoFellInTimeHasDecidedTheBattle) {
  level.Enemys2ID = level.Enemys3ID;
  level.BattleTimeOutSeconds = 3;
  Begin();
  UntilFight();
  Advance(2.8);
  Kill(6, 1);
  EXPECT_EQ(UntilResult().isWin, Enum_Result_Type::Victory);
}

TEST_F(Waves, NoTimeRunsOutBetweenTwoWaves) {
  level.BattleTimeOutSeconds = 3;  // half a second more than the first one takes
  Begin();
  FightTheFirstWave();
  UntilFight();
}

}  // namespace
