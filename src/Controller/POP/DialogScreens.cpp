/*
 * Three windows that ask the player something: to confirm a price, to answer a plain question, or
 * to type a name or a gift code. The first two close themselves on a no and leave a yes to the one
 * who asked. The third closes itself once the name has passed its checks or the code has brought
 * its rewards. The callbacks are looked up in the window's record at the moment of the press.
 */
#include "Common/TimeText.h"
#include "Data/LDataManager.h"
#include "Manager/Widgets.h"
#include "TakePackCodeProto.pb.h"
#include "UIScripts/Screen.h"
#include "View/POP/DialogViews.h"

namespace {

constexpr int Cancel = 5002, Confirm = 5003;  // sounds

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
      PlaySound(Cancel);
      Close();
    });
    // Does not close, so the window stays in view until the one who asked takes it away.
    m_View.m_BtnDothing.OnPress([this] {
      if (Data<DialogData>().callbackDothing) Data<DialogData>().callbackDothing();
    });
    if (data.downTime > 0) CountDown(data.downTime, data.downTimestring);
  }

 private:
  void CountDown(double left, const std::string& format) {
    // The lambda holds its own copy of the time left and takes off each frame's seconds after
    // showing it. Once it reaches 0, the last text remains.
    m_View.m_Text2.OnFrame(
        [text = m_View.m_Text2, left, format = format.empty() ? "TID_UI_Shop_0015" : format](double seconds) mutable {
          if (left <= 0) return;
          text.SetText(Tid(format, FormatDownTime(left)));
          left -= seconds;
        });
  }

  // From one day on just the full days are shown: 90000 seconds give 1 day, 86399 still a clock.
  static std::string FormatDownTime(double seconds) {
    const auto days = static_cast<int64_t>(seconds / 86400);
    return days > 0 ? Tid("TID_UI_Shop_0007", days) : SecondsToClock(seconds);
  }
};

// A question. Who asked closes it after a yes.
class MessagesTypeTwoCtrl : public Screen<MessagesTypeTwoPanel> {
 public:
  using Screen::Screen;

  void OnPostLoad() override {
    const auto& data = Data<MessagesTypeTwoData>();
    m_View.Des.SetText(data.Des);
    m_View.btnNothing.Find("Text").SetText(data.strNothing);
    m_View.btnDothing.Find("Text").SetText(data.strDothing);
    m_View.btnNothing.OnPress([this] {
      PlaySound(Cancel);
      if (Data<MessagesTypeTwoData>().callbackNothing) Data<MessagesTypeTwoData>().callbackNothing();
      Close();
    });
    // As with a price, a yes leaves the window open; the sound comes first, whether or not there
    // is a callback.
    m_View.btnDothing.OnPress([this] {
      PlaySound(Confirm);
      if (Data<MessagesTypeTwoData>().callbackDothing) Data<MessagesTypeTwoData>().callbackDothing();
    });
  }
};

// Takes a name for the one who asked; without anybody who asked, a gift code, which it redeems.
class MessagesTypeFourCtrl : public Screen<MessagesTypeFourPanel> {
 public:
  using Screen::Screen;

  void OnPostLoad() override {
    const auto& data = Data<MessagesTypeFourData>();
    m_View.Text1.SetText(data.strShow1);
    m_View.Text2.SetText(data.strShow2);
    m_View.InputField.SetInput(data.strInputField);
    m_View.CancelBut.Find("Text").SetText(data.strNothing);
    m_View.DetermineBut.Find("Text").SetText(data.strDothing);
    CloseOn(m_View.CancelBut);
    m_View.DetermineBut.OnPress([this] {
      PlaySound(Confirm);
      // The callback alone decides what the input means, so one who wants a name has to set it, or
      // the text is sent as a code.
      if (Data<MessagesTypeFourData>().callbackDothing)
        TakeName(m_View.InputField.Input());
      else
        Redeem(m_View.InputField.Input());
    });
  }

 private:
  // The checks run in order, and the first that fails shows its toast and leaves the window open
  // with the input for another try.
  void TakeName(const std::string& name) {
    constexpr size_t LongestName = 5;
    if (name.empty()) return ShowToast(Tid("TID_Tips_Team_0001"));
    if (LDataManager::Instance().GetSensitiveWords(name)) return ShowToast(Tid("TID_Tips_Common_0003"));
    // Counts characters and not bytes, so a name of five characters passes even where each takes
    // several bytes.
    if (host::CountCharacters(name) > LongestName) return ShowToast(Tid("TID_Tips_Team_0002"));
    // The callback is taken from the record while the window is still open; closing comes last.
    Data<MessagesTypeFourData>().callbackDothing(name);
    Close();
  }

  // An empty code is turned away without asking the server.
  void Redeem(const std::string& code) {
    if (code.empty()) return ShowToast(Tid("TID_Tips_Code_0001"));
    tutorial::TakePackCodeRequest request;
    request.set_code(code);
    Request(107, request, [this](const tutorial::TakePackCodeResponse& answer) {
      // Closing is handed to ShowAwards as its callback, so this window is not closed directly
      // when the answer arrives.
      ShowAwards(answer.item(), Kept([this] { Close(); }));
    });
  }
};

}  // namespace

void RegisterDialogScreens(UIManager& ui) {
  ui.Register<DialogCtrl>(UISessionID::Dialog);
  ui.Register<MessagesTypeTwoCtrl>(UISessionID::MessagesTypeTwo);
  ui.Register<MessagesTypeFourCtrl>(UISessionID::MessagesTypeFour);
}
