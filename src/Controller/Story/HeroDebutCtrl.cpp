#include "Controller/Story/StoryScript.h"
#include "Manager/Widgets.h"
#include "UIScripts/Screen.h"
#include "View/Story/HeroDebutPanel.h"

namespace {

// A story presents somebody, and waits until the player has closed this.
class HeroDebutCtrl : public Screen<HeroDebutPanel> {
 public:
  using Screen::Screen;

  void OnPostLoad() override {
    const auto& data = Data<HeroDebutData>();
    GateOpening();
    OnTap(m_View.BtnExit, [this, &data] {
      Close();
      if (data.theCallBack) data.theCallBack();
    });
    if (data.Command) host::Guard([&] { Present(*data.Command); });  // half filled, it still leads on
  }

 private:
  void Present(const StoryCommand& command) {
    m_View.NameFront.SetText(StoryText(command.NameFront));
    m_View.NameBehind.SetText(StoryText(command.NameBehind));
    m_View.Country.SetText(StoryText(command.Country));
    m_View.CountryEn.SetText(StoryText(command.CountryEn));
    m_View.Title.SetText(StoryText(command.Title));
    m_View.Des.SetText(StoryText(command.Des));
    newObjectSetParent(command.ActorRes, m_View.Body);
    AfterEvenIfClosed(0.5, [voice = command.Voice] { PlaySound(voice); });
  }
};

}  // namespace

REGISTER_SCREEN(HeroDebutCtrl, HeroDebut);
