#pragma once
#include <any>
#include <functional>
#include <list>
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "Common/UISessionID.h"
#include "EventSystem/Event.h"
#include "Host/Clock.h"
#include "Host/Node.h"

using host::Node;  // the word that all screens are written in

// A shown copy of a form, at the end of a list. The tutorial finds rows by their names.
inline Node AddRow(Node form, Node list, std::string_view name = {}) {
  const Node row = form.Clone();
  row.SetParent(list);
  if (!name.empty()) row.SetName(name);
  row.SetActive(true);
  return row;
}

// Empties a list but for one child, mostly its form.
inline void ClearRows(Node kept, Node list) {
  for (const Node row : list.Children())
    if (row != kept) row.Destroy();
}

// The layer of a screen.
enum class EnumUISessionType {
  BACKGROUND = 1,
  NORMAL = 2,  // full screens
  FIXED = 3,   // fixed windows such as the currency bar
  POPUP = 4,
  ABOVE_POPUP = 5,
  TUTORIAL = 6,
  ABOVE_TUTORIAL = 7,
  BgSprite = 8,  // the picture behind everything
};

// Callbacks around the close of a screen.
struct UICommonHandler {
  std::function<void()> before_handler, after_handler;
};

// Callbacks around an animation of a screen.
struct UIAnimHandler {
  std::function<void()> before_handler, reset_handler, after_handler;
};

// One request to open a screen.
struct UISessionData {
  EnumUISessionType session_type = EnumUISessionType::NORMAL;
  std::string_view prefab_name = UISessionID::INVALID;  // the screen's identifier
  std::any data;                                        // its open record, if any
  bool is_first_session = false;                        // a full screen that empties the way back instead of joining it
};

// The widgets of a screen. `Start` finds them below the root and writes the fixed labels; it runs for each showing, as
// soon as the template stands under its layer. The fields outlive the widgets and are safe to touch then.
class UIView {
 public:
  virtual ~UIView() = default;
  virtual void Start() {}
  Node Root;

 protected:
  Node Find(std::string_view path) const { return Root.Find(path); }
  // Finds a text and writes the label of that text id.
  Node Label(std::string_view path, std::string_view textId) const;
  // Finds a button and writes the words on it, its child "Text".
  Node Button(std::string_view path, std::string_view textId) const;
};

class UISession;

// A screen's timer that is armed again or cancelled: a member, `ScreenTimer m_Countdown{*this};`. It ends with the hide
// and can't be armed on a closed screen.
class ScreenTimer {
 public:
  explicit ScreenTimer(UISession& screen);
  ~ScreenTimer();
  ScreenTimer(const ScreenTimer&) = delete;

  void Once(host::Clock clock, double delay, host::Timer::Action action = {});
  void Repeat(host::Clock clock, double first, double interval, int count, host::Timer::Action action);
  void Endless(host::Clock clock, double first, double interval, host::Timer::Action action);
  void Cancel() { m_Timer.Cancel(); }
  bool Active() const { return m_Timer.Active(); }

 private:
  UISession& m_Screen;
  host::Timer m_Timer;
};

// The base of every screen's controller. It is held by shared pointers and outlives its view; what it listens to, its
// timers and the pooled widgets that it took go with the hide. The same controller can be shown again: `OnPostLoad`
// then runs anew, on a new view.
class UISession : public std::enable_shared_from_this<UISession> {
 public:
  explicit UISession(UISessionData data) : sessionData(std::move(data)) {}
  virtual ~UISession() = default;
  UISession(const UISession&) = delete;

  virtual UIView& View() = 0;
  // Fills the widgets, binds the buttons, sends the first requests. The view stands and is shown.
  virtual void OnPostLoad() {}
  // Takes the view down. An override does its own part first, then calls this one.
  virtual void HideSession(const UICommonHandler* handler = nullptr);

  // On the notice layer, which outlives a logout: back to its first state.
  virtual void OnLogout() {}

  // Hooks for a screen that needs more than OnPostLoad and the animations of its template. The first two run at each
  // showing, before OnPostLoad.
  virtual void ResetWindow(const std::any& /*arguments*/) {}
  virtual void EnterAnim(const std::function<void()>& /*done*/) {}
  virtual void QuitAnim(const std::function<void()>& /*done*/) {}
  virtual void ResetAnim(const std::function<void()>& /*done*/) {}
  virtual void OnPreDestroy() {}

  void ShowSession();
  void HideSessionDirectly();
  void DestroySession(const UICommonHandler* handler = nullptr);  // for good; the flags stay
  std::string_view GetSessionId() const { return sessionData.prefab_name; }

  UISessionData sessionData;
  bool is_lock = false, is_shown = false;

 protected:
  // The open record, or an empty one when the opener gave none.
  template <typename Record>
  const Record& Data() const {
    static const Record none{};
    if (!sessionData.data.has_value()) return none;
    if (const auto* record = std::any_cast<Record>(&sessionData.data)) return *record;
    throw host::GameError("opened with a record of another kind: " + std::string(GetSessionId()));
  }

  // For what another screen, a story or a battle calls back later: the controller lives until that is gone.
  //   OpenWindow(DialogData{…, .callbackDothing = Kept([this] { Buy(); })});
  template <typename Action>
  auto Kept(Action action) {
    return [self = shared_from_this(), action = std::move(action)](auto&&... values) {
      return action(std::forward<decltype(values)>(values)...);
    };
  }
  // A timer that the hide doesn't end.
  void AfterEvenIfClosed(double seconds, std::function<void()> action) {
    host::After(seconds, Kept(std::move(action)));
  }

  // All of these end with the hide, and do nothing after it.
  template <typename... Args, typename Action>
  void Listen(const Event<Args...>& event, Action action) {
    if (!is_lock) m_Listeners.push_back(event.Add(std::move(action)));
  }
  void After(double seconds, std::function<void()> action, host::Clock clock = host::Clock::Game);
  void Every(double first, double interval, std::function<void()> action, host::Clock clock = host::Clock::Game);
  void Repeat(double first, double interval, int count, std::function<void()> action,
              host::Clock clock = host::Clock::Game);
  Node TakeWidget(std::string_view group);  // "Item", "ItemWithCount" or "SquareCard", back in its pool at the hide
  void ReturnWidgets();                     // the same at once, before a list is filled again
  void ReturnWidgets(Node parent);          // only those somewhere below that node
  void ReturnWidget(Node widget);

 private:
  friend ScreenTimer;
  host::Timer& NewTimer();
  void TakeDown();
  void ReturnWidgetsIf(const std::function<bool(Node)>& chosen);

  std::vector<ScreenTimer*> m_OwnTimers;
  std::vector<Listener> m_Listeners;
  std::list<host::Timer> m_Timers;
  std::vector<std::pair<std::string, host::Node>> m_Widgets;
};
