#pragma once
#include <map>
#include <memory>
#include <vector>

#include "Battle/LBattleBase.h"
#include "Battle/LBattleWave.h"
#include "Common/Records/BattleUIData.h"

struct LGuideHeroConfig;
struct LLevelConfig;
struct LLevelTypeConfig;
struct StarCondition;

// A battle in waves against the monsters of a level: campaign, material dungeons, world boss and the guide's first
// battle. The view is asked for the scene and for each side's bodies; then the heroes fight by themselves until a side
// has fallen or the time is up. The other modes change where the enemies come from and what the result holds.
class LBattlePVE : public LBattleBase {
 public:
  static LBattlePVE& Instance();

  // Own heroes by place, 1 to 5. The callback gets the result once, after the end effect.
  void InitData(const LLevelConfig& level, const std::map<int, int>& heroes, BattleResultCallback onResult);
  // The guide's first battle: own heroes with the numbers of its table.
  void InitData(const LLevelConfig& level, const std::map<int, LGuideHeroConfig>& heroes,
                BattleResultCallback onResult);

  void LeaveBattle() override;
  bool IsInProgress() const { return m_InProgress; }  // from InitData to the result
  bool IsFirstSpell(int pos) override { return m_BattleWave && m_BattleWave->IsFirstSpell(pos); }
  bool IsFreezeing() const override { return m_BattleWave && m_BattleWave->IsFreezeing(); }
  double GetActionPointsOnStartByPos(int pos) const override;

  static std::vector<int> GetLevelMonsters(const LLevelConfig& level);

  int m_MaxRound = 0;
  int m_DieCount = 0;  // own deaths

 protected:
  // ---- What the modes do in their own way ----
  virtual void InitEmbattle();                           // asks the view for the scene
  virtual void SetUpHero(LHeroBattle& /*hero*/) {}       // a hero has been built
  virtual void OnHerosCreated(const CreateHeroInfo&) {}  // the view has built them
  virtual void SetBuffByFireBefore();                    // buffs that a wave starts with
  virtual int GetBgImgId() const;
  virtual int GetBgMusicId() const;
  virtual Enum_Result_Type ResultOfQuit() const { return Enum_Result_Type::Failure; }
  virtual bool IsAgainstPlayers() const { return false; }
  virtual void FillResult(BattleResultData& result) const;

  // A battle against teams from the server, one for each wave; own heroes from the first place on.
  void BeginAgainstTeams(const LLevelTypeConfig& levelType, const std::vector<int>& heroes,
                         std::vector<std::vector<HeroRecordPtr>> enemies, BattleResultCallback onResult);
  EmbattleInfo MakeEmbattleInfo(ENUM_BattleMode mode) const;
  void GrantBuff(int firstPos, int lastPos, int buff, double milliseconds, int lv);

  const LLevelConfig* m_LevelCfg = nullptr;  // none for battles without a level
  const LLevelTypeConfig* m_LevelTypeCfg = nullptr;
  std::map<int, int> m_SaveHeroList;                     // own places and their heroes
  std::vector<std::vector<HeroRecordPtr>> m_EnemyHeros;  // teams from the server, by wave
  int m_TimeDuration = 0;                                // whole seconds of the last wave

 private:
  // Set-up.
  void BeginLevel(const LLevelConfig& level, std::map<int, int> heroes, BattleResultCallback onResult);
  void Begin(const LLevelTypeConfig& levelType, std::map<int, int> heroes, int waves, BattleResultCallback onResult);
  void OnEmBattleComplete();
  void CheckAutoFight();
  void CreateHeros();
  void CreateEnemys();
  void RequestHeros(CreateHeroInfo request, std::function<void()> onCreated);
  // Waves.
  void StartBattle();
  void FireFlight();
  void UseHaloSkill();
  void OnBattleStart();
  void OnBattleStop();
  void OnTimeOut();
  void OnHeroDead(int pos);
  void EndWave(bool won);
  void OnHalfwayQuit();
  void OnBattlePause();
  void OnBattleNext();
  // End.
  void CloseLevelBattle(Enum_Result_Type result);
  void Finish(Enum_Result_Type result, const std::string& report);
  void EventUnbind();
  int CalculateStar() const;
  bool EarnsStar(const StarCondition& condition) const;
  double TimeOutSeconds() const;
  std::string GetJsonOnBattleFinish(Enum_Result_Type result) const;

  std::map<int, HeroRecordPtr> m_OwnRecords;  // of the guide's first battle
  BattleResultCallback m_CallbackOnResult;
  std::unique_ptr<LBattleWave> m_BattleWave;  // while the battle runs; its absence marks a closed one
  bool m_InProgress = false;
  bool m_BattleGotResult = false;  // the wave has stopped
  host::Timer m_TimeOutTimer;
  host::Timer m_BattleDelayTime;  // between the last death and the end of the wave
  host::Timer m_FinishTimer;
  TimerList m_Handles;  // of a wave's start
  std::vector<Listener> m_Listeners;
  Listener m_CreateListener;
};
