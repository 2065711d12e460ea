#include "Manager/UIManager.h"

#include <algorithm>

#include "Battle/LBattleBase.h"
#include "Common/Guide.h"
#include "Common/Records/LoadOpenData.h"
#include "Common/ShownScreens.h"
#include "Common/TextTools.h"
#include "Common/TimeText.h"
#include "Debug/Log.h"
#include "EventSystem/EventDefine.h"
#include "Framework/FWFacade.h"
#include "Manager/LResManager.h"
#include "Manager/LSoundManager.h"

namespace {

const ScreenRow* FindRow(std::string_view id) {
  static const auto rows = [] {
    std::map<std::string_view, const ScreenRow*> byId;
    for (const ScreenRow& row : ScreenTable()) byId[row.Id] = &row;
    return byId;
  }();
  const auto found = rows.find(id);
  return found == rows.end() ? nullptr : found->second;
}

std::vector<std::pair<std::string_view, UIManager::Factory>>& Bindings() {
  static std::vector<std::pair<std::string_view, UIManager::Factory>> bindings;
  return bindings;
}

// The picture behind a screen, and the tune that belongs to it.
struct Scenery {
  std::string_view Picture;
  int Tune = 0;  // none: what plays goes on
};
constexpr Scenery Campaign{"Assets/Res_CN/Prefabs/Scene/Scene_Meadow", music::Home};
constexpr Scenery Hall{"Assets/Res_CN/Prefabs/Scene/Scene_Hall"};
constexpr Scenery Forge{"Assets/Res_CN/Prefabs/Scene/Scene_Volcano", music::Forge};
constexpr Scenery Arena{"Assets/Res_CN/Prefabs/Scene/Scene_Duel", music::Arena};
constexpr Scenery Hunt{"Assets/Res_CN/Prefabs/Scene/Scene_Forest", music::Hunt};
constexpr Scenery Errands{"Assets/Res_CN/Prefabs/Scene/Scene_Harbour", music::Expedition};

// Screens that are not listed keep what is there. Each one of a mode is, for a player may come back to it from
// anywhere.
const std::map<std::string_view, Scenery> UIBgSprite = {
    {"Logon", {"Assets/Res_CN/Prefabs/Scene/Scene_Login", music::Login}},
    {"Home", {"Assets/UI/Town/Town_Day", music::Home}},
    {"NLevel", Campaign},
    {"PvELevelInformation", Campaign},
    {"StudentsRegister", Hall},
    {"CardUpgrade", Hall},
    {"AlchemyHome", {"Assets/Res_CN/Prefabs/Scene/Scene_Laboratory"}},
    {"LiangJin", {"Assets/Res_CN/Prefabs/Scene/Scene_Laboratory", music::Alchemy}},
    {"Forge", Forge},
    {"ForgeOperate", Forge},
    {"ArenaHome", Arena},
    {"CrownArenaHome", Arena},
    {"ExpeditionHome", {"Assets/Res_CN/Prefabs/Scene/Scene_Desert", music::Expedition}},
    {"CleanHome", Errands},
    {"CleanEvent", Errands},
    {"HuntingHome", Hunt},
    {"HuntingFind", Hunt},
    {"FindFinish", Hunt},
    {"HuntingSnatch", Hunt},
    {"BabelHome", {"Assets/Res_CN/Prefabs/Scene/Scene_Night", music::Expedition}},
    {"StoryMain", {"Assets/Res_CN/Prefabs/Scene/Scene_Library"}},
    {"BalloonGame", {"Assets/UI/Balloon/Fair", music::Balloon}},
};

// The root of each layer; a higher order is drawn over a lower one.
std::pair<std::string_view, int> RootOf(EnumUISessionType layer) {
  switch (layer) {
    case EnumUISessionType::BgSprite:
      return {"BgRoot", -1};
    case EnumUISessionType::BACKGROUND:
      return {"BackGroundRoot", 0};
    case EnumUISessionType::NORMAL:
      return {"NormalRoot", 1};
    case EnumUISessionType::ABOVE_POPUP:
      return {"AbovePopUpRoot", 17};
    case EnumUISessionType::FIXED:
      return {"FixedRoot", 20};
    case EnumUISessionType::POPUP:
      return {"PopUpRoot", 25};
    case EnumUISessionType::TUTORIAL:
      return {"TutorialRoot", 60};
    case EnumUISessionType::ABOVE_TUTORIAL:
      return {"AboveTutorialRoot", 60};
  }
  throw host::GameError("no such layer");
}

// Each screen stands on the way back once, and the one that is shown last: its leave button takes the newest entry off.
// The home hub is where the way begins.
void Push(std::vector<std::shared_ptr<UISession>>& way, const std::shared_ptr<UISession>& session) {
  const auto earlier = std::ranges::find(way, session->GetSessionId(), &UISession::GetSessionId);
  if (earlier != way.end()) way.erase(earlier, session->GetSessionId() == UISessionID::Home ? way.end() : earlier + 1);
  way.push_back(session);
}

// A screen whose own clean-up fails goes all the same.
void Hide(UISession& session, const UICommonHandler* handler = nullptr) {
  if (!host::Guard([&] { session.HideSession(handler); })) session.HideSessionDirectly();
}

}  // namespace

