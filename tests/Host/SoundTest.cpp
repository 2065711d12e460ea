#include "Host/Sound.h"
#include "Kit/Kit.h"

namespace {

class SoundTest : public kit::GameTest {
 protected:
  SoundTest() : GameTest(Folder().Path()) {}
  // Half a second of silence.
  static const kit::TempFolder& Folder() {
    static const kit::TempFolder folder;
    const auto number = [](uint32_t value, int bytes) {
      std::string text;
      for (int i = 0; i < bytes; ++i) text += static_cast<char>(value >> 8 * i);
      return text;
    };
    const std::string format =
        number(1, 2) + number(1, 2) + number(8000, 4) + number(16000, 4) + number(2, 2) + number(16, 2);
    const std::string data(8000, 0);
    folder.Write("Sound/Story_Rain.wav",
                 "RIFF" + number(36 + 8000, 4) + "WAVEfmt " + number(16, 4) + format + "data" + number(8000, 4) + data);
    folder.Write("Sound/Broken.ogg", "OggS nothing else");
    return folder;
  }
};

TEST_F(SoundTest, ClipsPlayAndEndInTimeWithoutADevice) {
  const host::Clip clip = host::LoadAssetNow("sound/story_rain").Sound;
  EXPECT_DOUBLE_EQ(clip.Length(), 0.5);
  EXPECT_EQ(clip.Name(), "story_rain");
  host::SoundSource source;
  source.Play();
  EXPECT_FALSE(source.Running());
  source.SetClip(clip);
  EXPECT_FALSE(source.Running());
  source.SetVolume(0);
  source.Play();
  host::SetTimeScale(0);
  Advance(0.25);
  EXPECT_TRUE(source.Running());
  source.Pause();
  Advance(1);
  source.Resume();
  Advance(0.2);
  EXPECT_TRUE(source.Running());
  Advance(0.1);
  EXPECT_FALSE(source.Running());
  source.SetLoop(true);
  source.Play();
  Advance(9);
  EXPECT_TRUE(source.Running());
  source.SetOn(false);
  EXPECT_FALSE(source.Running());
  EXPECT_FALSE(host::LoadAssetNow("Sound/Broken").Sound);
  EXPECT_FALSE(TakeErrors().empty());
}

}  // namespace
