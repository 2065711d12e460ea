/*
 * Fills a presentation from an optional Command in the screen's data and runs theCallBack, if set,
 * once the player taps to leave.
 */
#include "Manager/Widgets.h"
#include "UIScripts/HeroDebut.h"
#include "UIScripts/Screen.h"
#include "View/POP/HeroDebutPanel.h"

namespace {

// A story presents somebody.
class HeroDebutCtrl : public Screen<HeroDebutPanel> {
 public:
  using Screen::Screen;

  void OnPostLoad() override {
    GateOpening();
    OnTap(m_View.BtnExit, [this] {
      Close();
      if (Data<HeroDebutData>().theCallBack) Data<HeroDebutData>().theCallBack();
    });
    const auto& command = Data<HeroDebutData>().Command;
    // Without a command no text is set and no voice plays, but the exit is already wired, so the
    // player can still leave.
    if (!command) return;
    m_View.NameFront.SetText(Tid(command->NameFront));
    m_View.NameBehind.SetText(Tid(command->NameBehind));
    m_View.Country.SetText(Tid(command->Country));
    m_View.CountryEn.SetText(Tid(command->CountryEn));
    m_View.Title.SetText(Tid(command->Title));
    m_View.Des.SetText(Tid(command->Des));
    newObjectSetParent(command->ActorRes, m_View.Body);
    After(0.5, [voice = command->Voice] { PlaySound(voice); });
  }
};

}  // namespace

REGISTER_SCREEN(HeroDebutCtrl, HeroDebut);
