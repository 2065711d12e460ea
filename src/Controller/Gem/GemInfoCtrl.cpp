#include "Controller/Gem/GemCtrl.h"
#include "Controller/Gem/GemDetail.h"

namespace {

constexpr host::Vec2 AboveThePreview{5, 403};

// A gem that was tapped: on the gem screen it can be put on or taken off, among the fodder only locked.
class GemInfoCtrl : public GemDetail {
 public:
  using GemDetail::GemDetail;

  void OnPostLoad() override {
    Show(Data<GemInfoData>(), true);
    const GemMode mode = m_Chosen.IsPutOn;
    if (mode == GemMode::Look) return m_View.Root.SetPos(AboveThePreview);
    OfferUpgrade();
    Offer(mode == GemMode::PutOn     ? m_View.EquipBtn
          : mode == GemMode::Replace ? m_View.ChangeBtn
                                     : m_View.DownBtn,
          [this] {
            if (const auto screen = TheUI().Shown<GemCtrl>(UISessionID::Gem))
              screen->EquipGem(m_Chosen.GemData, m_Chosen.IsPutOn);
          });
  }
};

}  // namespace

REGISTER_SCREEN(GemInfoCtrl, GemInfo);
