#pragma once
#include <deque>
#include <functional>
#include <map>
#include <optional>
#include <set>
#include <vector>

#include "EventSystem/Event.h"
#include "Host/Clock.h"
#include "Host/Sound.h"

// Plays the one music and all effects. Callers fire PlayMusic and PlaySound with a voice id. Before a fight it loads
// the voices that the battle can play and tells the battle view when they are there.
class LSoundManager {
public:
  LSoundManager();

  void Load_ForeverAudioSource(std::function<void()> done);           // the sounds of the buttons, kept for good
  void Load_HeroAudioSource(int heroId, std::function<void()> done);  // the voices that present a hero
  void PlayTemporaryMusic(int voice);                                 // loads one voice, then plays it
  void SetAudioSourceVolume(int voice, double volume);                // fades the first playing effect of that voice
  void StopStoryBGMSource();
  void SetAllAudioSourceNil();  // stops every effect
  void SetBoolMute_BackgroundMusic(bool mute);
  void SetBoolVolume_BackgroundMusic(int on);  // the player's switches, 0 or 1, kept on this machine
  void SetBoolVolume_SpecialEffectsMusic(int on);

  int BackgroundMusic, SpecialEffectsMusic;

private:
  struct Effect {
    int Id = 0;
    int64_t Play = 0;  // which play the source carries
    host::SoundSource Source;
  };
  using Clips = std::map<int, host::Clip>;

  void GetVoiceByResID(int voice, std::function<void(const host::Clip&)> found);
  void OnMusic(std::optional<int> voice);
  void OnEffect(int voice);
  void Free(Effect& effect);

  host::SoundSource m_Music;
  std::deque<Effect> m_Effects;
  std::vector<host::Timer> m_Releases;
  host::Timer m_Fade;
  Clips m_Forever, m_Battle, m_Temporary;
  int64_t m_Plays = 0;
  std::vector<Listener> m_Listeners;
};
