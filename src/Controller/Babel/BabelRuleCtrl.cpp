#include "UIScripts/RulesScreen.h"

namespace {

// The rules of the tower.
class BabelRuleCtrl : public RulesPage {
 public:
  using RulesPage::RulesPage;

  void OnPostLoad() override {
    constexpr int TowerRules = 8;
    ShowRules(TowerRules);
  }
};

}  // namespace

REGISTER_SCREEN(BabelRuleCtrl, BabelRule);
