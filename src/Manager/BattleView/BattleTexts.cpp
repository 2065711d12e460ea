#include "Manager/BattleView/BattleTexts.h"

#include "Battle/BattleEnums.h"
#include "Framework/FWFacade.h"
#include "Manager/BattleView/BattlePoints.h"
#include "Manager/ObjectPoolManager.h"
#include "Manager/Texts.h"

using host::Node;

namespace {
constexpr std::string_view Pool = "ColorTest";
}

void BattleTexts::Show(int pos, Enum_Battle_Hint_Type kind, const std::string& value) {
  switch (kind) {
    case Enum_Battle_Hint_Type::Dodge:
      return Rise(pos, 0, 1, "wenben/NotHit", Tid("TID_Des_Battle_0002"));
    case Enum_Battle_Hint_Type::NotHit:
      return Rise(pos, 0, 1, "wenben/NotHit", Tid("TID_Des_Battle_0003"));
    case Enum_Battle_Hint_Type::Kill:
      return Rise(pos, 0, 1, "wenben/Kill", Tid("TID_Des_Battle_0004"));
    case Enum_Battle_Hint_Type::Deceleration:
      return Rise(pos, 0, 1, "wenben/Deceleration", Tid("TID_Buff_Name_1000"));
    case Enum_Battle_Hint_Type::Immune:
      return Rise(pos, 0, 1, "shuzi/Hurt", Tid("TID_Des_Battle_0007"));
    case Enum_Battle_Hint_Type::Energy:
      return Rise(pos, 0, 1, "wenben/Kill", value);
    case Enum_Battle_Hint_Type::Hurt:
      return Rise(pos, 0, 1, "shuzi/Hurt", value);
    case Enum_Battle_Hint_Type::Crit:
      return Rise(pos, 0, 1, "shuzi/Crit", value);
    case Enum_Battle_Hint_Type::Heal:
      return Rise(pos, 0, 1, "shuzi/Recovery", value);
  }
}

void BattleTexts::ShowBuff(int pos, const std::string& text, int colour) {
  if (colour == 1 || colour == 2) Rise(pos, 30, 3, colour == 1 ? "wenben/NotHit" : "wenben/Deceleration", text);
}

void BattleTexts::Rise(int pos, double height, double seconds, std::string_view element, const std::string& text) {
  ObjectPoolManager& pool = GetMgr(mgr_name::ObjPool);
  Node shown = pool.GetObjsByGroup(Pool, Pool, m_Form);
  shown.SetParent(m_Points.TextParent(pos));
  shown.SetPos({0, height});
  Node words = shown.Find(element);
  words.SetText(text);
  words.SetOpacity(1);
  words.SetActive(false);  // on again, its motion plays from the start
  words.SetActive(true);
  m_Timers.Add(host::Clock::Game, seconds, [&pool, shown] { pool.PutObjsInGroup(Pool, Pool, shown); });
}
