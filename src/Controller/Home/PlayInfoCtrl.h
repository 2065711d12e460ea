#pragma once
#include <vector>

#include "UIScripts/Screen.h"
#include "View/Home/PlayInfoPanel.h"

// The player's account: portrait, name, the switches of music and sounds, and the way out.
class PlayInfoCtrl : public Screen<PlayInfoPanel> {
 public:
  using Screen::Screen;
  void OnPostLoad() override;

 private:
  void ShowPanel(Node panel, std::string_view titleId);
  void ShowInfo();
  void ShowHead();

  void AskPrice();
  void ChangeName();
  void RandomName();

  void AskHeads();
  void ShowHeads(const std::vector<int>& owned);
  void ChangeHead(int head);

  void BindSettings();

  int64_t m_Price = 0;
};
