#include "Controller/Gem/GemDetail.h"

namespace {

constexpr host::Vec2 AboveItsRival{-122, 300};

// A gem that the hero wears: above the one that would replace it, or alone over the hero screen, where it comes off.
class GemInfoTwoCtrl : public GemDetail {
 public:
  using GemDetail::GemDetail;

  void OnPostLoad() override {
    const bool isAlone = Data<GemInfoTwoData>().IsPutOn == GemMode::Worn;
    Show(Data<GemInfoTwoData>(), isAlone);
    m_View.EqType.SetActive(true);
    OfferUpgrade();
    if (!isAlone) return m_View.Root.SetPos(AboveItsRival);
    Offer(m_View.DownBtn, [this] {
      TakeOff(m_Chosen.heroId, m_Chosen.GemData, [this] {
        EVENT_WEALTH_CHANGES(Wealth::Linghe, {});
        if (is_shown) Close();
      });
    });
    const Node background = m_View.Root.Find("BGButton");
    background.SetActive(true);
    background.OnPress([this] { Close(); });
  }
};

}  // namespace

REGISTER_SCREEN(GemInfoTwoCtrl, GemInfoTwo);
