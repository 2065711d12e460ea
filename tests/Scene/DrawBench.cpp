#include <SDL.h>
#include <SDL_image.h>
#include <SDL_ttf.h>
#include <benchmark/benchmark.h>
#include <unistd.h>

#include <cmath>
#include <cstring>
#include <filesystem>
#include <fstream>

#include "Host/Host.h"
#include "Host/Scene/Canvas.h"
#include "Host/Scene/Record.h"

// What drawing costs without a window. Ratios count, taken in one run: Scene/500+200 against Direct/500+200.
namespace {

using host::Node;

constexpr int Pictures = 500, Texts = 200, PictureSize = 64;
constexpr const char* Drawing =
    "<svg viewBox='0 0 64 64'><circle cx='32' cy='32' r='30' fill='#4A90E2'/><path d='M12 40 L32 12 L52 40 Z' "
    "fill='#F2C14E'/></svg>";

// Starts the host on a data folder that holds what the benchmarks draw.
class Stage {
 public:
  Stage() {
    std::filesystem::create_directories(m_Folder + "/data/theme");
    std::ofstream(m_Folder + "/data/Sign.svg") << Drawing;
    host::Start({.window = false, .data = m_Folder + "/data", .home = m_Folder + "/home"});
    sign = host::LoadAssetNow("Sign").Picture;
    layer = host::FindAny("UILayer");
  }
  ~Stage() {
    host::Stop();
    std::filesystem::remove_all(m_Folder);
  }
  Node Picture(Node parent, host::Vec2 pos, host::Vec2 size) const {
    const Node node = Node::Create("Picture", parent);
    node.SetSize(size);
    node.SetPos(pos);
    node.SetPicture(sign);
    return node;
  }
  host::Sprite sign;
  Node layer;

 private:
  const std::string m_Folder = std::filesystem::temp_directory_path() / ("pemmix-bench-" + std::to_string(::getpid()));
};

host::Vec2 PlaceOf(int i) { return {(i * 37) % 640 - 320.0, (i * 91) % 1200 - 600.0}; }

void Draw() {
  host::scene::Moved();  // an unchanged screen would not be drawn at all
  host::scene::Draw();
  host::scene::Canvas::Instance().Show();
}

void SceneStandsStill(benchmark::State& state) {
  Stage stage;
  for (int i = 0; i < Pictures; ++i) stage.Picture(stage.layer, PlaceOf(i), {PictureSize, PictureSize});
  for (int i = 0; i < Texts; ++i) {
    const Node text = Node::Create("Text", stage.layer);
    text.SetText("Hero level " + std::to_string(i));
    text.SetPos(PlaceOf(i * 3));
  }
  host::scene::Draw();
  host::scene::Draw();
  for (auto _ : state) Draw();
}
BENCHMARK(SceneStandsStill)->Name("Scene/500+200")->Unit(benchmark::kMillisecond);

void SceneMoves(benchmark::State& state) {
  Stage stage;
  std::vector<Node> nodes;
  for (int i = 0; i < Pictures; ++i)
    nodes.push_back(stage.Picture(stage.layer, PlaceOf(i), {PictureSize, PictureSize}));
  for (int i = 0; i < Texts; ++i) {
    nodes.push_back(Node::Create("Text", stage.layer));
    nodes.back().SetText("Hero level " + std::to_string(i));
  }
  int frame = 0;
  for (auto _ : state) {
    ++frame;
    for (size_t i = 0; i < nodes.size(); ++i) nodes[i].SetPos(PlaceOf(static_cast<int>(i) + frame));
    Draw();
  }
}
BENCHMARK(SceneMoves)->Name("Scene/500+200 all moving")->Unit(benchmark::kMillisecond);

// The same pictures and texts as textures, copied by the library alone.
void Direct(benchmark::State& state) {
  SDL_Surface* const target = SDL_CreateRGBSurfaceWithFormat(0, 720, 1280, 32, SDL_PIXELFORMAT_RGB888);
  SDL_Renderer* const renderer = SDL_CreateSoftwareRenderer(target);
  TTF_Init();
  TTF_Font* const font = TTF_OpenFont("/usr/share/fonts/opentype/noto/NotoSansCJK-Regular.ttc", 26);
  SDL_RWops* const drawing = SDL_RWFromConstMem(Drawing, static_cast<int>(std::strlen(Drawing)));
  SDL_Surface* const sign = IMG_LoadSizedSVG_RW(drawing, PictureSize, PictureSize);
  std::vector<SDL_Texture*> textures;
  for (int i = 0; i < Pictures + Texts; ++i) {
    if (i < Pictures) {
      textures.push_back(i ? textures[0] : SDL_CreateTextureFromSurface(renderer, sign));
      continue;
    }
    SDL_Surface* const text =
        TTF_RenderUTF8_Blended(font, ("Hero level " + std::to_string(i - Pictures)).c_str(), {255, 255, 255, 255});
    textures.push_back(SDL_CreateTextureFromSurface(renderer, text));
    SDL_FreeSurface(text);
  }
  for (auto _ : state) {
    SDL_SetRenderDrawColor(renderer, 0, 0, 0, 255);
    SDL_RenderClear(renderer);
    for (int i = 0; i < Pictures + Texts; ++i) {
      const host::Vec2 pos = PlaceOf(i < Pictures ? i : (i - Pictures) * 3);
      SDL_Rect to{static_cast<int>(pos.x) + 328, 608 - static_cast<int>(pos.y), 0, 0};
      SDL_QueryTexture(textures[i], nullptr, nullptr, &to.w, &to.h);
      SDL_RenderCopy(renderer, textures[i], nullptr, &to);
    }
    SDL_RenderFlush(renderer);
  }
  SDL_DestroyRenderer(renderer);
  SDL_FreeSurface(target);
}
BENCHMARK(Direct)->Name("Direct/500+200")->Unit(benchmark::kMillisecond);

// Ten bodies of eight turning parts each, with shadows, bars, sparks and figures, before a full background: half of the
// 16.6 ms of a frame must stay free.
void Battle(benchmark::State& state) {
  Stage stage;
  stage.Picture(stage.layer, {}, {720, 1280});
  std::vector<Node> parts, sparks;
  for (int hero = 0; hero < 10; ++hero) {
    const Node body = Node::Create("Body", stage.layer);
    body.SetPos({hero % 5 * 140 - 280.0, hero < 5 ? -300.0 : 200.0});
    stage.Picture(body, {0, -100}, {120, 30}).SetAlpha(0.4);
    for (int i = 0; i < 8; ++i) parts.push_back(stage.Picture(body, {i % 3 * 20 - 20.0, i * 22 - 80.0}, {70, 90}));
    stage.Picture(body, {0, 110}, {110, 12});
    for (int i = 0; i < 12; ++i) sparks.push_back(stage.Picture(body, {}, {24, 24}));
  }
  int frame = 0;
  for (auto _ : state) {
    ++frame;
    for (size_t i = 0; i < parts.size(); ++i) parts[i].SetTurn(20 * std::sin(frame * 0.05 + double(i)));
    for (size_t i = 0; i < sparks.size(); ++i) {
      sparks[i].SetPos({60 * std::cos(frame * 0.1 + double(i)), 60 * std::sin(frame * 0.07 + double(i))});
      sparks[i].SetAlpha(0.7);
    }
    Draw();
  }
}
BENCHMARK(Battle)->Unit(benchmark::kMillisecond);

}  // namespace
