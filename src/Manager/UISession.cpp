/*
 * Carries a screen's controller from showing to take-down and keeps account of what it borrowed
 * meanwhile. Listeners, timers and pooled widgets are recorded as they are taken, so that hiding
 * and destroying can release them through the same steps. The lock flag decides whether a timer
 * may be armed, the shown flag whether a widget may be taken.
 */
#include "Manager/UISession.h"

#include "Framework/FWFacade.h"
#include "Manager/ObjectPoolManager.h"
#include "Manager/Texts.h"
#include "Manager/UIManager.h"

Node UIView::Label(std::string_view path, std::string_view textId) const {
  const Node text = Find(path);
  text.SetText(Tid(textId));
  return text;
}

// The path "Buy" writes to "Buy/Text"; the parent of that text is the button handed back.
Node UIView::Button(std::string_view path, std::string_view textId) const {
  return Label(std::string(path) + "/Text", textId).Parent();
}

void UISession::ShowSession() {
  is_lock = false;
  is_shown = true;
  View().Root.SetActive(true);
}

void UISession::HideSession(const UICommonHandler* handler) {
  if (handler && handler->before_handler) handler->before_handler();
  HideSessionDirectly();
  if (handler && handler->after_handler) handler->after_handler();
}

// The flags change before the take-down, so nothing that runs during it can arm a new timer.
void UISession::HideSessionDirectly() {
  is_lock = true;
  is_shown = false;
  TakeDown();
}

// OnPreDestroy still finds the view and its widgets in place.
void UISession::DestroySession(const UICommonHandler* handler) {
  if (handler && handler->before_handler) handler->before_handler();
  OnPreDestroy();
  TakeDown();
  if (handler && handler->after_handler) handler->after_handler();
}

// Widgets go back to the pool before the root is destroyed, or those below it would go with it. A
// ScreenTimer is only cancelled and stays registered, because it is a member that the next showing
// may arm again.
void UISession::TakeDown() {
  m_Listeners.clear();
  m_Timers.clear();
  for (ScreenTimer* timer : m_OwnTimers) timer->Cancel();
  ReturnWidgets();
  View().Root.Destroy();
}

// Drops the spent timers first, so the list doesn't grow with each delay. A list keeps the other
// timers where they are.
host::Timer& UISession::NewTimer() {
  m_Timers.remove_if([](const host::Timer& timer) { return !timer.Active(); });
  return m_Timers.emplace_back();
}

void UISession::After(double seconds, std::function<void()> action, host::Clock clock) {
  if (!is_lock) NewTimer().Once(clock, seconds, std::move(action));
}

void UISession::Every(double first, double interval, std::function<void()> action, host::Clock clock) {
  if (!is_lock) NewTimer().Endless(clock, first, interval, std::move(action));
}

void UISession::Repeat(double first, double interval, int count, std::function<void()> action, host::Clock clock) {
  if (!is_lock) NewTimer().Repeat(clock, first, interval, count, std::move(action));
}

Node UISession::TakeWidget(std::string_view group) {
  if (!is_shown) return View().Root;  // dead: the answer came too late, and nobody would bring a widget back
  const host::Template form = TheUI().m_AssetDic.Form(group);
  const Node widget = GetMgr(mgr_name::ObjPool).GetObjsByGroup(group, group, form);
  m_Widgets.emplace_back(group, widget);
  return widget;
}

// Empties the record first, then puts back what isn't chosen, in the old order: of A, B and C with
// B chosen, A and C remain.
void UISession::ReturnWidgetsIf(const std::function<bool(Node)>& chosen) {
  for (auto& [group, widget] : std::exchange(m_Widgets, {})) {
    if (chosen(widget))
      GetMgr(mgr_name::ObjPool).PutObjsInGroup(group, group, widget);
    else
      m_Widgets.emplace_back(std::move(group), widget);
  }
}

void UISession::ReturnWidgets() {
  ReturnWidgetsIf([](Node) { return true; });
}

void UISession::ReturnWidgets(Node parent) {
  // Climbs on its own copy until the parent matches; past the top the node is empty, which means
  // not below it. The parent itself doesn't count.
  ReturnWidgetsIf([parent](Node widget) {
    while (widget && widget.Parent() != parent) widget = widget.Parent();
    return static_cast<bool>(widget);
  });
}

void UISession::ReturnWidget(Node widget) {
  ReturnWidgetsIf([widget](Node each) { return each == widget; });
}

ScreenTimer::ScreenTimer(UISession& screen) : m_Screen(screen) { screen.m_OwnTimers.push_back(this); }
// As a member of the screen's derived class it dies before the base's list, which is therefore
// still there.
ScreenTimer::~ScreenTimer() { std::erase(m_Screen.m_OwnTimers, this); }

void ScreenTimer::Once(host::Clock clock, double delay, host::Timer::Action action) {
  if (!m_Screen.is_lock) m_Timer.Once(clock, delay, std::move(action));
}

void ScreenTimer::Repeat(host::Clock clock, double first, double interval, int count, host::Timer::Action action) {
  if (!m_Screen.is_lock) m_Timer.Repeat(clock, first, interval, count, std::move(action));
}

void ScreenTimer::Endless(host::Clock clock, double first, double interval, host::Timer::Action action) {
  if (!m_Screen.is_lock) m_Timer.Endless(clock, first, interval, std::move(action));
}
