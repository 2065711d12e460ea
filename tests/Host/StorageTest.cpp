#include <fstream>

#include "Host/Device.h"
#include "Host/Errors.h"
#include "Host/Storage.h"
#include "Kit/Kit.h"

namespace {

namespace storage = host::storage;

class StorageTest : public kit::GameTest {
 protected:
  void Restart() {
    const std::string home = host::DataPath();
    host::Stop();
    host::Start({.window = false, .home = home});
  }
};

TEST_F(StorageTest, ValuesAndTheLogOutliveTheGame) {
  EXPECT_EQ(storage::Number("Region", 1), 1);
  EXPECT_EQ(storage::Text("UserName", "nobody"), "nobody");
  storage::SetNumber("Region", int64_t{1} << 60);
  storage::SetText("UserName", "安\"娜\n\xff");
  storage::SetText("12/34/2", "1001,1002");
  storage::SetText("gone", "x");
  storage::Remove("gone");
  const std::string device = host::DeviceId();
  EXPECT_FALSE(device.empty());
  host::WriteLog(host::LogType::Warning, "the last word");
  Restart();
  EXPECT_EQ(storage::Number("Region", 1), int64_t{1} << 60);
  EXPECT_TRUE(storage::Text("UserName").starts_with("安\"娜\n"));
  EXPECT_EQ(storage::Text("12/34/2"), "1001,1002");
  EXPECT_FALSE(storage::Has("gone"));
  EXPECT_EQ(host::DeviceId(), device);
  EXPECT_THAT(host::ReadLogTail(1 << 16), testing::HasSubstr("the last word"));
}

TEST_F(StorageTest, ABrokenFileIsPutAsideAndTheGameGoesOn) {
  storage::SetNumber("Region", 3);
  host::NextFrame();
  std::ofstream(host::DataPath() + "/storage.json") << "{\"Region\":";
  Restart();
  EXPECT_EQ(TakeErrors().size(), 1u);
  EXPECT_EQ(storage::Number("Region", 1), 1);
  EXPECT_TRUE(std::filesystem::exists(host::DataPath() + "/storage.json.broken"));
}

TEST_F(StorageTest, ThePasswordIsReadableAtOnceAndInNoFile) {
  EXPECT_EQ(host::Password(), "");
  host::SetPassword("Geheim-77");
  EXPECT_EQ(host::Password(), "Geheim-77");
  host::NextFrame();
  for (const auto& entry : std::filesystem::recursive_directory_iterator(host::DataPath())) {
    std::ifstream file(entry.path());
    const std::string text((std::istreambuf_iterator<char>(file)), {});
    EXPECT_EQ(text.find("Geheim-77"), std::string::npos) << entry.path();
  }
}

TEST_F(StorageTest, OwnSettingsComeBeforeTheGames) {
  const std::string url = host::TheSettings().LoginUrl;
  std::ofstream(host::DataPath() + "/settings.xml")
      << "<Settings\n NoticeUrl=\"https://example.org/n\" GuideMode=\"no\" Language=\"1\" "
         "Colour=\"red\"><Sub/></Settings>";
  Restart();
  EXPECT_EQ(host::TheSettings().LoginUrl, url);
  EXPECT_EQ(host::TheSettings().NoticeUrl, "https://example.org/n");
  EXPECT_EQ(host::TheSettings().GuideMode, 1);
  EXPECT_EQ(host::TheSettings().Language, 6);
  EXPECT_EQ(host::TheSettings().Others["Colour"], "red");
  const auto errors = TakeErrors();
  ASSERT_EQ(errors.size(), 3u);
  for (const std::string& error : errors) EXPECT_THAT(error, testing::HasSubstr("settings.xml:"));
}

}  // namespace
