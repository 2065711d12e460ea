/*
 * Shows a price with a yes and a no, and passes the answer to the callbacks in its record. A no
 * closes the window here; a yes leaves it open for the one who asked. CostDialog builds the record
 * for the usual question about a price.
 */
#include "Controller/POP/Records.h"
#include "Manager/Widgets.h"
#include "UIScripts/DownTime.h"
#include "UIScripts/Screen.h"
#include "View/POP/DialogPanel.h"

namespace {

// Asks before something is paid. The one who asked closes it, as a rule when the server has answered. The second line
// can count down.
class DialogCtrl : public Screen<DialogPanel> {
 public:
  using Screen::Screen;

  void OnPostLoad() override {
    const auto& data = Data<DialogData>();
    m_View.m_Text1.SetText(data.tit1);
    m_View.m_Text2.SetText(data.tit2);
    SetCostTypeIconByItem(m_View.m_ImageHuobi, data.itemId);
    m_View.m_TextVal.SetText(data.val);
    m_View.m_BtnNothing.Find("Text").SetText(data.titNothing);
    m_View.m_BtnDothing.Find("Text").SetText(data.titDothing);
    m_View.m_BtnNothing.OnPress([this] {
      if (Data<DialogData>().callbackNothing) Data<DialogData>().callbackNothing();
      PlaySound(sound::Back);
      Close();
    });
    m_View.m_BtnDothing.OnPress([this] {
      if (Data<DialogData>().callbackDothing) Data<DialogData>().callbackDothing();
    });
    // For the first second the button is marked as one to press with care; real time is used, so
    // the game's clock has no influence.
    m_View.m_BtnDothing.SetCareful();
    After(1, [this] { m_View.m_BtnDothing.SetCareful(false); }, host::Clock::Real);  // he has read it by then
    if (data.downTime > 0) CountDown(data.downTime, data.downTimestring);
  }

 private:
  void CountDown(double left, const std::string& format) {
    m_View.m_Text2.OnFrame(
        [text = m_View.m_Text2, left, format = format.empty() ? "TID_UI_Shop_0015" : format](double seconds) mutable {
          // The remaining time lives in the lambda and shrinks by the length of each frame. At 0
          // or below the last text stays, and nothing else happens.
          if (left <= 0) return;
          text.SetText(Tid(format, FormatDownTime(left)));
          left -= seconds;
        });
  }
};

}  // namespace

// The second line, the countdown and the callback for a no keep their defaults. Whoever passes
// confirmed also has to see to the closing.
DialogData CostDialog(std::string question, int currency, int64_t price, std::function<void()> confirmed) {
  return {.tit1 = std::move(question),
          .itemId = currency,
          .val = std::to_string(price),
          .titNothing = Tid("TID_Button_Common_0002"),
          .titDothing = Tid("TID_Button_Common_0001"),
          .callbackDothing = std::move(confirmed)};
}

REGISTER_SCREEN(DialogCtrl, Dialog);
