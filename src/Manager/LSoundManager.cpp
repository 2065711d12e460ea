#include "Manager/LSoundManager.h"

#include <algorithm>

#include "Common/Ids.h"
#include "Data/LDataManager.h"
#include "EventSystem/BattleEvents.h"
#include "EventSystem/EventDefine.h"
#include "Excels/HeroTables.h"
#include "Excels/TextTables.h"
#include "Framework/FWFacade.h"
#include "Host/Storage.h"
#include "Manager/BattleVoices.h"
#include "Manager/LResManager.h"

namespace {

constexpr const char* MusicSwitch = "BackgroundMusic";
constexpr const char* EffectsSwitch = "SpecialEffectsMusic";

bool Loops(int voice) {
  const auto* row = Game().GetVoiceConfigByIDIsRetuenNull(voice);
  return row && row->IsLoop == 1;
}

// A story's tune plays among the effects, for the town's own is mute meanwhile.
bool IsStoryMusic(const host::Clip& clip) { return clip.Name().find("Story") != std::string::npos; }

}  // namespace

LSoundManager::LSoundManager()
    : BackgroundMusic(static_cast<int>(host::storage::Number(MusicSwitch, 1))),
      SpecialEffectsMusic(static_cast<int>(host::storage::Number(EffectsSwitch, 1))) {
  m_Music.SetLoop(true);
  const auto listen = [this](const auto& event, auto action) { m_Listeners.push_back(event.Add(std::move(action))); };
  listen(EVENT_PLAYER_BGMUSIC, [this](std::optional<int> voice) { OnMusic(voice); });
  listen(EVENT_PLAYER_EFFECTMUSIC, [this](int voice) { OnEffect(voice); });
  listen(EVENT_PLAYER_TEMPORARYMUSIC, [this](int voice) { PlayTemporaryMusic(voice); });
  listen(EVENT_BATTLE_PAUSE, [this](bool paused) { OnBattlePause(paused); });
  listen(EVENT_BATTLE_EMBATTLE, [this](const EmbattleInfo& info) { OnEmbattle(info, false); });
  for (const auto* event :
       {&EVENT_BATTLE_EMBATTLE_EXPEDITION, &EVENT_BATTLE_EMBATTLE_PVP_FROMPVE, &EVENT_BATTLE_EMBATTLE_PVP_DUOBAO})
    listen(*event, [this](const EmbattleInfo& info) { OnEmbattle(info, true); });
  listen(EVENT_BATTLE_EMBATTLE_PVP, [](const ReplayEmbattleInfo&) { EVENT_BATTLE_VOICES_READY(); });
  listen(EVENT_BATTLE_FINISH, [this] { OnBattleFinish(); });
}

void LSoundManager::Effect::Free() {
  Source.Pause();
  Source.SetOn(false);
  Source.SetClip({});
  Release.Cancel();
  Fade.Cancel();
}

void LSoundManager::GetVoiceByResID(int voice, std::function<void(const host::Clip&)> found) {
  for (const Clips* clips : {&m_Forever, &m_Battle, &m_Temporary})
    if (const auto clip = clips->find(voice); clip != clips->end()) return found(clip->second);
  GetMgr(mgr_name::ResManager).GetAudioClipById(voice, std::move(found));
}

void LSoundManager::OnMusic(std::optional<int> voice) {
  m_Wanted = voice;
  if (!voice) {
    m_Music.SetClip({});
    return;
  }
  GetVoiceByResID(*voice, [this, voice](const host::Clip& clip) {
    if (!clip || m_Wanted != voice) return;  // another one was asked for while this one loaded
    m_Music.SetClip(clip);
    m_Music.SetVolume(BackgroundMusic);
    m_Music.SetLoop(Loops(*voice));
    m_Music.Play();
  });
}

void LSoundManager::KeepMusic(int voice) {
  if (m_Wanted != voice || !m_Music.Running()) PlayMusic(voice);
}

void LSoundManager::OnEffect(int voice) {
  GetVoiceByResID(voice, [this, voice](const host::Clip& clip) {
    if (!clip) return;
    // A spell that strikes five asks for five blows at once: on top of each other they would be one that distorts.
    const bool repeats = std::ranges::any_of(m_Effects, [voice](const Effect& other) {
      return other.Id == voice && !other.Source.Mute() && other.Release.Active() &&
             other.Release.Total() - other.Release.Left() < 0.03;
    });
    auto free = std::ranges::find_if(m_Effects, [](const Effect& effect) { return !effect.Source.On(); });
    Effect& effect = free == m_Effects.end() ? m_Effects.emplace_back() : *free;
    effect.Id = voice;
    effect.Source.SetOn(true);
    effect.Source.SetClip(clip);
    effect.Source.SetVolume(IsStoryMusic(clip) ? BackgroundMusic : SpecialEffectsMusic);
    effect.Source.SetMute(repeats);
    effect.Source.SetLoop(Loops(voice));
    effect.Source.Play();
    effect.Release.Cancel();
    if (!effect.Source.Loop()) effect.Release.Once(host::Clock::Real, clip.Length(), [&effect] { effect.Free(); });
  });
}

