#include "Host/Sound.h"

#include <SDL.h>
#define OV_EXCLUDE_STATIC_CALLBACKS
#include <vorbis/vorbisfile.h>

#include <algorithm>
#include <array>
#include <atomic>
#include <cmath>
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
};

namespace {

constexpr int Rate = 32000, Channels = 2;  // the rate is that of our clips

struct CloseOgg {
  void operator()(OggVorbis_File* file) const {
    ov_clear(file);
    delete file;
  }
};
using OggFile = std::unique_ptr<OggVorbis_File, CloseOgg>;

OggFile OpenOgg(const std::string& path) {
  auto file = std::make_unique<OggVorbis_File>();
  return OggFile(ov_fopen(path.c_str(), file.get()) == 0 ? file.release() : nullptr);
}

class Stream;
SDL_AudioDeviceID g_Device = 0;
std::vector<Stream*>& g_Streams = *new std::vector<Stream*>;  // for the device's thread; static sources end last

// One play of a clip. The device's thread reads the file while it sounds, so that a long tune starts at once.
class Stream {
 public:
  Stream(OggFile file, bool loop, int volume) : Volume(volume), m_File(std::move(file)), m_Loop(loop) {
    const vorbis_info& from = *ov_info(m_File.get(), -1);
    m_Samples = SDL_NewAudioStream(AUDIO_S16SYS, static_cast<Uint8>(from.channels), static_cast<int>(from.rate),
                                   AUDIO_F32SYS, Channels, Rate);
    SDL_LockAudioDevice(g_Device);
    g_Streams.push_back(this);
    SDL_UnlockAudioDevice(g_Device);
  }
  ~Stream() {
    SDL_LockAudioDevice(g_Device);
    std::erase(g_Streams, this);
    SDL_UnlockAudioDevice(g_Device);
    SDL_FreeAudioStream(m_Samples);
  }
  Stream(const Stream&) = delete;

  std::atomic<int> Volume;  // up to SDL_MIX_MAXVOLUME
  std::atomic<bool> Paused = false;

  void AddTo(Uint8* sound, int size) {
    if (Paused) return;
    while (SDL_AudioStreamAvailable(m_Samples) < size && Read()) {
    }
    std::vector<Uint8> next(size);
    const int got = SDL_AudioStreamGet(m_Samples, next.data(), size);
    if (got > 0) SDL_MixAudioFormat(sound, next.data(), AUDIO_F32SYS, static_cast<Uint32>(got), Volume);
  }

 private:
  bool Read() {
    std::array<char, 4096> part{};
    int section = 0;
    const auto read = [&] { return ov_read(m_File.get(), part.data(), part.size(), 0, 2, 1, &section); };
    long size = read();
    if (size <= 0 && m_Loop && ov_pcm_seek(m_File.get(), 0) == 0) size = read();
    if (size > 0) return SDL_AudioStreamPut(m_Samples, part.data(), static_cast<int>(size)) == 0;
    SDL_AudioStreamFlush(m_Samples);
    return false;
  }

  OggFile m_File;
  const bool m_Loop;
  SDL_AudioStream* m_Samples;
};

}  // namespace

namespace assets {

Clip OpenClip(const std::string& name, const std::string& file) {
  const OggFile sound = OpenOgg(file);
  const double length = sound ? ov_time_total(sound.get(), -1) : 0;
  if (length > 0) return Clip(std::make_shared<ClipData>(name, file, length));
  WriteLog(LogType::Error, file + " is no sound");
  return {};
}

}  // namespace assets

std::string Clip::Name() const { return m_Data ? m_Data->Name : std::string(); }
double Clip::Length() const { return m_Data ? m_Data->Length : 0; }

struct SoundSource::Source {
  host::Clip Clip;
  double Volume = 1;
  bool Mute = false, Loop = false, On = true;
  bool Started = false, Paused = false;
  double Begin = 0;               // on the real clock; while paused: how much was played
  std::unique_ptr<Stream> Heard;  // none without a device

  void Stop() {
    Heard.reset();
    Started = Paused = false;
  }
  int Loudness() const { return Mute ? 0 : static_cast<int>(std::lround(Volume * SDL_MIX_MAXVOLUME)); }
  void SetLoudness() const {
    if (Heard) Heard->Volume = Loudness();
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
  if (!g_Device) return;
  const std::string& path = source.Clip.Data()->File;
  if (OggFile file = OpenOgg(path))
    source.Heard = std::make_unique<Stream>(std::move(file), source.Loop, source.Loudness());
  else
    WriteLog(LogType::Error, path + " can't be played any more");
}
void SoundSource::Pause() {
  Source& source = *m_Source;
  if (!source.Running()) return;
  source.Paused = true;
  source.Begin = Now(Clock::Real) - source.Begin;
  if (source.Heard) source.Heard->Paused = true;
}
void SoundSource::Resume() {
  Source& source = *m_Source;
  if (!source.Paused) return;
  source.Paused = false;
  source.Begin = Now(Clock::Real) - source.Begin;
  if (source.Heard) source.Heard->Paused = false;
}
bool SoundSource::Running() const { return m_Source->Running(); }
void SoundSource::SetLoop(bool loop) { m_Source->Loop = loop; }
bool SoundSource::Loop() const { return m_Source->Loop; }
void SoundSource::SetVolume(double volume) {
  m_Source->Volume = std::clamp(volume, 0.0, 1.0);
  m_Source->SetLoudness();
}
double SoundSource::Volume() const { return m_Source->Volume; }
void SoundSource::SetMute(bool mute) {
  m_Source->Mute = mute;
  m_Source->SetLoudness();
}
bool SoundSource::Mute() const { return m_Source->Mute; }
void SoundSource::SetOn(bool on) {
  m_Source->On = on;
  if (!on) m_Source->Stop();
}
bool SoundSource::On() const { return m_Source->On; }

namespace frame {

void OpenSound() {
  SDL_AudioSpec spec{};
  spec.freq = Rate;
  spec.format = AUDIO_F32SYS;  // loud moments may pass full scale while they are added up
  spec.channels = Channels;
  spec.samples = 1024;
  spec.callback = [](void*, Uint8* sound, int size) {
    std::fill_n(sound, size, Uint8{0});
    for (Stream* stream : g_Streams) stream->AddTo(sound, size);
  };
  if (SDL_InitSubSystem(SDL_INIT_AUDIO) == 0) g_Device = SDL_OpenAudioDevice(nullptr, 0, &spec, nullptr, 0);
  if (!g_Device) return WriteLog(LogType::Warning, std::string("No sound: ") + SDL_GetError());
  SDL_PauseAudioDevice(g_Device, 0);
}
void CloseSound() {
  if (!g_Device) return;
  SDL_CloseAudioDevice(std::exchange(g_Device, 0));
  SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

}  // namespace frame
}  // namespace host
