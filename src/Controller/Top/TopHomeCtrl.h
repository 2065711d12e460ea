#pragma once
#include "UIScripts/RankingLoader.h"
#include "View/Top/TopHomePanel.h"

// The ranking hub. An entry fetches its ranking and shows it in place of the hub, until the player closes it.
class TopHomeCtrl : public RankingLoader<Screen<TopHomePanel>> {
 public:
  using RankingLoader::RankingLoader;
  void OnPostLoad() override;

 private:
  template <typename Record>
  void ShowInstead(std::string_view popup, Record record);
  void Enter(const char* entry, std::function<void()> load);

  void BindRanking(const char* entry, std::string_view popup, RankKind kind);
  void BindSeasons(const char* entry, int type);
  void BindWorldBoss();
  void BindBalloons();
  void BindCrown();
};