bool IsFullScreen(std::string_view id) {
  const ScreenRow* row = FindRow(id);
  return row && row->Layer == EnumUISessionType::NORMAL;
}

UIManager& TheUI() { return GetMgr(mgr_name::UI_MGR); }

UIManager::Binding::Binding(std::string_view id, Factory factory) { Bindings().emplace_back(id, std::move(factory)); }

UIManager::UIManager() : m_UiLayer(host::FindAny("UILayer")) {
  if (!m_UiLayer) throw host::GameError("UILayer is cannot find~~~~~~");
  for (const auto& [id, factory] : Bindings()) {
    if (m_Factories.contains(id)) throw host::GameError("two controllers are registered for " + std::string(id));
    Register(id, factory);
  }
  ::IsShownScene = [this](std::string_view id) { return IsShownScene(id); };
  m_Opens = UI_EVENT_WINDOW_OPEN.Add([this](std::string_view id, const std::any& record) { OnOpen(id, record); });
  m_Closes = UI_EVENT_WINDOW_CLOSE.Add([this](std::string_view id, auto* handler) { OnClose(id, handler); });
}

UIManager::~UIManager() {
  ::IsShownScene = [](std::string_view) { return false; };
}

void UIManager::Register(std::string_view id, Factory factory) {
  if (!FindRow(id)) throw host::GameError("the screen table lacks " + std::string(id));
  m_Factories.insert_or_assign(FindRow(id)->Id, std::move(factory));
}

std::string_view UIManager::IdOf(std::string_view name) {
  for (const ScreenRow& row : ScreenTable())
    if (row.Name == name) return row.Id;
  return {};
}

std::shared_ptr<UISession> UIManager::Return(std::string_view id) const {
  const auto found = m_All.find(id);
  return found == m_All.end() ? nullptr : found->second;
}

std::vector<std::string_view> UIManager::ReturnNowScene() const {
  std::vector<std::string_view> ids;
  for (const auto& [id, session] : m_Shown) ids.push_back(id);
  return ids;
}

