#include <algorithm>

#include "Controller/Load/LoadingCtrl.h"

namespace {

// The spinner: up while a request is on its way. It catches every press.
class LoadCtrl : public Screen<LoadPanel> {
 public:
  using Screen::Screen;
  void OnPostLoad() override {
    const LoadOpenData data = Data<LoadOpenData>();
    sessionData.data.reset();  // who asks lives no longer than the answer takes
    m_View.BG.SetOpacity(data.IsBlank ? 1 : 0);
    m_View.Loadtxt.SetOpacity(data.IsBlank ? 1 : 0);
    m_View.LoadIcon.SetOpacity(0);
    After(
        0.2, [this] { m_View.LoadIcon.SetOpacity(1); }, host::Clock::Real);
    if (data.theCallBack) data.theCallBack();
  }
};

// Covers the screen while a battle is set up.
class LocalLoadCtrl : public Screen<LocalLoadPanel> {
 public:
  using Screen::Screen;
};

// The picture behind all screens.
class BgSpriteCtrl : public Screen<BgSpritePanel> {
 public:
  using Screen::Screen;
};

}  // namespace

void LoadingCtrl::OnPostLoad() {
  m_Target = 0;
  m_Full = {};
  m_View.ProgressText.SetText("0%");
  m_View.m_Image.SetFill(0);
  m_View.Root.OnFrame([this](double) { Step(); });
}

void LoadingCtrl::Load(int index, int count, std::function<void()> full) {
  m_Target = static_cast<double>(index) / count;
  m_Full = std::move(full);
}

void LoadingCtrl::Step() {
  double fill = m_View.m_Image.Fill();
  if (fill < m_Target) {
    fill = std::min(fill + 0.01, 1.0);
    m_View.m_Image.SetFill(fill);
  }
  m_View.ProgressText.SetText(std::to_string(static_cast<int>(fill * 100 + 1e-9)) + "%");
  if (fill == 1 && m_Full) std::exchange(m_Full, {})();
}

void RegisterLoadScreens(UIManager& ui) {
  ui.Register<LoadCtrl>(UISessionID::Load);
  ui.Register<LoadingCtrl>(UISessionID::Loading);
  ui.Register<LocalLoadCtrl>(UISessionID::LocalLoad);
  ui.Register<BgSpriteCtrl>(UISessionID::BgSprite);
}
