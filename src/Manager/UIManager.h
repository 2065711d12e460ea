#pragma once
#include <any>
#include <deque>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "Host/Assets.h"
#include "Host/Node.h"
#include "Manager/AssetDictionary.h"
#include "Manager/UISession.h"

// One row of the screen table.
struct ScreenRow {
  std::string_view Name;  // as other tables name the screen: "Shop"
  std::string_view Id;
  EnumUISessionType Layer;
  bool BackStack;
};
const std::vector<ScreenRow>& ScreenTable();
bool IsFullScreen(std::string_view id);

// Opens and closes all screens, each on its layer, and remembers the way back. Nobody builds a screen: OpenWindow and
// CloseWindow ask for it, inside the call when its template is cached.
class UIManager {
 public:
  using Factory = std::function<std::shared_ptr<UISession>(UISessionData)>;
  UIManager();
  ~UIManager();

  template <typename Controller>
  static std::shared_ptr<UISession> Make(UISessionData data) {
    return std::make_shared<Controller>(std::move(data));
  }
  // What REGISTER_SCREEN makes before the program starts: every manager knows that screen from its beginning.
  struct Binding {
    Binding(std::string_view id, Factory factory);
  };
  // Binds a row of the screen table to a controller, in place of the one that it has.
  template <typename Controller>
  void Register(std::string_view id) {
    Register(id, Make<Controller>);
  }
  void Register(std::string_view id, Factory factory);
  static std::string_view IdOf(std::string_view name);  // "Shop" gives its identifier; empty for an unknown name

  bool IsShownScene(std::string_view id) const { return m_Shown.contains(id); }
  // The controller whose view was made last for that screen, also after it closed; empty when there was none.
  std::shared_ptr<UISession> Return(std::string_view id) const;
  template <typename Controller>
  std::shared_ptr<Controller> Return(std::string_view id) const {
    return std::dynamic_pointer_cast<Controller>(Return(id));
  }
  // The same, but empty unless the screen is shown.
  template <typename Controller = UISession>
  std::shared_ptr<Controller> Shown(std::string_view id) const {
    return IsShownScene(id) ? std::dynamic_pointer_cast<Controller>(Return(id)) : nullptr;
  }
  std::vector<std::string_view> ReturnNowScene() const;  // the shown screens

  // For a controller that its caller has built. The first shows it later, and it stays off the way back. The second
  // only puts its view on its layer: it does not count as shown, and stands until it destroys itself or the player logs
  // out.
  void ShowSessionDelay(double seconds, std::shared_ptr<UISession> session, std::any arguments = {});
  void ShowPopup(std::shared_ptr<UISession> session);

  // The way back: each full screen of the back stack once, the newest last.
  void GoBack();      // leaves the newest and shows the one below again; the caller has closed its own screen
  void GoBackHome();  // closes everything, opens the currency bar and the home hub
  void CloseNORMAL();
  void ClosePoP();
  void ShowTop();  // shows the newest again, as results do after a battle
  // After a battle and its result, if it had one: the currency bar comes back into sight, and these screens of the
  // town, which stayed open. When none is named, the newest of the way back is shown again.
  void ReturnAfterBattle(const std::vector<std::string_view>& screens = {});
  void PopTop();  // forgets it without showing the one below
  void ClearBack() { m_Back.clear(); }
  const std::vector<std::shared_ptr<UISession>>& BackStack() const { return m_Back; }

  // A tip, shortly after its widget was let go; one that opens meanwhile stays.
  void CloseTipSoon(std::string_view tip = UISessionID::NItem, double seconds = 0.05);

  // That tip goes at the latest with the screen of the widget which it explains: nobody lets go of it any more then.
  void TieTip(std::string_view tip, host::Node widget) { m_TiedTip = tip, m_Explained = widget; }

  // The logout: every screen goes, and the way back with them. The fixed layer can be spared.
  void HideAllShownSessions(bool withFixed = true);
  host::Node GetSessionRoot(EnumUISessionType layer);

  // Loads the templates of the loading screen, the spinner and the currency bar.
  void GameStart(std::function<void()> done);
  void LoadAllPanel(std::function<void()> done);  // those of all screens

  AssetDictionary m_AssetDic;

 private:
  // A screen that is to be shown. While its template is on its way, a close takes the controller out.
  struct Showing {
    std::shared_ptr<UISession> Session;
    bool Push = true;  // joins the way back, if its row says so
    std::any Arguments;
  };

  void OnOpen(std::string_view id, const std::any& record);
  void OnClose(std::string_view id, const UICommonHandler* handler);
  bool OpenSpinner(const std::any& record);
  void Show(Showing showing);
  void CreateView(UISession& session, const host::Template& form);
  void CreatePanel(const Showing& showing, const host::Template& form);
  void Retreat(const ScreenRow& row);
  void ChangeBg(std::string_view name);
  void Preload(std::vector<std::string_view> ids, std::function<void()> done);

  std::map<std::string_view, Factory> m_Factories;
  std::map<std::string_view, host::Template> m_AllPanel;
  std::map<std::string_view, Showing> m_AllPanelLoadIng;
  std::map<std::string_view, std::shared_ptr<UISession>> m_All, m_Shown;
  std::vector<std::shared_ptr<UISession>> m_Back, m_Popups;
  std::map<EnumUISessionType, host::Node> m_Roots;
  std::deque<std::any> m_WaitingSpinners;              // requests that no press made, until the present one is answered
  std::vector<std::shared_ptr<UISession>> m_Replaced;  // controllers that another one took the place of in this frame
  std::vector<host::Timer> m_Delayed;
  host::Timer m_NextSpinner, m_TipClosing, m_Sweep;
  std::string_view m_ClosingTip, m_TiedTip;
  host::Node m_Explained;
  std::string_view m_Background;  // the path of the picture that was asked for last
  bool m_Closing = false;         // a logout closes everything
  host::Node m_UiLayer;
  Listener m_Opens, m_Closes;
};

UIManager& TheUI();
