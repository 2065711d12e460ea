#include "Host/Sound.h"

#include <SDL.h>
#define OV_EXCLUDE_STATIC_CALLBACKS
#include <vorbis/vorbisfile.h>

#include <algorithm>
#include <array>
#include <atomic>
#include <chrono>
#include <functional>
#include <future>
#include <iterator>
#include <mutex>
#include <span>
#include <string>
#include <thread>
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

struct Close {
  void operator()(OggVorbis_File* file) const {
    ov_clear(file);
    delete file;
  }
  void operator()(SDL_AudioStream* samples) const { SDL_FreeAudioStream(samples); }
};
using OggFile = std::unique_ptr<OggVorbis_File, Close>;

OggFile OpenOgg(const std::string& path) {
  auto file = std::make_unique<OggVorbis_File>();
  return OggFile(ov_fopen(path.c_str(), file.get()) == 0 ? file.release() : nullptr);
}

// One play of a clip. The device's thread reads the file while it sounds, so that a long tune starts at once.
class Stream {
 public:
  Stream(OggFile file, bool loop, float volume) : Loop(loop), Volume(volume), m_File(std::move(file)), m_Gain(volume) {
    const vorbis_info& from = *ov_info(m_File.get(), -1);
    m_Samples.reset(SDL_NewAudioStream(AUDIO_S16SYS, static_cast<Uint8>(from.channels), static_cast<int>(from.rate),
                                       AUDIO_F32SYS, Channels, Rate));
  }

  const bool Loop;
  std::atomic<float> Volume;
  std::atomic<bool> Paused = false, Stopped = false;

  // False at its end. What falls silent fades within one call, since a sudden end clicks.
  bool AddTo(std::span<float> sound) {
    const bool silent = Paused || Stopped;
    if (silent && m_Gain == 0) return !Stopped;
    std::vector<float> next(sound.size());
    const int size = static_cast<int>(next.size() * sizeof(float));
    while (SDL_AudioStreamAvailable(m_Samples.get()) < size && Read()) {
    }
    const int got = SDL_AudioStreamGet(m_Samples.get(), next.data(), size);
    const float gain = silent ? 0 : Volume.load(), step = (gain - m_Gain) / static_cast<float>(sound.size());
    for (size_t i = 0; i < sound.size(); ++i) sound[i] += next[i] * (m_Gain += step);
    m_Gain = gain;
    return got > 0;
  }

 private:
  bool Read() {
    std::array<char, 4096> part{};
    int section = 0;
    const auto read = [&] { return ov_read(m_File.get(), part.data(), part.size(), 0, 2, 1, &section); };
    long size = read();
    if (size <= 0 && Loop && ov_pcm_seek(m_File.get(), 0) == 0) size = read();
    if (size > 0) return SDL_AudioStreamPut(m_Samples.get(), part.data(), static_cast<int>(size)) == 0;
    SDL_AudioStreamFlush(m_Samples.get());
    return false;
  }

  const OggFile m_File;
  std::unique_ptr<SDL_AudioStream, Close> m_Samples;  // as the device wants them
  float m_Gain;                                       // goes after the volume
};

std::atomic<SDL_AudioDeviceID> g_Device = 0;
// What sounds is the device's thread's alone, for reading files can take long. What begins waits for it under the lock.
// Neither is ever destroyed: that thread may outlive main.
using Streams = std::vector<std::shared_ptr<Stream>>;
auto &g_Streams = *new Streams, &g_Begun = *new Streams;
std::mutex g_Lock;

// Those that have ended while the device took nothing would all sound at once.
void ForgetEnded() {
  std::erase_if(g_Begun, [](const auto& stream) { return stream.use_count() == 1; });
}

// Asks the sound server, and tells what went wrong. One that hangs answers later or never; the game goes on.
std::string Ask(std::function<std::string()> question) {
  std::packaged_task<std::string()> task([question = std::move(question)] {
    std::string wrong = question();
    SDL_TLSCleanup();  // of this thread
    return wrong;
  });
  std::future<std::string> answer = task.get_future();
  std::thread(std::move(task)).detach();
  const bool isThere = answer.wait_for(std::chrono::seconds(1)) == std::future_status::ready;
  return isThere ? answer.get() : "the sound server does not answer";
}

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
  double Begin = 0;  // on the real clock; while paused: how much was played
  std::shared_ptr<Stream> Heard;

  ~Source() { Stop(); }
  // What has had its time ends by itself: after a stumble the clock is ahead of the device, which may yet begin it.
  void Stop() {
    const auto heard = std::exchange(Heard, nullptr);
    if (heard && (heard->Loop || Paused || Running())) heard->Stopped = true;
    Started = Paused = false;
  }
  float Loudness() const { return Mute ? 0 : static_cast<float>(Volume); }
  void SetLoudness() const {
    if (Heard) Heard->Volume = Loudness();
  }
  bool Running() const {
    constexpr double rounding = 1e-6;  // a timer of the clip's length finds it ended
    return Started && !Paused && (Loop || Now(Clock::Real) - Begin < Clip.Length() - rounding);
  }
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
  const std::string& path = source.Clip.Data()->File;
  OggFile file = OpenOgg(path);
  if (!file) return WriteLog(LogType::Error, path + " can't be played any more");
  source.Heard = std::make_shared<Stream>(std::move(file), source.Loop, source.Loudness());
  const std::scoped_lock lock(g_Lock);
  if (constexpr size_t Many = 8; g_Begun.size() >= Many) ForgetEnded();  // the device takes nothing
  g_Begun.push_back(source.Heard);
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
  spec.callback = [](void*, Uint8* bytes, int size) {
    const std::span sound(reinterpret_cast<float*>(bytes), size / sizeof(float));
    std::ranges::fill(sound, 0.0F);
    {
      const std::scoped_lock lock(g_Lock);
      std::ranges::copy_if(std::exchange(g_Begun, {}), std::back_inserter(g_Streams),
                           [](const auto& stream) { return !stream->Stopped; });
    }
    std::erase_if(g_Streams, [sound](const auto& stream) { return !stream->AddTo(sound); });
  };
  const std::string error = Ask([spec]() -> std::string {
    const bool isReady = SDL_InitSubSystem(SDL_INIT_AUDIO) == 0;
    const SDL_AudioDeviceID device = isReady ? SDL_OpenAudioDevice(nullptr, 0, &spec, nullptr, 0) : 0;
    if (!device) return SDL_GetError();
    {
      const std::scoped_lock lock(g_Lock);
      ForgetEnded();
    }
    SDL_PauseAudioDevice(device, 0);
    g_Device = device;
    return {};
  });
  if (!error.empty()) WriteLog(LogType::Warning, "No sound: " + error);
}
void CloseSound() {
  if (!g_Device) return;
  const std::string error = Ask([device = g_Device.exchange(0)] {
    SDL_CloseAudioDevice(device);
    return std::string();
  });
  if (!error.empty()) return;  // the device goes with the process
  g_Streams.clear();
  g_Begun.clear();
  SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

}  // namespace frame
}  // namespace host
