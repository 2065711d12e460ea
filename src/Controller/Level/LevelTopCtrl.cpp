#include "Common/TextTools.h"
#include "Common/TimeText.h"
#include "UIScripts/Ranking.h"

namespace {

// The leading players by campaign stars. Whoever taps it away at once still sees it for a moment.
class LevelTopCtrl : public RankingCtrl {
 public:
  using RankingCtrl::RankingCtrl;

  void OnPostLoad() override {
    const auto& ranking = Data<RankingData>();
    RankingList list{ranking.rankData, Tid("TID_UI_LevelTop_0002"), Tid("TID_UI_LevelTop_0003"),
                     [](const RankRecord& row) { return IntToText(row.rankValue); }, Places};
    Show(Tid("TID_UI_LevelTop_0001"), Tid("TID_UI_LevelTop_0002"),
         FindOwnRank(ranking.rankData, IntToText(ranking.myValue)), std::move(list), {});
    m_Young.Once(host::Clock::Game, 2);
    OnTap(m_View.BGBut, [this] {
      if (!m_Young.Active()) return Leave();
      if (!m_Closing.Active()) m_Closing.Once(host::Clock::Game, 1.5, [this] { Leave(); });
    });
  }

  void HideSession(const UICommonHandler* handler) override {
    m_Closing.Cancel();
    RankingCtrl::HideSession(handler);
  }

 private:
  static constexpr int Places = 8;

  void Leave() {
    PlaySound(sound::Back);
    if (Data<RankingData>().theCallBack) Data<RankingData>().theCallBack();
    Close();
  }

  host::Timer m_Young, m_Closing;
};

}  // namespace

REGISTER_SCREEN(LevelTopCtrl, LevelTop);
