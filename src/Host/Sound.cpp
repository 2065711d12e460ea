#include "Host/Sound.h"

#include <SDL_mixer.h>

#include <algorithm>
#include <cmath>
#include <fstream>
#include <optional>
#include <sstream>
#include <utility>
#include <vector>

#include "Host/Clock.h"
#include "Host/Errors.h"
#include "Host/Frame.h"
#include "Host/Scene/AssetStore.h"

namespace host {

struct ClipData {
  std::string Name, File;
  double Length = 0;

  ~ClipData() {
    if (m_Chunk) Mix_FreeChunk(m_Chunk);
  }
  // Read when it is played first, since that needs the device's own format.
  Mix_Chunk* Chunk() const {
    if (!m_Chunk && !m_Failed) m_Chunk = Mix_LoadWAV(File.c_str());
    if (!m_Chunk && !std::exchange(m_Failed, true)) WriteLog(LogType::Error, File + ": " + Mix_GetError());
    return m_Chunk;
  }

 private:
  mutable Mix_Chunk* m_Chunk = nullptr;
  mutable bool m_Failed = false;
};

namespace {

bool g_Open = false;
std::vector<bool>& g_Channels = *new std::vector<bool>;  // which the sources have taken; static ones end last

int TakeChannel() {
  const auto free = std::ranges::find(g_Channels, false);
  const int channel = static_cast<int>(free - g_Channels.begin());
  if (free == g_Channels.end())
    g_Channels.push_back(true);
  else
    *free = true;
  if (g_Open) Mix_AllocateChannels(static_cast<int>(g_Channels.size()));
  return channel;
}

uint64_t Number(const std::string& bytes, size_t at, size_t size) {
  uint64_t number = 0;
  for (size_t i = size; i-- > 0;) number = number << 8 | static_cast<uint8_t>(bytes[at + i]);
  return number;
}

// The last page of an Ogg file tells how many samples there are, its first how many make a second.
std::optional<double> OggLength(const std::string& bytes) {
  const size_t head = bytes.find("\x01vorbis"), last = bytes.rfind("OggS");
  if (!bytes.starts_with("OggS") || head == bytes.npos || head + 16 > bytes.size() || last + 14 > bytes.size())
    return {};
  const uint64_t rate = Number(bytes, head + 12, 4), samples = Number(bytes, last + 6, 8);
  if (rate == 0) return {};
  return static_cast<double>(samples) / static_cast<double>(rate);
}

std::optional<double> WavLength(const std::string& bytes) {
  if (!bytes.starts_with("RIFF") || bytes.size() < 12) return {};
  uint64_t rate = 0;
  for (size_t at = 12; at + 8 <= bytes.size();) {
    const uint64_t size = Number(bytes, at + 4, 4);
    const std::string_view kind = std::string_view(bytes).substr(at, 4);
    if (kind == "fmt " && at + 20 <= bytes.size()) rate = Number(bytes, at + 16, 4);  // bytes a second
    if (kind == "data" && rate > 0) return static_cast<double>(size) / static_cast<double>(rate);
    at += 8 + size + size % 2;
  }
  return {};
}

}  // namespace

namespace assets {

Clip OpenClip(const std::string& name, const std::string& file) {
  std::ostringstream bytes;
  bytes << std::ifstream(file, std::ios::binary).rdbuf();
  auto length = OggLength(bytes.str());
  if (!length) length = WavLength(bytes.str());
  if (!length) {
    WriteLog(LogType::Error, file + " is no sound");
    return {};
  }
  auto clip = std::make_shared<ClipData>();
  clip->Name = name;
  clip->File = file;
  clip->Length = *length;
  return Clip(std::move(clip));
}

}  // namespace assets

std::string Clip::Name() const { return m_Data ? m_Data->Name : std::string(); }
double Clip::Length() const { return m_Data ? m_Data->Length : 0; }

struct SoundSource::Source {
  host::Clip Clip;
  double Volume = 1;
  bool Mute = false, Loop = false, On = true;
  bool Started = false, Paused = false;
  double Begin = 0;  // on the real clock; while paused: how much was played
  const int Channel = TakeChannel();

  ~Source() {
    Stop();
    g_Channels[Channel] = false;
  }
  void Stop() {
    if (g_Open && Started) Mix_HaltChannel(Channel);
    Started = Paused = false;
  }
  void SetVolume() const {
    if (g_Open) Mix_Volume(Channel, Mute ? 0 : static_cast<int>(std::lround(Volume * MIX_MAX_VOLUME)));
  }
  bool Running() const { return Started && !Paused && (Loop || Now(Clock::Real) - Begin < Clip.Length()); }
};

SoundSource::SoundSource() : m_Source(std::make_unique<Source>()) {}
SoundSource::~SoundSource() = default;
SoundSource::SoundSource(SoundSource&&) noexcept = default;
SoundSource& SoundSource::operator=(SoundSource&&) noexcept = default;

Clip SoundSource::Playing() const { return m_Source->Clip; }
void SoundSource::SetClip(const Clip& clip) {
  m_Source->Stop();
  m_Source->Clip = clip;
}
void SoundSource::Play() {
  Source& source = *m_Source;
  source.Stop();
  if (!source.Clip || !source.On) return;
  source.Started = true;
  source.Begin = Now(Clock::Real);
  Mix_Chunk* chunk = g_Open ? source.Clip.Data()->Chunk() : nullptr;
  if (!chunk) return;
  source.SetVolume();
  Mix_PlayChannel(source.Channel, chunk, source.Loop ? -1 : 0);
}
void SoundSource::Pause() {
  Source& source = *m_Source;
  if (!source.Running()) return;
  source.Paused = true;
  source.Begin = Now(Clock::Real) - source.Begin;
  if (g_Open) Mix_Pause(source.Channel);
}
void SoundSource::Resume() {
  Source& source = *m_Source;
  if (!source.Paused) return;
  source.Paused = false;
  source.Begin = Now(Clock::Real) - source.Begin;
  if (g_Open) Mix_Resume(source.Channel);
}
bool SoundSource::Running() const { return m_Source->Running(); }
void SoundSource::SetLoop(bool loop) { m_Source->Loop = loop; }
bool SoundSource::Loop() const { return m_Source->Loop; }
void SoundSource::SetVolume(double volume) {
  m_Source->Volume = std::clamp(volume, 0.0, 1.0);
  m_Source->SetVolume();
}
double SoundSource::Volume() const { return m_Source->Volume; }
void SoundSource::SetMute(bool mute) {
  m_Source->Mute = mute;
  m_Source->SetVolume();
}
bool SoundSource::Mute() const { return m_Source->Mute; }
void SoundSource::SetOn(bool on) {
  m_Source->On = on;
  if (!on) m_Source->Stop();
}
bool SoundSource::On() const { return m_Source->On; }

namespace frame {

void OpenSound() {
  constexpr int rate = 32000;  // that of our clips: converting a tune to another one takes several frames
  g_Open = Mix_OpenAudio(rate, MIX_DEFAULT_FORMAT, 2, 1024) == 0;
  if (!g_Open) return WriteLog(LogType::Warning, std::string("No sound: ") + Mix_GetError());
  Mix_AllocateChannels(static_cast<int>(g_Channels.size()));
}
void CloseSound() {
  if (std::exchange(g_Open, false)) Mix_CloseAudio();
}

}  // namespace frame
}  // namespace host
