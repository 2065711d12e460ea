#include "Controller/Clean/Records.h"
#include "Data/OpenErrorDesPanel.h"
#include "UIScripts/RewardSlots.h"
#include "View/Clean/CleanEventResultPanel.h"

namespace {

// What the heroes of a timed instruction brought back. Its one button claims it.
class CleanEventResultCtr : public WithRewardSlots<Screen<CleanEventResultPanel>> {
 public:
  using WithRewardSlots::WithRewardSlots;

  void OnPostLoad() override {
    m_View.OKBut.OnPress([this] { Claim(); });
    ShowResultEvent();
  }

 private:
  void ShowResultEvent() {
    const auto& result = Data<CleanEventResultData>();
    const bool isSuccess = !result.baseItems.empty();
    if (!isSuccess) m_View.Sign.SetMaterial("UIGray");
    m_View.Situation.SetText(Tid(isSuccess ? "TID_UI_Board_Succeeded" : "TID_UI_Board_Failed"));
    m_View.Base.Find("Result").SetText(Tid(isSuccess ? "TID_UI_Board_Found" : "TID_UI_Board_EmptyHanded"));
    FillSlots(m_View.Base.Find("Slots").Children(), result.baseItems);
    const bool hasExtra = FillSlots(m_View.Extra.Find("Slots").Children(), result.extraItems);
    m_View.Extra.Find("Result").SetText(Tid(hasExtra ? "TID_UI_Board_Found" : "TID_UI_Board_NotFound"));
  }

  // A refusal leads out as well: the claim may have been served before, and if not, the board offers it again.
  void Claim() {
    Request(
        Data<CleanEventResultData>().Claim, [this] { Leave(); },
        [this](int code) {
          OpenErrorDesPanel(code);
          Leave();
        });
  }

  void Leave() {
    Close();
    CloseWindow(UISessionID::CleanHome);
    OpenWindow(UISessionID::CleanHome);
    CloseWindow(UISessionID::Dialog);
  }
};

}  // namespace

REGISTER_SCREEN(CleanEventResultCtr, CleanEventResult);
