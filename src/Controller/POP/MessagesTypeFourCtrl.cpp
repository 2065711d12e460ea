#include "Controller/POP/Records.h"
#include "Controller/POP/TeamName.h"
#include "TakePackCodeProto.pb.h"
#include "UIScripts/Screen.h"
#include "View/POP/MessagesTypeFourPanel.h"

namespace {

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
      PlaySound(sound::Confirm);
      if (Data<MessagesTypeFourData>().callbackDothing)
        TakeName(m_View.InputField.Input());
      else
        Redeem(m_View.InputField.Input());
    });
  }

 private:
  void TakeName(const std::string& name) {
    if (!CheckTeamName(name)) return;
    Data<MessagesTypeFourData>().callbackDothing(name);
    Close();
  }

  void Redeem(const std::string& code) {
    if (code.empty()) return ShowToast(Tid("TID_Tips_Code_0001"));
    tutorial::TakePackCodeRequest request;
    request.set_code(code);
    Request(request, [this](const auto& answer) {
      EVENT_DATA_UPDATE();  // the town below has new reasons for its red dots
      ShowAwards(answer.item(), Kept([this] { Close(); }));
    });
  }
};

}  // namespace

REGISTER_SCREEN(MessagesTypeFourCtrl, MessagesTypeFour);
