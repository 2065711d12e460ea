#pragma once
#include <memory>
#include <set>
#include <vector>

#include "Battle/TimerList.h"
#include "EventSystem/BattleEvents.h"
#include "Manager/BattleView/BattleAssets.h"
#include "Manager/BattleView/BattleBars.h"
#include "Manager/BattleView/BattleBodies.h"
#include "Manager/BattleView/BattleBuffs.h"
#include "Manager/BattleView/BattleEffects.h"
#include "Manager/BattleView/BattleGround.h"
#include "Manager/BattleView/BattlePoints.h"
#include "Manager/BattleView/BattleTexts.h"
#include "Manager/BattleView/ReadyGlows.h"

struct LLevelConfig;

// One battle as the player sees it, from its set-up to its end. It hears what the rules, heroes, buffs and bullets tell
// and turns it into bodies, bars, effects and texts. All that it made goes with it, and a load that answers after it
// has gone finds nobody.
class BattleStage : public std::enable_shared_from_this<BattleStage> {
 public:
  explicit BattleStage(ENUM_BattleMode mode);
  ~BattleStage();
  BattleStage(const BattleStage&) = delete;

  // Loads the scene and all that the battle can show. `progress` gets the loaded share.
  void Load(std::set<int> resources, std::function<void(double)> progress = {});
  const BattleAssets& Assets() const { return m_Assets; }

 private:
  // Set-up
  void Build(const std::vector<host::Asset>& templates);
  void OnReport();  // the view's own loads and the sounds report once each
  void Start();
  void CloseLoading();

  // Heroes enter
  void OnCreateHeroes(const CreateHeroInfo& info);
  double AddMonster(int pos, int monster);
  double AddEnemyHero(int pos, int hero, int level);
  double AddEnemy(int pos, int body, int appearEffect, std::function<void()> addBar);
  void AddOwnHero(int pos, int hero, int level, int stars);
  bool AddBody(int pos, int resource);
  void AddBar(int pos, const char* form, const char* parent, double scale, int level, int spMax, int bossLayers = 0);
  bool Reveals(int pos) const;  // a hero that the player meets for the first time
  void Reveal(int pos, double appearTime, std::function<void()> seen);

  // The fight
  void BindFlow();
  void BindNumbers();
  void BindSkills();
  void BindStatuses();
  void OnDie(int pos);
  void CountDamage(double points);
  void OnHealthText(const HeroHealthInfo& info);
  void OnAutomaticFreed(int pos);
  void Tap(int pos, bool ultimate);
  void SetCasterInFront(int pos, bool front);

  template <typename... Args, typename Action>
  void Listen(const Event<Args...>& event, Action action) {
    // The battle may end, and the stage with it, inside one of its own answers.
    m_Listeners.push_back(event.Add([weak = weak_from_this(), action = std::move(action)](const auto&... args) {
      if (const auto stage = weak.lock()) action(args...);
    }));
  }
  bool IsWaves() const { return m_Mode == ENUM_BattleMode::PVE || m_Mode == ENUM_BattleMode::PVEBoss; }

  const ENUM_BattleMode m_Mode;
  const LLevelConfig* m_Level = nullptr;  // of a battle against table enemies
  host::Node m_Scene, m_Hud, m_BossDamageText;
  std::map<std::string, host::Template> m_Forms;  // bars and icons
  std::set<int> m_Resources;
  std::function<void(double)> m_Progress;

  BattleAssets m_Assets;
  BattlePoints m_Points;
  BattleBodies m_Bodies;
  BattleBars m_Bars;
  TimerList m_Timers;
  BattleEffects m_Effects{m_Assets, m_Points};
  BattleBuffs m_Buffs{m_Assets, m_Points, m_Bodies};
  BattleTexts m_Texts{m_Points, m_Timers};
  BattleGround m_Ground{m_Assets, m_Timers};
  ReadyGlows m_Glows{m_Assets, m_Points, m_Bodies, m_Bars};

  int m_Reports = 0, m_CurrentWave = 0;
  double m_BossDamage = 0;
  bool m_TapsBanned = false;
  std::vector<Listener> m_Listeners;
};
