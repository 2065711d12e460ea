#include "Controller/CrownArenaHome/Records.h"
#include "Data/FromServer.h"
#include "View/CrownArenaHome/CrownHisRankUpPanel.h"

namespace {

// Celebrates a new best rank, and shows what it paid.
class CrownHisRankUpCtrl : public Screen<CrownHisRankUpPanel> {
 public:
  using Screen::Screen;

  void OnPostLoad() override {
    const auto& data = Data<CrownHisRankUpData>();
    OnTap(m_View.BGBut, [this] {
      PlaySound(sound::Press);
      Close();
    });
    m_View.Old.SetText(Tid("TID_UI_Crown_Place", data.hisRank));
    m_View.New.SetText(Tid("TID_UI_Crown_Place", data.curRank));
    m_View.Gain.SetText(Tid("TID_UI_Crown_Places", data.upValue));
    for (const ItemInfo& item : KnownItems(data.ItemList)) AddItem(m_View.Items, item);
  }
};

}  // namespace

REGISTER_SCREEN(CrownHisRankUpCtrl, CrownHisRankUp);
