#include "Excels/LoadTable.h"
#include "Excels/SkillTables.h"

// [talent or class, …], [{Probability, HurtMultiple}] or {EnemyBuff, OwnBuff}.
void Read(TableText& text, BulletTypeParam& param) {
  if (text.TakeNil()) return;
  const char* mark = text.Mark();
  text.Expect('{');
  const bool isList = text.Sees('[');
  text.Back(mark);
  if (!isList)
    Read<BulletTypeParam>(text, param);
  else if (IsListOfRecords(text))
    Read(text, param.Chances);
  else
    Read(text, param.Values);
}

// One record, or the list of an exploding shield's bullets.
void Read(TableText& text, BuffEffectParam& param) {
  if (IsListOfRecords(text))
    Read(text, param.Bullets);
  else
    Read<BuffEffectParam>(text, param);
}

template const Table<LBuffConfig>& LoadTable(std::string_view);
template const Table<LBuffPropertyConfig>& LoadTable(std::string_view);
template const Table<LBulletConfig>& LoadTable(std::string_view);
template const Table<LSkillConfig>& LoadTable(std::string_view);
template const Table<LSkillUpgradeConfig>& LoadTable(std::string_view);