void UIManager::OnOpen(std::string_view id, const std::any& record) {
  const ScreenRow* row = FindRow(id);
  if (!row || m_Closing) return;
  const auto factory = m_Factories.find(row->Id);
  if (factory == m_Factories.end()) return Log::Error("no controller is registered for", id);
  if (row->Id == UISessionID::Load && !OpenSpinner(record)) return;
  if (row->Id == UISessionID::BattleUI) m_WaitingSpinners.clear();
  if (row->Id == m_ClosingTip && m_TipClosing.Active()) m_TipClosing.Fire();
  if ((row->Id == UISessionID::Shop || row->Id == UISessionID::NItem) && IsShownScene(id)) CloseWindow(id);
  // It waits out of sight for a screen that the player has left by another way than back.
  if (row->BackStack && IsShownScene(id) && Return(id)->View().Root.Pos() != host::Vec2()) CloseWindow(id);
  const auto loading = m_AllPanelLoadIng.find(row->Id);
  if (IsShownScene(id) || (loading != m_AllPanelLoadIng.end() && loading->second.Session)) return;
  Show({factory->second({row->Layer, row->Id, record})});
}

// Whether the spinner can open for this request. While it is up, a second tap is dropped; what asks without a tap
// waits.
bool UIManager::OpenSpinner(const std::any& record) {
  if (!IsShownScene(UISessionID::Load) && !m_AllPanelLoadIng.contains(UISessionID::Load)) return true;
  const auto* data = std::any_cast<LoadOpenData>(&record);
  if (data && data->theCallBack && !host::InsidePress()) m_WaitingSpinners.push_back(record);
  return false;
}

void UIManager::ShowSessionDelay(double seconds, std::shared_ptr<UISession> session, std::any arguments) {
  std::erase_if(m_Delayed, [](const host::Timer& timer) { return !timer.Active(); });
  const Showing showing{std::move(session), false, std::move(arguments)};
  m_Delayed.emplace_back().Once(host::Clock::Game, seconds, [this, showing] { Show(showing); });
}

void UIManager::ShowPopup(std::shared_ptr<UISession> session) {
  const std::string_view id = session->GetSessionId();
  m_Popups.push_back(session);
  const auto show = [this, id, session] {
    if (std::ranges::find(m_Popups, session) == m_Popups.end()) return;  // logged out meanwhile
    CreateView(*session, m_AllPanel.at(id));
    session->ShowSession();
    session->OnPostLoad();
  };
  m_AllPanel.contains(id) ? show() : Preload({id}, show);
}

void UIManager::Show(Showing showing) {
  const std::string_view id = showing.Session->GetSessionId();
  if (IsShownScene(id) || m_Closing) return;
  if (const auto cached = m_AllPanel.find(id); cached != m_AllPanel.end()) {
    CreatePanel(showing, cached->second);
    return;
  }
  const auto [loading, first] = m_AllPanelLoadIng.try_emplace(id);
  if (loading->second.Session) return;
  loading->second = std::move(showing);
  if (!first) return;
  GetMgr(mgr_name::ResManager).GetPrefabByPath(id, [this, id](const host::Template& form) {
    m_AllPanel[id] = form;
    const auto waiting = m_AllPanelLoadIng.extract(id).mapped();
    if (waiting.Session) CreatePanel(waiting, form);
  });
}

void UIManager::CreateView(UISession& session, const host::Template& form) {
  const ScreenRow& row = *FindRow(session.GetSessionId());
  UIView& view = session.View();
  view.Root = form.Create(GetSessionRoot(row.Layer));
  view.Root.SetName(GetSessionNameByID(row.Id));
  view.Root.SetScreenRoot(true);
  view.Root.InitPos();
  try {
    view.Start();
  } catch (...) {
    view.Root.Destroy();  // a template that does not fit its view must not stay in the way
    Retreat(row);
    throw;
  }
}

