#include <benchmark/benchmark.h>

#include "Host/Scene/Canvas.h"
#include "Host/Scene/Record.h"
#include "TemplateKit.h"

// What scrolling a list costs, a frame with its drawing. Ratios count: List/10000 against List/20.
namespace {

using host::Node;

void List(benchmark::State& state) {
  const kit::TempFolder data, home;
  data.Write("theme/looks.xml", OwnData::Theme());
  data.Write(
      "List.xml",
      "<Panel stretch=\"0\"><Scroll name=\"View\" w=\"600\" h=\"1000\"><Panel name=\"Content\"><Panel name=\"Row\" "
      "hidden=\"true\" w=\"600\" h=\"100\" color=\"#304070\" radius=\"12\"><Text name=\"Name\" style=\"text\"/><Button "
      "name=\"Go\" style=\"button\" at=\"right\" text=\"Go\"/></Panel></Panel></Scroll></Panel>");
  host::Start({.window = false, .data = data.Path(), .home = home.Path()});
  const Node view = host::LoadAssetNow("List").Form.Create(host::FindAny("UILayer")).Find("View");
  host::ListSetup setup;
  for (int i = 0; i < state.range(0); ++i) setup.keys.push_back(std::to_string(i));
  setup.live = 12;
  setup.fill = [](Node cell, const std::string& key, int) {
    cell.Find("Name").SetText("No. " + key.substr(key.size() - 1));
    cell.Find("Go").OnPress([] {});
  };
  view.SetList(std::move(setup));
  const double end = view.Content().Size().y - 1000;
  double at = 0, step = 30;
  for (auto _ : state) {
    if (at + step < 0 || at + step > end) step = -step;
    view.SetScrollPos({0, at += step});
    host::NextFrame();
    host::scene::Draw();
    host::scene::Canvas::Instance().Show();
  }
  host::Stop();
}
BENCHMARK(List)->Arg(20)->Arg(10000);

}  // namespace
