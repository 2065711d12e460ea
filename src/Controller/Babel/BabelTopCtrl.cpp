#include "Common/Records/HeroInfoShowData.h"
#include "Common/TextTools.h"
#include "Controller/Babel/Records.h"
#include "Controller/Babel/TowerWidgets.h"
#include "Manager/Widgets.h"
#include "View/Babel/BabelTopPanel.h"

namespace {

// Who cleared a floor of the tower fastest and with whom, beside the player's own time.
class BabelTopCtrl : public Screen<BabelTopPanel> {
 public:
  using Screen::Screen;

  void OnPostLoad() override {
    GateOpening();
    CloseOn(m_View.BGBut);
    const auto& memory = Data<BabelTopData>().Memory;
    const tutorial::RoleBaseInfo& holder = memory.rolebaseinfo();
    m_View.Des.SetText(Tid("TID_UI_Babel_OwnProgress", memory.progress()));
    m_View.Name.SetText(holder.nickname());
    m_View.Server.SetText(holder.areaid());
    CreatIconPreFer(static_cast<int>(ToNumber(holder.icon()).value_or(0)), m_View.Head);
    m_View.Time.SetText(ClearTimeText(memory.passsecond()));
    m_View.FC.SetText(memory.fc());
    m_View.OwnTime.SetText(ClearTimeText(memory.mypasssecond()));
    for (const tutorial::HeroBaseInfo& hero : memory.herolist())
      OnTap(ShowStranger(TakeWidget("SquareCard"), m_View.Heroes, hero),
            [id = hero.heroid()] { OpenWindow(HeroInfoShowData{.HeroId = id, .theGetWay = true}); });
  }
};

}  // namespace

REGISTER_SCREEN(BabelTopCtrl, BabelTop);
