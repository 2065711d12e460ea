#include <array>

#include "UIScripts/Screen.h"
#include "View/POP/AlertPanel.h"

namespace {

// The notice layer above everything: toasts, and a line that scrolls across the screen. Opened once, it outlives every
// logout. Within a second of a toast no other one starts; a line waits for nobody, one that comes meanwhile is dropped.
class AlertCtrl : public Screen<AlertPanel> {
 public:
  using Screen::Screen;

  void OnPostLoad() override {
    Listen(EVENT_MESSAGE_CHANGES, [this](int kind, const std::string& text) {
      if (kind == 1) ShowAlert(text);
      if (kind == 2) ShowWorldMessage(text);
    });
  }

  void OnLogout() override {
    m_AlertTimer.Cancel();
    if (m_WorldTimer.Active()) m_View.Root.Trigger("WorldClose");
    m_WorldTimer.Cancel();
  }

 private:
  void ShowAlert(const std::string& text) {
    if (m_AlertTimer.Active()) return;
    m_AlertTimer.Once(host::Clock::Game, 1);
    constexpr std::array Pops = {"Pop", "Pop2", "Pop3"};
    const Node slot = m_View.Slots[m_AlertCount];
    slot.Find("Text").SetText(text);
    slot.Trigger(Pops[m_AlertCount]);
    m_AlertCount = (m_AlertCount + 1) % 3;
  }

  void ShowWorldMessage(const std::string& text) {
    if (m_WorldTimer.Active()) return;
    const Node line = m_View.WorldText;
    line.SetText(text);
    line.SetPos({0, 0});
    m_View.Root.Trigger("World");
    constexpr int Step = 4;
    const int way = static_cast<int>(line.TextWidth() + 720);
    m_WorldTimer.Repeat(host::Clock::Game, 0.1, 0.02, way / Step + 5, [this, line, way]() mutable {
      const double before = line.Pos().x;
      line.SetPos({before - Step, 0});
      if (before > -way && line.Pos().x <= -way) m_View.Root.Trigger("WorldClose");
    });
  }

  host::Timer m_AlertTimer, m_WorldTimer;
  int m_AlertCount = 0;
};

}  // namespace

REGISTER_SCREEN(AlertCtrl, Alert);