void LSoundManager::OnBattlePause(bool paused) {
  if (paused) {
    if (!m_Music.Loop()) m_Music.Pause();
    SetAllAudioSourceNil();
  } else {
    for (Effect& effect : m_Effects)
      if (effect.Source.On() && effect.Source.Playing()) effect.Source.Play();
  }
}

void LSoundManager::OnEmbattle(const EmbattleInfo& info, bool serverTeam) {
  std::vector<int> voices;
  host::Guard([&] { voices = BattleVoices(info, serverTeam); });  // the fight begins without them too
  const int setUp = ++m_SetUps;
  LoadClips(std::move(voices), m_Battle, [this, setUp] {
    if (setUp == m_SetUps)
      EVENT_BATTLE_VOICES_READY();
    else
      m_Battle.clear();  // that battle was left meanwhile
  });
}

void LSoundManager::OnBattleFinish() {
  ++m_SetUps;
  m_Music.Pause();
  SetAllAudioSourceNil();
  m_Battle.clear();
}

// Puts the clips of these voices in the place of what a cache held.
void LSoundManager::LoadClips(std::vector<int> voices, Clips& into, std::function<void()> done) {
  GetMgr(mgr_name::ResManager).LoadAssetByVoiceList(voices, [&into, done = std::move(done)](const auto& assets) {
    into.clear();
    for (const auto& [voice, asset] : assets) into[voice] = asset.Sound;
    done();
  });
}

void LSoundManager::Load_ForeverAudioSource(std::function<void()> done) {
  LoadClips({sound::Press, sound::Tab, sound::Back, sound::Confirm, sound::Card}, m_Forever, std::move(done));
}

void LSoundManager::Load_HeroAudioSource(int heroId, std::function<void()> done) {
  LoadClips(Game().GetHeroConfigByID(heroId).IntroductionSound, m_Temporary, std::move(done));
}

void LSoundManager::PlayTemporaryMusic(int voice) {
  if (!voice) return;
  LoadClips({voice}, m_Temporary, [this, voice, silences = m_Silences] {
    if (silences == m_Silences) PlaySound(voice);
  });
}

void LSoundManager::SetAudioSourceVolume(int voice, double volume) {
  for (Effect& effect : m_Effects) {
    if (!effect.Source.On() || effect.Id != voice || !effect.Source.Playing()) continue;
    constexpr int Steps = 50;
    const double step = (volume - effect.Source.Volume()) / Steps;
    effect.Fade.Repeat(host::Clock::Game, 0, 0.01, Steps,
                       [&effect, step] { effect.Source.SetVolume(effect.Source.Volume() + step); });
    return;
  }
}

std::weak_ptr<const host::SoundSource> LSoundManager::InterfaceSoundEffects(host::Node screen, int voice, bool loops,
                                                                            bool isMusic) {
  if (!screen) return {};
  const auto source = std::make_shared<host::SoundSource>();
  host::Node::Create("Sound", screen).OnFrame([source](double) {});  // the node owns its hook, and so the source
  GetVoiceByResID(voice, [this, weak = std::weak_ptr(source), loops, isMusic](const host::Clip& clip) {
    const auto source = weak.lock();
    if (!source || !clip) return;
    source->SetClip(clip);
    source->SetVolume(isMusic ? BackgroundMusic : SpecialEffectsMusic);
    source->SetLoop(loops);
    source->Play();
  });
  return source;
}

void LSoundManager::StopStoryBGMSource() {
  for (Effect& effect : m_Effects)
    if (effect.Source.On() && IsStoryMusic(effect.Source.Playing())) effect.Free();
}

void LSoundManager::SetAllAudioSourceNil() {
  ++m_Silences;
  for (Effect& effect : m_Effects) effect.Free();
}

void LSoundManager::SetBoolMute_BackgroundMusic(bool mute) { m_Music.SetMute(mute); }

void LSoundManager::SetBoolVolume_BackgroundMusic(int on) {
  BackgroundMusic = on;
  host::storage::SetNumber(MusicSwitch, on);
  m_Music.SetVolume(on);
}

void LSoundManager::SetBoolVolume_SpecialEffectsMusic(int on) {
  SpecialEffectsMusic = on;
  host::storage::SetNumber(EffectsSwitch, on);
  for (Effect& effect : m_Effects) effect.Source.SetVolume(on);
}
