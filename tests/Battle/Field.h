#pragma once
#include <memory>

#include "Battle/BattleState.h"
#include "Battle/Buff/LBuffManager.h"
#include "Battle/Hero/LHeroBattle.h"
#include "Battle/LBattleBase.h"
#include "Excels/SkillTables.h"
#include "Host/Random.h"
#include "Kit/Kit.h"

// A battlefield with whom the test puts there, and no waves.
class Field : public LBattleBase {
 public:
  static std::shared_ptr<Field> Make() {
    auto field = std::make_shared<Field>();
    field->MakeCurrent();
    return field;
  }
  LHeroBattle& Put(int pos, CardProperty card = Card({})) {
    m_Heros[pos] = std::make_shared<LHeroBattle>(std::move(card), pos);
    return *m_Heros[pos];
  }
  void Record() { m_HeroSteps = true; }
  static CardProperty Card(std::vector<int> gems = {}) {
    CardProperty card;
    card.GemstoneSuitList = std::move(gems);
    card.Id = 1001;
    card.HealthMax = 1000;
    card.EnergyMax = 1000;
    card.PA = 100;
    card.LV = 10;
    return card;
  }
};

class FieldTest : public kit::GameTest {
 protected:
  FieldTest() {
    host::SeedRandom(1);
    GlobleBattleState = Enum_Battlefield_Type::Start;
  }
  ~FieldTest() override {
    EVENT_BATTLE_FINISH();  // the field outlives the test, and its heroes would go on listening
    GlobleBattleState = Enum_Battlefield_Type::Over;
  }
  std::shared_ptr<Field> field = Field::Make();
};
