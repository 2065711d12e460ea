#include "UIScripts/RulesScreen.h"

namespace {

// The rules of both boards.
class ExpeditionRuleCtrl : public RulesPage {
 public:
  using RulesPage::RulesPage;

  void OnPostLoad() override {
    Show(1);
    After(0.2, [this] { m_View.Content.Parent().SetScrollOn(false, m_View.Content.Size().y > 720); });
  }

 protected:
  void Show(int description) {
    ShowRules(description);
    m_View.Title.SetText(Tid("TID_UI_ExpeditionRule_0001"));
  }
  void CloseSilentlyAndAtOnce() {
    m_View.BGBut.OnPress([this] { Close(); });
  }
};

// The copy of them that the timed board has for itself.
class CleanRuleCtr : public ExpeditionRuleCtrl {
 public:
  using ExpeditionRuleCtrl::ExpeditionRuleCtrl;

  void OnPostLoad() override {
    Show(5);
    CloseSilentlyAndAtOnce();
  }
};

// The same pop-up with nothing in it.
class CleanStageRewardCtr : public ExpeditionRuleCtrl {
 public:
  using ExpeditionRuleCtrl::ExpeditionRuleCtrl;

  void OnPostLoad() override {
    m_View.Title.Parent().SetActive(false);
    CloseSilentlyAndAtOnce();
  }
};

}  // namespace

REGISTER_SCREEN(ExpeditionRuleCtrl, ExpeditionRule);
REGISTER_SCREEN(CleanRuleCtr, CleanRule);
REGISTER_SCREEN(CleanStageRewardCtr, CleanStageReward);
