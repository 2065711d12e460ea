#pragma once
#include "Host/Assets.h"

namespace host {

// One source of sound. Clips play and end in time at volume 0 and without a device too.
class SoundSource {
 public:
  SoundSource();
  ~SoundSource();
  SoundSource(SoundSource&&) noexcept;
  SoundSource& operator=(SoundSource&&) noexcept;

  Clip Playing() const;
  void SetClip(const Clip& clip);  // an empty one stops it
  void Play();                     // from the start
  void Pause();
  void Resume();
  bool Running() const;
  void SetLoop(bool loop);
  bool Loop() const;
  void SetVolume(double volume);
  double Volume() const;
  void SetMute(bool mute);
  bool Mute() const;
  void SetOn(bool on);
  bool On() const;

 private:
  struct Source;
  std::unique_ptr<Source> m_Source;
};

}  // namespace host
