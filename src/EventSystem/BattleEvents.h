#pragma once
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "Common/Records/BattleUIData.h"
#include "EventSystem/Event.h"
#include "EventSystem/SharedEnums.h"

// Events of the battle: the modes, the heroes, their buffs and bullets, the battle view and its controls meet through
// these alone. Nearly every event of a hero begins with its position.

// A position is a place from 1 to 10: 1 to 5 stand on the own side, 6 to 10 on the enemy's.
inline constexpr int SidePlaces = 5, BattlePlaces = 2 * SidePlaces, FirstEnemyPlace = SidePlaces + 1;
constexpr bool IsOwnPlace(int pos) { return pos <= SidePlaces; }

struct HeroRecord;
struct LBuffConfig;
struct LLevelTypeConfig;
struct DamageStatistics;
enum class Enum_Battle_Hint_Type : int;

// A hero as the server describes it.
using HeroRecordPtr = std::shared_ptr<const HeroRecord>;
using BattleCallback = std::function<void(bool accepted)>;

// ---- Set-up and flow ----

// What the view and the sounds load before a battle.
struct EmbattleInfo {
  ENUM_BattleMode BattleMode = ENUM_BattleMode::PVE;
  std::map<int, int> heroIds;  // own places and the hero on each
  const LLevelTypeConfig* levelTypeCfg = nullptr;
  std::vector<int> monsterIds;                  // of all waves, zeros included; none against server-sent enemies
  std::vector<HeroRecordPtr> theEnemyHeroList;  // server-sent enemies of all waves
  std::map<int, HeroRecordPtr> heroData;        // own heroes of the guide's first battle, by place
  int backgroundRes = 0;                        // of a battle without a level
  std::vector<int> buffIds;                     // that its waves start with
};
inline const Event<const EmbattleInfo&> EVENT_BATTLE_EMBATTLE{"Battle_Embattle"};
inline const Event<const EmbattleInfo&> EVENT_BATTLE_EMBATTLE_EXPEDITION{"Battle_Embattle_Expedition"};
inline const Event<const EmbattleInfo&> EVENT_BATTLE_EMBATTLE_PVP_FROMPVE{"Battle_Embattle_PVP_FromPVE"};
inline const Event<const EmbattleInfo&> EVENT_BATTLE_EMBATTLE_PVP_DUOBAO{"Battle_Embattle_PVP_Duobao"};
// The replay of a battle report: the heroes of both sides, by place.
struct ReplayEmbattleInfo {
  const LLevelTypeConfig* levelTypeCfg = nullptr;
  std::map<int, HeroRecordPtr> heroAndEnemyData;
};
inline const Event<const ReplayEmbattleInfo&> EVENT_BATTLE_EMBATTLE_PVP{"Battle_Embattle_PVP"};
// The sound manager's share of the set-up is done; the view waits for it beside its own loads.
inline const Event<> EVENT_BATTLE_VOICES_READY{"Battle_Voices_Ready"};
// The view's answer to all of them: scene and sounds are loaded.
inline const Event<> EVENT_BATTLE_EMBATTLE_COMPLETE{"Battle_Embattle_Complete"};

// Bodies that the view shall build: ids of heroes or monsters in the order of the positions, or server records.
struct CreateHeroInfo {
  std::vector<int> positions;
  std::vector<int> ids;                     // empty when the heroes come from the server
  std::vector<HeroRecordPtr> serverHeros;   // in the order of the positions; else empty
  std::map<int, HeroRecordPtr> ownRecords;  // of the guide's first battle, by place; else empty
};
// Only before EVENT_BATTLE_START, which wakes them all: who enters a fight that is on neither strikes nor falls.
inline const Event<const CreateHeroInfo&> EVENT_BATTLE_CREATEHERO{"Battle_CreateHero"};
// The view's answer, when all are built: the positions of the request.
inline const Event<const std::vector<int>&> EVENT_BATTLE_CREATEHERO_COMPLETE{"Battle_CreateHero_Complete"};

