#pragma once
#include <cstdint>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "Battle/LBattleBase.h"

class LHeroPVPClient;

// Plays a battle report through the battle view. It decides nothing: the replay is over when the steps of every hero
// have run out, and no result follows. A team or a report that can't be used gives one error line and changes nothing.
class LPVPClient : public LBattleBase {
 public:
  static LPVPClient& Instance();
  LPVPClient();

  void Start(std::string_view report);
  void RequestBattleLocal(std::string_view own, std::string_view enemy);  // fights it offline first
  void RequestBattle(const std::string& own, int64_t opponentId);         // has the server fight it

  LHeroPVPClient* GetHeroByPos(int pos) const;  // none for an empty place
  void OnHeroFinish(int pos);
  void LeaveBattle() override;  // the one ending: after the last hero, at a quit and at the logout

  // What the report says of the outcome.
  Enum_Result_Type m_Win = Enum_Result_Type::Failure;
  std::optional<double> m_EndTime;
  std::map<int, DamageStatistics> m_Report;  // by position

 private:
  void Play(std::string_view report);
  void CreateHeros();
  void StartBattle();

  std::map<int, std::shared_ptr<LHeroPVPClient>> m_Players;  // by position
  std::map<int, HeroRecordPtr> m_Records;                    // the same heroes, for the view
  size_t m_HeroCount = 0;                                    // that still have steps; 0 when no replay runs
  Listener m_ViewListener, m_QuitListener;
};