void UIManager::CreatePanel(const Showing& showing, const host::Template& form) {
  const std::shared_ptr<UISession>& session = showing.Session;
  const ScreenRow& row = *FindRow(session->GetSessionId());
  CreateView(*session, form);

  std::shared_ptr<UISession>& last = m_All[row.Id];
  if (last && last != session) {
    // It may be what is running now: a handler can close its own screen and open it again.
    m_Replaced.push_back(last);
    m_Sweep.Once(host::Clock::Real, 0, [this] { m_Replaced.clear(); });
  }
  last = session;
  session->ResetWindow(showing.Arguments);
  session->ShowSession();
  session->EnterAnim({});
  if (row.Id != UISessionID::Alert) m_Shown[row.Id] = session;
  if (row.Layer == EnumUISessionType::NORMAL && session->sessionData.is_first_session)
    ClearBack();
  else if (row.BackStack && showing.Push)
    Push(m_Back, session);
  ChangeBg(row.Name);
  try {
    session->OnPostLoad();
  } catch (...) {
    Retreat(row);
    throw;
  }
  TheGuide().CheckGuideForce(Trigger::Opened, row.Id);
}

// A screen that failed while it filled itself may have no way out, so it is left for the player. The home hub has
// nowhere to go, and what stands on other layers traps nobody.
void UIManager::Retreat(const ScreenRow& row) {
  const bool full = row.Layer == EnumUISessionType::NORMAL && row.Id != UISessionID::Home;
  if (full || row.Layer == EnumUISessionType::POPUP) CloseWindow(row.Id);
  if (!full) return;
  if (!m_Back.empty() && m_Back.back()->GetSessionId() == row.Id) PopTop();
  ShowTop();
  for (const auto& [id, shown] : m_Shown)
    if (id == UISessionID::MainPage || IsFullScreen(id)) shown->View().Root.SetPos({0, 0});
}

void UIManager::ChangeBg(std::string_view name) {
  const auto entry = UIBgSprite.find(name);
  if (entry == UIBgSprite.end()) return;
  const auto& [picture, tune] = entry->second;
  if (tune) GetMgr(mgr_name::SoundManager).KeepMusic(tune);
  if (!IsShownScene(UISessionID::BgSprite)) return;
  m_Background = picture;
  if (name == "Home" && IsNight()) m_Background = "Assets/UI/Town/Town_Night";
  const std::string key = GetSessionNameByID(m_Background);
  if (m_AssetDic.Has(key)) {
    Return(UISessionID::BgSprite)->View().Root.SetPicture(m_AssetDic.Picture(key));
    return;
  }
  GetMgr(mgr_name::ResManager)
      .GetSpriteByPath(m_Background, [this, key, path = m_Background](const host::Sprite& picture) {
        if (!picture) return;
        m_AssetDic.Put(key, {std::string(path), picture, {}, {}});
        if (m_Background == path) Return(UISessionID::BgSprite)->View().Root.SetPicture(picture);
      });
}

void UIManager::OnClose(std::string_view id, const UICommonHandler* handler) {
  if (const auto loading = m_AllPanelLoadIng.find(id); loading != m_AllPanelLoadIng.end()) loading->second = {};
  if (const auto shown = m_Shown.find(id); shown == m_Shown.end()) {
    Log::Info("ui stack nil return");
  } else {
    const auto session = shown->second;
    Hide(*session, handler);
    m_Shown.erase(session->GetSessionId());
  }
  if (id == m_TiedTip) m_TiedTip = {};
  if (id == UISessionID::Load && !m_WaitingSpinners.empty()) {
    m_NextSpinner.Once(host::Clock::Real, 0, [this] {
      if (m_WaitingSpinners.empty() || IsShownScene(UISessionID::Load)) return;
      const std::any record = std::move(m_WaitingSpinners.front());
      m_WaitingSpinners.pop_front();
      OnOpen(UISessionID::Load, record);
    });
  }
  if (IsShownScene(UISessionID::NItem)) CloseWindow(UISessionID::NItem);
  if (IsShownScene(UISessionID::ShopPromptTips)) CloseWindow(UISessionID::ShopPromptTips);
  if (!m_Explained && IsShownScene(m_TiedTip)) CloseWindow(m_TiedTip);
}

void UIManager::GoBack() {
  if (m_Back.size() <= 1) return;
  m_Back.pop_back();
  if (const auto strip = Shown(UISessionID::OwnDownCard)) strip->View().Root.SetActive(true);
  ShowTop();
}