inline const Event<> EVENT_BATTLE_INIT{"Battle_Init"};
// The wave's time limit in seconds.
inline const Event<double> EVENT_BATTLE_START{"Battle_Start"};
inline const Event<> EVENT_BATTLE_STOP{"Battle_Stop"};
inline const Event<> EVENT_BATTLE_STOP_DONE{"Battle_Stop_Done"};
// Paused.
inline const Event<bool> EVENT_BATTLE_PAUSE{"Battle_Pause"};
// The battle is over and its view goes.
inline const Event<> EVENT_BATTLE_FINISH{"Battle_Finish"};
// A wave is won and another follows: the view shows the control that leads on, and answers with Next.
inline const Event<> EVENT_CREATE_NEXT_BATTLE{"Create_Next_Battle"};
inline const Event<> EVENT_BATTLE_NEXT{"Battle_Next"};
// The player leaves the battle.
inline const Event<> EVENT_BATTLE_HALFWAY_QUIT{"Battle_Halfway_Quit"};
// Wave, number of waves, world boss, resource id of the background, voice id of the music.
inline const Event<int, int, bool, int, int> EVENT_UI_REFRESH_BATTLE_COUNT{"UI_Refresh_Battle_Count"};
// Auto mode on.
inline const Event<bool> EVENT_BATTLE_AUTOMATIC{"Battle_Automatic"};
inline const Event<bool> EVENT_BATTLE_AUTOMATIC_NOTIFY_HERO{"Battle_Automatic_Notify_Hero"};
// Position of a hero that would cast by itself now.
inline const Event<int> EVENT_BATTLE_AUTOMATIC_FREED{"Battle_Automatic_Freed"};
// Damage totals by position, won, against players.
inline const Event<const std::map<int, DamageStatistics>&, bool, bool> EVENT_BATTLE_RESULT_STATISTICS{
    "Battle_Result_Statistics"};
// Position of the killer.
inline const Event<int> EVENT_UI_Kill_REWARD{"UI_Kill_Reward"};
// The skill buttons take no taps.
inline const Event<bool> EVENT_KILLSKILL_BANALL{"KillSkill_BanAll"};
// Show the battle's controls.
inline const Event<bool> EVENT_BATTLEUI_SHOW{"BattleUI_Show"};
// Position of the freezing hero, freeze on.
inline const Event<int, bool> EVENT_FREEZE_GLOBLE{"Freeze_Globle"};
inline const Event<> EVENT_FREEZE_RELEASE{"Freeze_Release"};
// Position, false.
inline const Event<int, bool> EVENT_ANIMATION_FREEZE{"Animation_Freeze"};

// ---- Heroes ----

struct HeroHealthInfo {
  int posID = 0;
  double oldValue = 0;
  double newValue = 0;
  double maxValue = 0;
  bool isCrit = false;
  double points = 0;    // as asked for, below 0 for damage
  int attackerPos = 0;  // 0 none
  bool isAdd = false;   // healing
};
inline const Event<const HeroHealthInfo&> EVENT_HERO_HEALTH{"Hero_Health"};
// The floating number: the same, spaced out.
inline const Event<const HeroHealthInfo&> EVENT_HERO_HEALTH_TEXT{"Hero_Health_Text"};
// Position, old energy, new energy, maximum energy.
inline const Event<int, double, double, double> EVENT_HERO_ENERGY{"Hero_Energy"};
// Position, number shown.
inline const Event<int, int> EVENT_HERO_ENERGY_TEXT{"Hero_Energy_Text"};
// Position of an own hero whose ultimate was accepted.
inline const Event<int> EVENT_HERO_ENERGY_REMOVE{"Hero_Energy_Remove"};
// Position, trigger gauge, its maximum.
inline const Event<int, double, double> EVENT_HERO_SPENERGY{"Hero_SPEnergy"};
// Positions, animation trigger (Enum_AnimTrigger or a skill's own).
inline const Event<const std::vector<int>&, const std::string&> EVENT_HERO_PLAYANIMATION{"Hero_PlayAnimation"};
// Position.
inline const Event<int> EVENT_HERO_BEATEN{"Hero_Beaten"};
// Position, seconds of dying.
inline const Event<int, double> EVENT_HERO_DIE{"Hero_Die"};
// Position.
inline const Event<int> EVENT_HERO_DEAD{"Hero_Dead"};
inline const Event<int> EVENT_HERO_Destroy{"Hero_Destroy"};
// Position, share of the maximum health.
inline const Event<int, double> EVENT_HERO_REVIVE{"Hero_Revive"};
// Position, begun, perfect banishment.
inline const Event<int, bool, bool> EVENT_HERO_BANISH{"Hero_Banish"};
// Position, only the hero itself may take it as a target.
inline const Event<int, bool> EVENT_NOTARGET_BUTSELF{"NoTarget_ButSelf"};

