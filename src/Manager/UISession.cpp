#include "Manager/UISession.h"

#include "Framework/FWFacade.h"
#include "Manager/ObjectPoolManager.h"
#include "Manager/Texts.h"
#include "Manager/UIManager.h"

Node UIView::Label(std::string_view path, std::string_view textId) const {
  Node text = Find(path);
  text.SetText(Tid(textId));
  return text;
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

void UISession::HideSessionDirectly() {
  is_lock = true;
  is_shown = false;
  m_Listeners.clear();
  m_Timers.clear();
  ReturnWidgets();
  View().Root.Destroy();
}

host::Timer& UISession::NewTimer() { return m_Timers.emplace_back(); }

void UISession::After(double seconds, std::function<void()> action, host::Clock clock) {
  m_Timers.remove_if([](const host::Timer& timer) { return !timer.Active(); });
  NewTimer().Once(clock, seconds, std::move(action));
}

void UISession::Every(double first, double interval, std::function<void()> action, host::Clock clock) {
  NewTimer().Endless(clock, first, interval, std::move(action));
}

Node UISession::TakeWidget(std::string_view group) {
  if (!is_shown) return {};  // for an answer that came too late: nobody would bring it back
  const host::Template form = GetMgr(mgr_name::UI_MGR).m_AssetDic.Form(group);
  Node widget = GetMgr(mgr_name::ObjPool).GetObjsByGroup(group, group, form);
  m_Widgets.emplace_back(group, widget);
  return widget;
}

void UISession::ReturnWidgets() {
  for (const auto& [group, widget] : m_Widgets) GetMgr(mgr_name::ObjPool).PutObjsInGroup(group, group, widget);
  m_Widgets.clear();
}