void UIManager::ShowTop() {
  if (!m_Back.empty()) Show({m_Back.back()});
}

void UIManager::ReturnAfterBattle(const std::vector<std::string_view>& screens) {
  const auto moveBack = [this](std::string_view id) {
    if (const auto shown = Shown(id)) shown->View().Root.SetPos({0, 0});
  };
  moveBack(UISessionID::MainPage);
  for (const std::string_view id : screens) moveBack(id);
  screens.empty() ? ShowTop() : PlayMusic(music::Home);
}

void UIManager::PopTop() {
  if (!m_Back.empty()) m_Back.pop_back();
}

void UIManager::GoBackHome() {
  LeaveCurrentBattle();
  for (const std::string_view id : ReturnNowScene())
    if (id != UISessionID::BgSprite && IsShownScene(id)) CloseWindow(id);
  ClearBack();
  OpenWindow(UISessionID::MainPage);
  OpenWindow(UISessionID::Home);
}

void UIManager::CloseNORMAL() {
  if (!m_Back.empty()) CloseWindow(m_Back.back()->GetSessionId());
}

void UIManager::ClosePoP() {
  for (const std::string_view id : ReturnNowScene())
    if (FindRow(id)->Layer == EnumUISessionType::POPUP && IsShownScene(id)) CloseWindow(id);
}

void UIManager::CloseTipSoon(std::string_view tip, double seconds) {
  if (m_TipClosing.Active()) m_TipClosing.Fire();
  m_ClosingTip = tip;
  m_TipClosing.Once(host::Clock::Real, seconds, [tip] { CloseWindow(tip); });
}

void UIManager::HideAllShownSessions(bool withFixed) {
  const Node spared = withFixed ? Node() : GetSessionRoot(EnumUISessionType::FIXED);
  m_Closing = true;
  for (const auto& popup : std::exchange(m_Popups, {})) Hide(*popup);
  const auto shown = m_Shown;
  for (const auto& [id, session] : shown) {
    if (!withFixed && FindRow(id)->Layer == EnumUISessionType::FIXED) continue;
    if (IsShownScene(id)) Hide(*session);  // unless one before it has closed it
    m_Shown.erase(id);
  }
  m_Closing = false;
  ClearBack();
  m_WaitingSpinners.clear();
  for (auto& [id, waiting] : m_AllPanelLoadIng) waiting = {};
  for (const Node root : m_UiLayer.Children())
    if (root != spared && root.Name() != "TutorialRoot" && root.Name() != "BgRoot") root.Destroy();
  if (const auto notices = Return(UISessionID::Alert)) notices->OnLogout();
  GetMgr(mgr_name::SoundManager).SetAllAudioSourceNil();
}

Node UIManager::GetSessionRoot(EnumUISessionType layer) {
  Node& root = m_Roots[layer];
  if (!root) {
    const auto [name, order] = RootOf(layer);
    root = Node::Create(name, m_UiLayer);
    root.InitPos();
    root.SetSortOrder(order, true);
  }
  return root;
}

void UIManager::GameStart(std::function<void()> done) {
  Preload({UISessionID::Loading, UISessionID::Load, UISessionID::MainPage}, std::move(done));
}

void UIManager::LoadAllPanel(std::function<void()> done) {
  std::vector<std::string_view> ids;
  for (const ScreenRow& row : ScreenTable()) ids.push_back(row.Id);
  Preload(std::move(ids), std::move(done));
}

// Loads the templates one after the other.
void UIManager::Preload(std::vector<std::string_view> ids, std::function<void()> done) {
  if (ids.empty()) return done();
  const std::string_view id = ids.front();
  ids.erase(ids.begin());
  GetMgr(mgr_name::ResManager).GetPrefabByPath(id, [this, id, ids, done](const host::Template& form) {
    m_AllPanel[id] = form;
    Preload(ids, done);
  });
}
