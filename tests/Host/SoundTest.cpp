#include <sys/stat.h>

#include <algorithm>
#include <chrono>
#include <thread>

#include "Host/Frame.h"
#include "Host/Scene/AssetStore.h"
#include "Host/Sound.h"
#include "Kit/Kit.h"
#include "Kit/Sdl.h"

namespace {

class SoundTest : public kit::GameTest {
 protected:
  SoundTest() { m_Source.SetClip(m_Clip); }

  // What the sources play from now on goes to a file, each 32 ms of it within so many.
  void OpenDevice(const char* pace = "1") {
    const std::string file = File();
    setenv("SDL_AUDIODRIVER", "disk", 1);
    setenv("SDL_DISKAUDIOFILE", file.c_str(), 1);
    setenv("SDL_DISKAUDIODELAY", pace, 1);
    host::frame::OpenSound();
    m_Heard = std::ifstream(file, std::ios::binary);
  }
  // The next so many clip lengths of sound, one number a sample of the left side.
  std::vector<float> Hear(int clips) {
    std::vector<float> left;
    m_Heard.seekg(0, std::ios::end);
    const std::streamoff newest = m_Heard.tellg(), step = 2 * sizeof(float);
    const int older = kit::StandsOnSdl3() ? 8192 : 2048;  // samples: what was being made, and a fade
    m_Heard.seekg(newest - newest % step + older * step);
    while (left.size() < m_Clip.Length() * 32000 * clips) {
      std::array<float, 2> sides{};
      const auto at = m_Heard.tellg();
      if (m_Heard.read(reinterpret_cast<char*>(sides.data()), step)) {
        left.push_back(sides[0]);
      } else {
        m_Heard.clear();
        m_Heard.seekg(at);
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
      }
    }
    return left;
  }
  bool IsHeard() {
    return std::ranges::any_of(Hear(1), [](float sample) { return sample != 0; });
  }

  std::string File() const { return m_Folder.Path() + "/heard"; }

  const host::Clip m_Clip = host::LoadAssetNow("assets/res_cn/sound/effect/sound_confirm").Sound;
  host::SoundSource m_Source;
  std::ifstream m_Heard;

 private:
  kit::TempFolder m_Folder;
};

TEST_F(SoundTest, ClipsPlayAndEndInTimeWithoutADevice) {
  EXPECT_EQ(m_Clip.Name(), "sound_confirm");
  const double length = m_Clip.Length();
  host::SoundSource source;
  source.Play();
  EXPECT_FALSE(source.Running());
  source.SetClip(m_Clip);
  EXPECT_FALSE(source.Running());
  source.SetVolume(0);
  source.Play();
  host::SetTimeScale(0);
  Advance(length * 0.5);
  EXPECT_TRUE(source.Running());
  source.Pause();
  Advance(1);
  source.Resume();
  Advance(length * 0.3);
  EXPECT_TRUE(source.Running());
  Advance(length * 0.4);
  EXPECT_FALSE(source.Running());
  source.SetLoop(true);
  source.Play();
  Advance(9);
  EXPECT_TRUE(source.Running());
  source.SetOn(false);
  EXPECT_FALSE(source.Running());
}

TEST_F(SoundTest, ABrokenFileIsNoClip) {
  const kit::TempFolder folder;
  folder.Write("Broken.ogg", "OggS nothing else");
  EXPECT_FALSE(host::assets::OpenClip("Broken", folder.Path() + "/Broken.ogg"));
  EXPECT_FALSE(TakeErrors().empty());
}

TEST_F(SoundTest, IsHeardAgainAfterEachSilence) {
  m_Source.SetLoop(true);
  for (int device = 0; device < 2; ++device) {
    OpenDevice();
    m_Source.Play();
    EXPECT_TRUE(IsHeard());
    m_Source.Pause();
    EXPECT_FALSE(IsHeard());
    m_Source.Resume();
    EXPECT_TRUE(IsHeard());
    m_Source.SetMute(true);
    m_Source.Play();
    EXPECT_FALSE(IsHeard());
    m_Source.SetMute(false);
    EXPECT_TRUE(IsHeard());
    m_Source.SetVolume(0);
    EXPECT_FALSE(IsHeard());
    m_Source.SetVolume(1);
    EXPECT_TRUE(IsHeard());
    m_Source.SetClip({});
    EXPECT_FALSE(IsHeard());
    m_Source.SetClip(m_Clip);
    host::frame::CloseSound();
  }
}

TEST_F(SoundTest, IsHeardToItsEndWhenTheClockRunsAheadOfTheDevice) {
  Advance(23.0 / 60);  // from here on the clock's length of the clip is a rounding shorter than its own
  OpenDevice("32");
  host::Timer release;
  release.Once(host::Clock::Real, m_Clip.Length(), [&] {
    m_Source.Pause();
    m_Source.SetOn(false);
  });
  m_Source.Play();
  Advance(m_Clip.Length() + 0.02);  // at once, as after a stumble
  EXPECT_FALSE(m_Source.On());
  EXPECT_TRUE(IsHeard());
}

TEST_F(SoundTest, ALoopHasNoSeamAndAClipEndsByItself) {
  if (kit::StandsOnSdl3()) GTEST_SKIP();
  OpenDevice();
  m_Source.SetLoop(true);
  m_Source.Play();
  const std::vector<float> heard = Hear(3);
  const auto length = static_cast<std::ptrdiff_t>(std::lround(m_Clip.Length() * 32000));
  EXPECT_TRUE(std::equal(heard.begin() + length, heard.end(), heard.begin()));
  m_Source.SetLoop(false);
  m_Source.Play();
  EXPECT_TRUE(IsHeard());
  EXPECT_FALSE(IsHeard());
}

TEST_F(SoundTest, TheGameStartsAndEndsWhileTheDeviceHangs) {
  ASSERT_EQ(mkfifo(File().c_str(), 0600), 0);
  m_Source.SetLoop(true);
  m_Source.Play();
  OpenDevice();  // it hangs until somebody listens, and again once he has heard nothing for a while
  std::this_thread::sleep_for(std::chrono::milliseconds(200));
  host::frame::CloseSound();
  bool isHeard = false;                                                 // what began before the device came
  for (int byte; (byte = m_Heard.get()) != EOF;) isHeard |= byte != 0;  // it ends after all
  EXPECT_TRUE(isHeard);
}

}  // namespace