// ---- Action bar ----

// Hero id, position.
inline const Event<int, int> EVENT_CREATE_SLIDER{"Create_Slider"};
// Position, icon argument (1).
inline const Event<int, int> EVENT_SLIDER_OVER{"Slider_Over"};

// How a hero's head runs along the action bar. The bar shows min(CardActForce / StageAP * RatioToTal + BaseValueToTal,
// 1) and moves CardActForce on by the points per second times (1 + BuffAccelerate). An absent field keeps its value.
struct SpellData {
  std::optional<double> StageAP;
  std::optional<double> BuffAccelerate;  // -1 holds the bar, -9 runs it back
  std::optional<double> CardActForce;
  std::optional<double> realityAddSpeed;
  std::optional<double> BaseValueToTal;
  std::optional<double> RatioToTal;
  std::optional<bool> IsKillSkill;  // on real time
};
// Position, the bar.
inline const Event<int, const SpellData&> EVENT_REFRESH_SPELL_DATA{"Refresh_Spell_Data"};
// Position, action points, the skill's points, base value (0), ratio (0.76): placed without motion.
inline const Event<int, double, double, double, double> EVENT_SET_SPELL_DATA{"Set_Spell_Data"};
// Position, resource id of the mark on the head (60102003 or 60102004), created.
inline const Event<int, int, bool> EVENT_SLIDERICON_CREATE{"SliderIcon_Create"};
// Position, resource id of the flash (60102000 or 60102001).
inline const Event<int, int> EVENT_SLIDERICON_ONSKILLBREAK{"SliderIcon_OnSkillBreak"};

// ---- Skills ----

// Position, ready.
inline const Event<int, bool> EVENT_UNIQUESKILL_READY{"UniqueSkill_Ready"};
inline const Event<int, bool> EVENT_USE_THE_SKILL_READY{"Use_The_Skill_Ready"};
// A tap on the button of the ultimate or of the trigger skill: position, gets whether the hero casts it.
inline const Event<int, const BattleCallback&> EVENT_UNIQUESKILL_START{"UniqueSkill_Start"};
inline const Event<int, const BattleCallback&> EVENT_USE_THE_SKILL_START{"Use_The_Skill_Start"};
// Position, ultimate.
inline const Event<int, bool> EVENT_SKILL_ATTACK_START{"Skill_Attack_Start"};
// Position.
inline const Event<int> EVENT_SKILL_ATTACK_COMPLETE{"Skill_Attack_Complete"};
// Position, ultimate, seconds, the ultimate's black screen.
inline const Event<int, bool, double, bool> EVENT_SKILL_FREEZE_START{"Skill_Freeze_Start"};
// Position, ultimate, the ultimate's black screen.
inline const Event<int, bool, bool> EVENT_SKILL_FREEZE_COMPLETE{"Skill_Freeze_Complete"};
// Hero id, position.
inline const Event<int, int> EVENT_SKILL_SPELL_START{"Skill_Spell_Start"};
// Position.
inline const Event<int> EVENT_SKILL_SPELL_COMPLETE{"Skill_Spell_Complete"};
inline const Event<int> EVENT_SKILL_BREAK_START{"Skill_Break_Start"};
// Position, action points to take from the charge.
inline const Event<int, double> EVENT_SKILL_ADDSPELLTIME{"Skill_AddSpellTime"};
// Position.
inline const Event<int> EVENT_SKILL_BAN{"Skill_Ban"};
inline const Event<int> EVENT_SKILL_UNBAN{"Skill_Unban"};

// ---- Buffs, effects and texts ----

