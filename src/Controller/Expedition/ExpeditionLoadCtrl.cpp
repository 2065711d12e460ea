#include "Common/Records/AlertQuitData.h"
#include "Controller/Expedition/Records.h"
#include "Data/LDataManager.h"
#include "Excels/DefaultTable.h"
#include "UIScripts/Screen.h"
#include "View/Expedition/ExpeditionLoadPanel.h"

namespace {

// A spinner that does not wait for ever: it offers two more tries, and then the way to the login.
class ExpeditionLoadCtrl : public Screen<ExpeditionLoadPanel> {
 public:
  using Screen::Screen;

  void OnPostLoad() override {
    m_TriesLeft = 3;
    Try();
  }

  void HideSession(const UICommonHandler* handler) override {
    sessionData.data.reset();  // with the callback goes the screen that it keeps alive
    Screen::HideSession(handler);
  }

 private:
  void Try() {
    m_Patience.Once(host::Clock::Game, Game().m_DefCfg.DisconnectTime, [this] { Ask(); });
    if (const auto send = Data<ExpeditionLoadData>().theCallBack) send();
  }

  void Ask() {
    --m_TriesLeft;
    OpenWindow(AlertQuitData{.strShow = Tid(m_TriesLeft > 0 ? "TID_Tips_Board_Reconnect" : "TID_Tips_Board_Restart"),
                             .strAlone = Tid("TID_Button_OK"),
                             .callbackAlone = Kept([this] { GoOn(); })});
  }

  void GoOn() {
    if (!is_shown) return;  // the answer came while the player read the notice
    if (m_TriesLeft == 0) return Game().LeaveGame();
    CloseWindow(UISessionID::AlertQuit);
    Try();
  }

  int m_TriesLeft = 0;
  ScreenTimer m_Patience{*this};
};

}  // namespace

REGISTER_SCREEN(ExpeditionLoadCtrl, ExpeditionLoad);
