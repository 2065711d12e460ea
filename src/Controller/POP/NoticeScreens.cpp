#include <array>

#include "Data/LDataManager.h"
#include "Excels/TextTables.h"
#include "Manager/Widgets.h"
#include "UIScripts/Screen.h"
#include "View/POP/NoticeViews.h"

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
    Node slot = m_View.Slots[m_AlertCount];
    slot.Find("Text").SetText(text);
    slot.Trigger(Pops[m_AlertCount]);
    m_AlertCount = (m_AlertCount + 1) % 3;
  }

  void ShowWorldMessage(const std::string& text) {
    if (m_WorldTimer.Active()) return;
    Node line = m_View.WorldText;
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

void ShowHousekeeper(Node place) {
  newObjectSetParent(LDataManager::Instance().GetLHousekeeperConfigByID(1).Head_Pic.at(4), place);
}

// A tip spoken by the housekeeper, also for what the server refuses.
class PromptTipsCtrl : public Screen<PromptTipsPanel> {
 public:
  using Screen::Screen;

  void OnPostLoad() override {
    const auto& data = Data<PromptTipsData>();
    m_View.m_TextShow.SetText(data.strShow);
    m_View.m_BtnDothing.SetActive(data.callbackDothing != nullptr);
    m_View.m_BtnDothing.OnPress([this] {
      Data<PromptTipsData>().callbackDothing();
      Close();
    });
    if (!data.callbackDothing) {  // nothing to press: it stands in nobody's way
      m_View.Back.SetActive(false);
      m_View.m_TextShow.SetOffsets(230, 36, 32, 36);
      After(3, [this] { Close(); });
    }
    m_View.Housekeeper.SetScale(0.9);
    ShowHousekeeper(m_View.Housekeeper);
  }
};

// News from the shop, with a button that leads there. Once answered or ignored for a while it isn't told again.
class ShopPromptTipsCtrl : public Screen<PromptTipsPanel> {
 public:
  using Screen::Screen;

  void OnPostLoad() override {
    m_View.m_TextShow.SetText(Data<ShopPromptTipsData>().strShow);
    m_View.m_BtnDothing.Find("Text").SetText(Tid("TID_Button_Common_0300"));
    m_View.m_BtnDothing.OnPress([this] {
      if (Data<ShopPromptTipsData>().callbackDothing) Data<ShopPromptTipsData>().callbackDothing();
      Forget();
    });
    After(10, [this] { Forget(); });
    ShowHousekeeper(m_View.Housekeeper);
  }

 private:
  void Forget() {
    LDataManager::Instance().SetSettlementUnLockGoods({});
    if (is_shown) Close();
  }
};

}  // namespace

void RegisterNoticeScreens(UIManager& ui) {
  ui.Register<AlertCtrl>(UISessionID::Alert);
  ui.Register<PromptTipsCtrl>(UISessionID::PromptTips);
  ui.Register<ShopPromptTipsCtrl>(UISessionID::ShopPromptTips);
}
