#include "UIScripts/RulesScreen.h"

namespace {

// The rules of hunt and snatch.
class HuntingRuleCtrl : public RulesPage {
 public:
  using RulesPage::RulesPage;

  void OnPostLoad() override { ShowRules(3); }
};

}  // namespace

REGISTER_SCREEN(HuntingRuleCtrl, HuntingRule);
