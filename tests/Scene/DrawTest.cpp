#include <SDL_image.h>

#include <thread>

#include "Host/DrawAhead.h"
#include "Host/Scene/Canvas.h"
#include "Host/Scene/Rasters.h"
#include "Host/Scene/Record.h"
#include "Host/Scene/Theme.h"
#include "TemplateKit.h"

using host::Node;

namespace {

class DrawTest : public TemplateTest {
 protected:
  // The colour shown at a place, as "#RRGGBB"; layout units from the lower left corner.
  std::string ColorAt(int x, int y) {
    host::Shot(File());
    return SavedColorAt(x, y);
  }
  // The same of the last drawing.
  std::string DrawnColorAt(int x, int y) {
    host::scene::Canvas::Instance().Save(File());
    return SavedColorAt(x, y);
  }

 private:
  std::string File() const { return data.Path() + "/shot.png"; }
  std::string SavedColorAt(int x, int y) const {
    const std::string file = File();
    SDL_Surface* const picture = IMG_Load(file.c_str());
    const auto* const pixel = static_cast<const uint8_t*>(picture->pixels) + (1279 - y) * picture->pitch + x * 3;
    char text[8];
    std::snprintf(text, sizeof(text), "#%02X%02X%02X", pixel[0], pixel[1], pixel[2]);
    SDL_FreeSurface(picture);
    return text;
  }
};

TEST_F(DrawTest, ShowsWhatTemplatesSay) {
  data.Write("Red.svg", "<svg viewBox='0 0 10 10'><rect width='10' height='10' fill='#FF0000'/></svg>");
  const struct {
    const char* what;
    const char* form;
    int x, y;
    const char* color;
  } cases[] = {
      {"a box", R"(<Panel w="100" h="100" color="#204060"/>)", 360, 640, "#204060"},
      {"its round corner shows the ground", R"(<Panel w="100" h="100" color="#204060" radius="30"/>)", 312, 592,
       "#102030"},
      {"a gradient", R"(<Panel w="100" h="256" color="#000000" color2="#FFFFFF"/>)", 360, 640, "#7F7F7F"},
      {"a border", R"(<Panel w="100" h="100" color="#204060" border="10" border-color="#FFFFFF"/>)", 315, 640,
       "#FFFFFF"},
      {"a picture", R"(<Image w="100" h="100" sprite="Red"/>)", 360, 640, "#FF0000"},
      {"light on light",
       R"(<Panel w="100" h="100" color="#804060"><Image w="100" h="100" sprite="Red" blend="add"/></Panel>)", 360, 640,
       "#FF4060"},
      {"tinted", R"(<Image w="100" h="100" sprite="Red" tint="#800000"/>)", 360, 640, "#800000"},
      {"filled up to a share", R"(<Image w="100" h="100" sprite="Red" fill="0.4"/>)", 360, 640, "#102030"},
      {"filled from below", R"(<Image w="100" h="100" sprite="Red" fill="0.4" fill-from="bottom"/>)", 360, 600,
       "#FF0000"},
      {"filled around", R"(<Image w="100" h="100" sprite="Red" fill="0.25" fill-from="circle"/>)", 380, 660, "#FF0000"},
      {"and not further", R"(<Image w="100" h="100" sprite="Red" fill="0.25" fill-from="circle"/>)", 380, 620,
       "#102030"},
      {"grey", R"(<Panel w="100" h="100" material="UIGray"><Image w="100" h="100" sprite="Red"/></Panel>)", 360, 640,
       "#4D4D4D"},
      {"half seen through", R"(<Panel opacity="0.5"><Panel w="100" h="100" color="#304050"/></Panel>)", 360, 640,
       "#203040"},
      {"cut off", R"(<Panel w="50" h="50" clip="true"><Panel w="100" h="100" color="#204060"/></Panel>)", 320, 640,
       "#102030"},
      {"turned", R"(<Panel><Panel w="200" h="20" color="#204060" turn="90"/></Panel>)", 360, 720, "#204060"},
      {"mirrored",
       R"(<Panel><Panel w="200" h="20" scale="-1 1"><Panel at="left" w="20" h="20" color="#204060"/></Panel></Panel>)",
       455, 640, "#204060"},
      {"later children in front",
       R"(<Panel><Panel w="9" h="9" color="#204060"/><Panel w="9" h="9" color="#FFFFFF"/></Panel>)", 360, 640,
       "#FFFFFF"},
      {"unless ordered",
       R"(<Panel><Panel w="9" h="9" color="#204060" order="5"/><Panel w="9" h="9" color="#FFFFFF"/></Panel>)", 360, 640,
       "#204060"},
      {"or deeper",
       R"(<Panel><Panel w="9" h="9" color="#204060" z="-2"/><Panel w="9" h="9" color="#FFFFFF" z="-1"/></Panel>)", 360,
       640, "#204060"},
  };
  Show(R"(<Panel stretch="0" color="#102030"/>)");
  for (const auto& each : cases) {
    const Node form = Show(each.form);
    EXPECT_EQ(ColorAt(each.x, each.y), each.color) << each.what;
    form.Destroy();
  }
}

TEST_F(DrawTest, AFrameIsAsPaleAsItsPicture) {
  data.Write("Pale.svg", "<svg viewBox='0 0 10 10'><rect width='10' height='10' fill='#304050' opacity='.5'/></svg>");
  const Node picture = Show(R"(<Image w="100" h="100" sprite="Pale"/>)");
  const std::string color = ColorAt(360, 640);
  picture.Destroy();
  Show(R"(<Image w="100" h="100" sprite="Pale" slice="3 3 3 3"/>)");
  EXPECT_EQ(ColorAt(360, 640), color);
}

TEST_F(DrawTest, AStillScreenCostsNoLayoutAndNoDrawingOfLooks) {
  const Node form =
      Show(R"(<Column><Text name="A" style="text" text="still"/><Button style="button" text="OK"/></Column>)");
  host::scene::Draw();
  host::scene::Draw();
  EXPECT_FALSE(host::scene::Draw()) << "nothing has changed";
  const host::scene::Work before = host::scene::WorkDone();
  form.SetPos({0, 1});
  EXPECT_TRUE(host::scene::Draw());
  const host::scene::Work after = host::scene::WorkDone();
  EXPECT_EQ(after.layouts, before.layouts);
  EXPECT_EQ(after.texts + after.boxes + after.pictures, before.texts + before.boxes + before.pictures);
  form.Find("A").SetText("changed");
  host::scene::Draw();
  EXPECT_EQ(host::scene::WorkDone().texts, before.texts + 1) << "only the changed text is drawn anew";
}

TEST_F(DrawTest, WhatWasDrawnAheadCostsNothingWhenItAppears) {
  const Node form = Show(R"(<Panel scale="1.5"><Panel name="Later" scale="0.7" hidden="true">
      <Text style="text" text="soon"/><Panel w="90" h="90" radius="9" color="#FF0000"/></Panel></Panel>)");
  const auto made = [] { return host::scene::WorkDone().texts + host::scene::WorkDone().boxes; };
  const uint64_t before = made();
  host::DrawAhead(form.Find("Later"));
  for (const uint64_t frames : {1, 2}) {
    host::scene::Moved();
    host::scene::Draw();
    EXPECT_EQ(made(), before + frames);
    EXPECT_EQ(DrawnColorAt(360, 640), "#0B0D1E");
  }
  form.Find("Later").SetActive(true);
  EXPECT_EQ(ColorAt(360, 640), "#FF0000");
  EXPECT_EQ(made(), before + 2);
}

TEST_F(DrawTest, ALargePictureIsDrawnAheadOnAStillScreenToo) {
  data.Write("Red.svg", "<svg viewBox='0 0 10 10'><rect width='10' height='10' fill='#FF0000'/></svg>");
  const Node form = Show(R"(<Panel><Image name="Later" w="600" h="600" sprite="Red" hidden="true"/></Panel>)");
  while (host::scene::Draw()) continue;
  const uint64_t before = host::scene::WorkDone().pictures;
  host::DrawAhead(form.Find("Later"));
  host::scene::Draw();
  EXPECT_EQ(host::scene::WorkDone().pictures, before + 1);
  form.Find("Later").SetActive(true);
  EXPECT_EQ(ColorAt(360, 640), "#FF0000");
  EXPECT_EQ(host::scene::WorkDone().pictures, before + 1);
}

TEST_F(DrawTest, OneDrawingServesAllWhoShowAPicture) {
  data.Write("Red.svg", "<svg viewBox='0 0 10 10'><rect width='10' height='10' fill='#FF0000'/></svg>");
  const uint64_t before = host::scene::WorkDone().pictures;
  Show(R"(<Panel><Image w="600" h="600" sprite="Red"/><Image w="600" h="600" sprite="Red"/></Panel>)");
  host::scene::Draw();
  EXPECT_EQ(host::scene::WorkDone().pictures, before + 1);
}

TEST_F(DrawTest, OfTooManyRastersThoseEndThatWereShownLongestAgo) {
  host::scene::Rasters rasters;
  rasters.MostPixels = 300;
  const auto isDrawnAnew = [&](uint64_t source) {
    bool isDrawn = false;
    rasters.Get({.kind = host::scene::RasterKey::Box, .source = source}, nullptr, [&] {
      isDrawn = true;
      return host::scene::Pixels(10, 10);
    });
    return isDrawn;
  };
  for (const uint64_t source : {1, 2, 3, 4}) isDrawnAnew(source);
  rasters.Tidy();
  EXPECT_FALSE(isDrawnAnew(1)) << "what one picture shows stays, however much it is";
  rasters.Tidy();
  for (const uint64_t source : {1, 3, 4}) EXPECT_FALSE(isDrawnAnew(source)) << source;
  EXPECT_TRUE(isDrawnAnew(2));
}

TEST_F(DrawTest, AMachineThatNeverCatchesUpStillShowsPictures) {
  OpenWindow();
  const Node counter = Show(R"(<Text style="text" w="200" h="50"/>)");
  counter.OnFrame([counter, frames = 0](double) mutable {
    std::this_thread::sleep_for(std::chrono::milliseconds(35));
    counter.SetText(++frames);
    if (frames == 15) host::Quit();
  });
  const uint64_t before = host::scene::WorkDone().texts;
  host::Run();
  EXPECT_EQ(host::scene::WorkDone().texts - before, 2u) << "every seventh frame is drawn";
}

TEST_F(DrawTest, WhatIsNotEnabledLooksGrey) {
  const Node form = Show(R"(<Panel><Panel w="9" h="9" color="#FF0000"/></Panel>)");
  form.SetEnabled(false);
  EXPECT_EQ(ColorAt(360, 640), "#4D4D4D");
  form.SetEnabled(true);
  EXPECT_EQ(ColorAt(360, 640), "#FF0000");
}

TEST_F(DrawTest, AStillScreenShowsEachChange) {
  const Node box = Show(R"(<Panel w="100" h="100" color="#204060"/>)");
  const struct {
    const char* what;
    std::function<void()> change;
  } changes[] = {
      {"material", [&] { box.SetMaterial("UIGray"); }},
      {"tint", [&] { box.SetTint({1, 0, 0}); }},
      {"opacity", [&] { box.SetOpacity(0.5); }},
      {"turn", [&] { box.SetTurn(5); }},
      {"scale", [&] { box.SetScale(2); }},
      {"size", [&] { box.SetSize({50, 50}); }},
      {"being enabled", [&] { box.SetEnabled(false); }},
      {"being there", [&] { box.SetActive(false); }},
  };
  for (const auto& [what, change] : changes) {
    while (host::scene::Draw()) continue;
    change();
    EXPECT_TRUE(host::scene::Draw()) << what;
  }
}

TEST_F(DrawTest, ATypedTextShowsEachNewLetter) {
  const Node text = Show(R"(<Text style="text" text="一二三四五"/>)");
  text.SetTypeSpeed(10);
  text.Type({});
  Advance(0.05);
  const uint64_t before = host::scene::WorkDone().texts;
  for (const uint64_t letters : {1, 2, 3, 4, 5}) {
    Advance(0.1);
    host::scene::Draw();
    EXPECT_EQ(host::scene::WorkDone().texts, before + letters);
  }
}

TEST_F(DrawTest, TheLastSparkGoesFromTheScreenToo) {
  data.Write("Dot.svg", "<svg viewBox='0 0 9 9'><rect width='9' height='9' fill='#FF0000'/></svg>");
  data.Write("theme/sparks.xml", R"(<Theme><Effect name="spark" sprite="Dot" burst="1" life="0.1 0.1" size="40 40"
                                                   color="#FFFFFF" color2="#FFFFFF"/></Theme>)");
  host::scene::LoadTheme(data.Path() + "/theme");
  Show(R"(<Panel><Particles effect="spark"/></Panel>)");
  for (const char* color : {"#FF0000", "#0B0D1E"}) {
    for (int frame = 0; frame < 4; ++frame) {
      host::NextFrame();
      host::scene::Draw();
    }
    EXPECT_EQ(DrawnColorAt(360, 640), color);
  }
}

TEST_F(DrawTest, WhatMovesAndGrowsIsDrawnAnewOnlyAtRest) {
  const Node form = Show(R"(<Panel><Text name="A" style="text" text="moves"/></Panel>)");
  host::scene::Draw();
  const uint64_t texts = host::scene::WorkDone().texts;
  for (int i = 1; i <= 10; ++i) {
    form.SetPos({i * 5.0, 0});
    form.SetScale(1 + i * 0.02);
    host::scene::Draw();
  }
  EXPECT_EQ(host::scene::WorkDone().texts, texts);
  host::scene::Draw();
  EXPECT_EQ(host::scene::WorkDone().texts, texts + 1) << "and then it is sharp again";
}

class DataTest : public kit::GameTest {};

TEST_F(DataTest, EveryTemplateIsFreeOfMistakes) {
  for (const auto& file : std::filesystem::recursive_directory_iterator("data/Assets")) {
    const auto path = file.path().lexically_relative("data");
    if (path.extension() != ".xml") continue;
    EXPECT_TRUE(host::LoadAssetNow(path.parent_path() / path.stem()).Form) << path;
  }
}

TEST_F(DataTest, TheGalleryShowsTheTheme) {
  host::LoadAssetNow("Gallery/Gallery").Form.Create(host::FindAny("UILayer"));
  Shot("Gallery");
}

}  // namespace
