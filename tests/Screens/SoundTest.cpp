/*
 * Checks which sounds run, how loud they are and when they end, by playing them and moving the
 * clock on. Effects take sources from a shared list that grows when none is free, while music has
 * one source of its own. Playing() counts the effects' sources that are on, the muted ones too.
 */
#include "Data/LDataManager.h"
#include "EventSystem/BattleEvents.h"
#include "Excels/HeroTables.h"
#include "Excels/LevelTables.h"
#include "Kit/ScreenTest.h"
#include "Manager/LSoundManager.h"

namespace {

constexpr int ButtonSound = 5000, BackSound = 5002, HomeMusic = 1051;

class SoundTest : public kit::ScreenTest {
 protected:
  SoundTest() {
    m_Sound.Load_ForeverAudioSource([] {});
    Advance(0.1);
  }
  int Playing() const {
    return static_cast<int>(std::ranges::count_if(m_Sound.AllAudioSource(), [](auto& one) { return one.Source.On(); }));
  }
  LSoundManager& m_Sound = GetMgr(mgr_name::SoundManager);
};

TEST_F(SoundTest, EffectsShareTheSourcesThatAreFree) {
  PlaySound(ButtonSound);
  PlaySound(BackSound);
  EXPECT_EQ(Playing(), 2);
  Advance(3);
  EXPECT_EQ(Playing(), 0);
  PlaySound(ButtonSound);
  // The list still has two sources: the third sound took one of those that had ended.
  EXPECT_EQ(m_Sound.AllAudioSource().size(), 2u);
}

TEST_F(SoundTest, EqualEffectsAtOnceAreHeardOnce) {
  const auto heard = [this] {
    return std::ranges::count_if(m_Sound.AllAudioSource(),
                                 [](auto& one) { return one.Source.On() && !one.Source.Mute(); });
  };
  // Of five equal effects in one moment four are muted but still run: six play, two are heard.
  // After 0.04 seconds the same effect counts as new and makes it three.
  for (int i = 0; i < 5; ++i) PlaySound(ButtonSound);
  PlaySound(BackSound);
  EXPECT_EQ(Playing(), 6);
  EXPECT_EQ(heard(), 2);
  Advance(0.04);
  PlaySound(ButtonSound);
  EXPECT_EQ(heard(), 3);
}

TEST_F(SoundTest, ASourceThatWasTakenAnewPlaysToItsEnd) {
  PlaySound(ButtonSound);
  const double length = m_Sound.AllAudioSource()[0].Source.Playing().Length();
  Advance(length * 0.7);
  // Frees the source at 0.7 of the first sound's length. The second sound is halfway through when
  // 1.2 lengths have passed, so an end still due for the first must not stop it.
  m_Sound.SetAllAudioSourceNil();
  PlaySound(ButtonSound);
  Advance(length * 0.5);  // past the end of the first
  EXPECT_EQ(Playing(), 1);
}

TEST_F(SoundTest, TwoVoicesFadeAtOnce) {
  PlaySound(ButtonSound);
  PlaySound(BackSound);
  m_Sound.SetAudioSourceVolume(ButtonSound, 0.5);
  m_Sound.SetAudioSourceVolume(BackSound, 0);
  Advance(0.05);
  // Both must already be on their way down; a fade that replaced the one before it would leave a
  // source at 1.
  for (const auto& effect : m_Sound.AllAudioSource()) EXPECT_LT(effect.Source.Volume(), 1) << effect.Id;
}

TEST_F(SoundTest, MusicPlaysUntilToldOtherwise) {
  PlayMusic(HomeMusic);
  Advance(0.5);
  EXPECT_TRUE(m_Sound.Music().Running());
  EVENT_BATTLE_PAUSE(true);
  EXPECT_TRUE(m_Sound.Music().Running());  // it loops
  // 0 keeps the present tune, while an empty value stops it.
  PlayMusic(0);                            // the next wave has no tune of its own
  EXPECT_TRUE(m_Sound.Music().Running());
  PlayMusic({});
  EXPECT_FALSE(m_Sound.Music().Running());
}

TEST_F(SoundTest, TheSwitchesSilenceAndAreKept) {
  PlayMusic(HomeMusic);
  PlaySound(ButtonSound);
  Advance(0.02);
  m_Sound.SetBoolVolume_BackgroundMusic(0);
  m_Sound.SetBoolVolume_SpecialEffectsMusic(0);
  EXPECT_EQ(m_Sound.Music().Volume(), 0);
  EXPECT_EQ(m_Sound.AllAudioSource()[0].Source.Volume(), 0);
  // A second manager has to find both switches at 0, so they are stored outside the first one.
  const LSoundManager next;
  EXPECT_EQ(next.BackgroundMusic, 0);
  EXPECT_EQ(next.SpecialEffectsMusic, 0);
}

TEST_F(SoundTest, ABattleHearsWhenItsVoicesAreThere) {
  int ready = 0;
  const Listener listener = EVENT_BATTLE_VOICES_READY.Add([&] { ++ready; });
  LDataManager::Instance().SetNewLevel(10101);
  EmbattleInfo info;
  info.monsterIds = Game().GetLevelConfigByID(10101).Enemys1ID;
  EVENT_BATTLE_EMBATTLE(info);
  Advance(0.5);
  EXPECT_EQ(ready, 1);
  // Frees the sources, so that Playing() counts only what the next lines start.
  m_Sound.SetAllAudioSourceNil();
  PlaySound(Game().GetHeroConfigByID(1001).DeadVoice);  // not in this battle: it has to be loaded first
  EXPECT_EQ(Playing(), 0);
  // The monster's voice was loaded for this battle and therefore starts at once, without a frame
  // between.
  PlaySound(Game().GetLMonsterConfigByID(info.monsterIds.at(0)).DeadVoice.value());
  EXPECT_EQ(Playing(), 1);
}

TEST_F(SoundTest, AScreensOwnSoundFollowsItsSwitchAndEndsWithTheScreen) {
  m_Sound.SetBoolVolume_BackgroundMusic(0);
  const Node screen = Node::Create("Screen");
  const auto music = m_Sound.InterfaceSoundEffects(screen, HomeMusic, true, true);
  const auto effect = m_Sound.InterfaceSoundEffects(screen, ButtonSound, false, false);
  Advance(0.1);
  EXPECT_TRUE(music.lock()->Running() && music.lock()->Loop());
  // The looping sound obeys the music switch, which is off, and the other one the effects switch,
  // which is still on.
  EXPECT_EQ(music.lock()->Volume(), 0);
  EXPECT_EQ(effect.lock()->Volume(), 1);
  screen.Destroy();
  Advance(0.1);
  EXPECT_TRUE(music.expired());
}

}  // namespace
