/*
 * Hands the whole notice display to a NoticeCard bound to Frame.
 */
#pragma once
#include "Manager/UISession.h"
#include "View/Login/NoticeCard.h"

class NoticePanel : public UIView {
 public:
  void Start() override { Notices.Bind(Find("Frame")); }
  NoticeCard Notices;
};
