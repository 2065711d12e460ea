#include "Manager/BattleView/BattleTexts.h"

#include <algorithm>

#include "Battle/BattleEnums.h"
#include "Framework/FWFacade.h"
#include "Manager/BattleView/BattlePoints.h"
#include "Manager/ObjectPoolManager.h"
#include "Manager/Texts.h"

using host::Node;

namespace {
constexpr std::string_view Pool = "ColorTest";
constexpr double FadeSeconds = 0.3;

// Numbers go up from the hero's point; words go down, those of buffs from a line higher.
constexpr BattleTexts::Kind Numbers{.Column = 0, .FirstLine = 0, .Top = 0, .Step = 38, .Seconds = 1};
constexpr BattleTexts::Kind Notices{.Column = 1, .FirstLine = 1, .Top = 30, .Step = -30, .Seconds = 1};
constexpr BattleTexts::Kind BuffWords{.Column = 1, .FirstLine = 0, .Top = 30, .Step = -30, .Seconds = 3, .Once = true};
}  // namespace

void BattleTexts::Show(int pos, Enum_Battle_Hint_Type kind, const std::string& value) {
  switch (kind) {
    case Enum_Battle_Hint_Type::Dodge:
      return Rise(pos, Notices, "wenben/NotHit", Tid("TID_Des_Battle_0002"));
    case Enum_Battle_Hint_Type::NotHit:
      return Rise(pos, Notices, "wenben/NotHit", Tid("TID_Des_Battle_0003"));
    case Enum_Battle_Hint_Type::Kill:
      return Rise(pos, Notices, "wenben/Kill", Tid("TID_Des_Battle_0004"));
    case Enum_Battle_Hint_Type::Deceleration:
      return Rise(pos, Notices, "wenben/Deceleration", Tid("TID_Buff_Name_1000"));
    case Enum_Battle_Hint_Type::Immune:
      return Rise(pos, Numbers, "shuzi/Hurt", Tid("TID_Des_Battle_0007"));
    case Enum_Battle_Hint_Type::Energy:
      return Rise(pos, Notices, "wenben/Kill", value);
    case Enum_Battle_Hint_Type::Hurt:
      return Rise(pos, Numbers, "shuzi/Hurt", value);
    case Enum_Battle_Hint_Type::Crit:
      return Rise(pos, Numbers, "shuzi/Crit", value);
    case Enum_Battle_Hint_Type::Heal:
      return Rise(pos, Numbers, "shuzi/Recovery", value);
  }
}

void BattleTexts::ShowBuff(int pos, const std::string& text, int colour) {
  if (colour == 1 || colour == 2) Rise(pos, BuffWords, colour == 1 ? "wenben/NotHit" : "wenben/Deceleration", text);
}

// It appears on real time, also while an ultimate holds the battle, and fades on game time.
void BattleTexts::Rise(int pos, const Kind& kind, std::string_view element, const std::string& text) {
  auto& lines = m_Lines.at(pos)[kind.Column];
  auto line = kind.Once ? std::ranges::find(lines, text, &Line::Text) : lines.end();
  if (line == lines.end())  // a free one, or that of the oldest text
    line = std::ranges::min_element(lines.begin() + kind.FirstLine, lines.end(), {}, &Line::Order);
  line->Words.SetActive(false);
  ObjectPoolManager& pool = GetMgr(mgr_name::ObjPool);
  const Node shown = pool.GetObjsByGroup(Pool, Pool, m_Form);
  shown.SetParent(m_Points.TextParent(pos));
  shown.SetPos({0, kind.Top + kind.Step * static_cast<double>(line - lines.begin())});
  const Node words = shown.Find(element);
  words.SetText(text);
  words.SetOpacity(1);
  words.SetActive(false);  // on again, its motion plays from the start
  words.SetActive(true);
  *line = {++m_Count, text, words};
  m_Timers.Add(host::Clock::Game, kind.Seconds - FadeSeconds,
               [words] { words.FadeTo(0, FadeSeconds, host::Clock::Game); });
  m_Timers.Add(host::Clock::Game, kind.Seconds, [&pool, shown, words, line] {
    if (line->Words == words) *line = {};
    words.StopTweens();
    pool.PutObjsInGroup(Pool, Pool, shown);
  });
}
