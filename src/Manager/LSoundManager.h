#pragma once
#include <deque>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <vector>

#include "EventSystem/Event.h"
#include "Host/Clock.h"
#include "Host/Node.h"
#include "Host/Sound.h"

struct EmbattleInfo;

// Plays the one music and all effects. Callers fire PlayMusic and PlaySound with a voice id. Before a fight it loads
// the voices that the battle can play and reports them with EVENT_BATTLE_VOICES_READY.
class LSoundManager {
 public:
  LSoundManager();

  void Load_ForeverAudioSource(std::function<void()> done);           // the sounds of the buttons, kept for good
  void Load_HeroAudioSource(int heroId, std::function<void()> done);  // the voices that present a hero
  void KeepMusic(int voice);                                          // plays it, unless it plays already
  void PlayTemporaryMusic(int voice);                                 // loads one voice, then plays it
  void SetAudioSourceVolume(int voice, double volume);                // fades the first playing effect of that voice
  // A sound of a screen's own: it ends with that node, and is as loud as the switch of the music or of the effects
  // says.
  std::weak_ptr<const host::SoundSource> InterfaceSoundEffects(host::Node screen, int voice, bool loops, bool isMusic);
  void StopStoryBGMSource();
  void SetAllAudioSourceNil();  // stops every effect
  void SetBoolMute_BackgroundMusic(bool mute);
  // The player's two switches, 0 or 1, kept on this machine.
  void SetBoolVolume_BackgroundMusic(int on);
  void SetBoolVolume_SpecialEffectsMusic(int on);
  int BackgroundMusic, SpecialEffectsMusic;

  // One source of effects; free while it is off.
  struct Effect {
    int Id = 0;  // the voice
    host::SoundSource Source;
    host::Timer Release;  // at the end of its present play
    host::Timer Fade;
    void Free();
  };
  const std::deque<Effect>& AllAudioSource() const { return m_Effects; }
  const host::SoundSource& Music() const { return m_Music; }

 private:
  using Clips = std::map<int, host::Clip>;

  void GetVoiceByResID(int voice, std::function<void(const host::Clip&)> found);
  void LoadClips(std::vector<int> voices, Clips& into, std::function<void()> done);
  void OnMusic(std::optional<int> voice);
  void OnEffect(int voice);
  void OnBattlePause(bool paused);
  void OnEmbattle(const EmbattleInfo& info, bool serverTeam);
  void OnBattleFinish();

  host::SoundSource m_Music;
  std::optional<int> m_Wanted;  // the music that was asked for last
  std::deque<Effect> m_Effects;
  Clips m_Forever, m_Battle, m_Temporary;
  int m_SetUps = 0;    // of battles, so that a late load counts for its own only
  int m_Silences = 0;  // what was still loading when all effects stopped stays silent
  std::vector<Listener> m_Listeners;
};
