#pragma once
#include "Host/Json.h"
#include "Manager/UISession.h"

// The card that lists the game's notices, on the login screen and on the notice board.
class NoticeCard {
 public:
  void Bind(Node card);
  void Show(const host::Json& notices);  // a list of records with title and content
  Node Close;

 private:
  Node m_Content, m_Line;
};