struct BuffEffectInfo {
  int buffID = 0;
  int effectID = 0;  // the body effect, 0 none
  int iconOnSlider = 0;
  bool ignoreDie = true;  // false for the effect on the buff's caster
  int relevantPos = 0;    // for the effect on the caster: the holder
};
// Position, what to show.
inline const Event<int, const BuffEffectInfo&> EVENT_BUFF_CREATE{"Buff_Create"};
// Position, buff id, icon on the action bar.
inline const Event<int, int, int> EVENT_BUFF_CLOSE{"Buff_Close"};

// The arrow of a raised or lowered attribute.
struct PropertyBuffInfo {
  int heroPos = 0;
  int buffID = 0;
  int iconPath = 0;
  int iconOnSlider = 0;
  bool isCreate = false;
  int buffIconSequence = 99;
};
inline const Event<const PropertyBuffInfo&> EVENT_BUFF_PROPERTY_CREATE{"Buff_Property_Create"};
// Position, the buff that changes the body.
inline const Event<int, const LBuffConfig&> EVENT_BUFF_SHEEP_START{"Buff_Sheep_Start"};
inline const Event<int, const LBuffConfig&> EVENT_BUFF_SHAPESHITING_START{"Buff_ShapeShiting_Start"};
// Position.
inline const Event<int> EVENT_BUFF_SHEEP_END{"Buff_Sheep_End"};
inline const Event<int> EVENT_BUFF_SHAPESHITING_END{"Buff_ShapeShiting_End"};
inline const Event<int> EVENT_BUFF_STONE_STATUS_START{"Buff_Stone_Status_Start"};
inline const Event<int> EVENT_BUFF_STONE_STATUS_END{"Buff_Stone_Status_End"};
inline const Event<int> EVENT_BUFF_DIZZINESS_START{"Buff_Dizziness_Start"};
inline const Event<int> EVENT_BUFF_DIZZINESS_END{"Buff_Dizziness_End"};
inline const Event<int> EVENT_BUFF_EXILE_START{"Buff_Exile_Start"};
inline const Event<int> EVENT_BUFF_EXILE_END{"Buff_Exile_End"};
inline const Event<int> EVENT_BUFF_EBTIRELYBANISHED_START{"Buff_EbtirelyBanished_Start"};
inline const Event<int> EVENT_BUFF_EBTIRELYBANISHED_END{"Buff_EbtirelyBanished_End"};
inline const Event<int> EVENT_BUFF_BANSKILL_START{"Buff_BanSkill_Start"};
inline const Event<int> EVENT_BUFF_BANSKILL_END{"Buff_BanSkill_End"};
// Position, show the shield's bar.
inline const Event<int, bool> EVENT_BUFFSHIELD_HPBAR_CREATE{"BuffShield_HPBar_Create"};
// Position, shield left, its maximum.
inline const Event<int, double, double> EVENT_BUFFSHIELD_HPBAR_UPDATE{"BuffShield_HPBar_Update"};
// Position, text, colour (1 blue, 2 orange).
inline const Event<int, const std::string&, int> EVENT_SHOW_TEXT{"Show_Text"};
// Position, hint.
inline const Event<int, Enum_Battle_Hint_Type> EVENT_CREATE_BATTLE_HINT{"Create_Battle_Hint"};

struct EffectInfo {
  int posID = 0;                     // the hero it belongs to, or g_EffectPosID for the whole scene
  int resID = 0;                     // 0 shows nothing
  int attackerPos = 0;               // 0: the hero it belongs to
  int attachPoint = 0;               // for effects whose sender names it
  bool isUniqueSkill = false;        // ignores the time scale
  std::optional<double> lifeTime{};  // else the resource's own
  bool ignoreTimeScale = false;
  bool isMirror = false;
};
inline const Event<const EffectInfo&> EVENT_EFFECTS_CREATE{"Effects_Create"};
// Position, resource id.
inline const Event<int, int> EVENT_EFFECTS_DESTROY{"Effects_Destroy"};
// Position.
inline const Event<int> EVENT_EFFECTS_DESTROY_BY_HERO_POSID{"Effects_Destroy_By_Hero_PosID"};
