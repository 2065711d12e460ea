#include <algorithm>

#include "Common/TextTools.h"
#include "Common/TimeText.h"
#include "Data/LDataManager.h"
#include "Excels/ActivityTables.h"
#include "Excels/Formulas/SignIns.h"
#include "Excels/ItemTables.h"
#include "Excels/Table.h"
#include "Manager/Widgets.h"
#include "SignActivityProto.pb.h"
#include "View/Event/DailySignOnPanel.h"

namespace {

// The month's sign-ins: the n-th one earns the n-th cell, whatever its date, and seven earn a bonus.
class DailySignOnCtrl : public EventPage<DailySignOnPanel> {
 public:
  using EventPage::EventPage;

 private:
  enum SignType { Today = 1, Bonus = 2 };  // of the request, and of the table's rows
  enum class State { Locked, Claimable, Claimed };
  static constexpr int BonusAt = 7;

  void Fill() override { Refresh(true); }

  void Draw() override {
    m_View.Point_Item.DestroyChildren();
    m_View.Content.DestroyChildren();
    const auto sign = DetailsAs<SignActivity>();
    const DateText date = YearToClock(sign.currentDate);
    const int year = formula::SignInYear(static_cast<int>(ToNumber(date.year).value_or(0)));
    const auto month = ToNumber(date.month);
    const LActivitySignInConfig* bonus = nullptr;
    for (const LActivitySignInConfig& row : Game().GetActivitySignInTable()) {
      if (row.Year != year || row.Month != month) continue;
      if (row.Type == Bonus) bonus = &row;
      if (row.Type == Today) AddCell(m_View.Content, row, DayState(sign, row.Times)).Find("Day").SetText(row.Times);
    }
    m_View.Content.SortChildrenByNumber();
    if (bonus) AddCell(m_View.Point_Item, *bonus, BonusState(sign));
    m_View.Point_Icon.SetFill(static_cast<double>(sign.monthlySign) / BonusAt);
    m_View.Count.SetText(host::Format("%d/%d", std::min(sign.monthlySign, BonusAt), BonusAt));
    if (sign.dailySign > 20 || (sign.dailySign == 20 && sign.monthlySignTake == 1))
      m_View.Scroll.SetScrollPos({0, m_View.Content.Size().y - m_View.Scroll.Size().y});
  }

  static State DayState(const SignActivity& sign, int times) {
    if (times <= sign.dailySign) return State::Claimed;
    return times - 1 == sign.dailySign && sign.dailySignTake != 1 ? State::Claimable : State::Locked;
  }

  static State BonusState(const SignActivity& sign) {
    if (sign.monthlySign < BonusAt) return State::Locked;
    return sign.monthlySign == BonusAt && sign.monthlySignTake != 1 ? State::Claimable : State::Claimed;
  }

  Node AddCell(Node parent, const LActivitySignInConfig& row, State state) {
    const LItemConfig& item = Game().GetItemConfigByID(row.Award.Id);
    const Node cell = AddRow(m_View.ItemPrefabs, parent, std::to_string(row.Times));
    GetMgr(mgr_name::PrefabManager).SetQualityLevel_111_130ByItem(cell.Find("imgBack"), item.QualityLevel);
    SetSprite(cell.Find("eq"), item.ItemIcon);
    cell.Find("Text").SetText(row.Award.Count);
    cell.Find("GotTips").SetActive(state == State::Claimed);
    cell.Find("CanGetTips").SetActive(state == State::Claimable);
    if (state == State::Claimable)
      cell.Find("But").OnPress([this, &row] { SignIn(row); });
    else
      cell.Find("But").SetHook(
          {[cell, &row] { OpenWindow(NItemData{row.Award.Id, cell}); }, [](bool) { TheUI().CloseTipSoon(); }, {}});
    return cell;
  }

  void SignIn(const LActivitySignInConfig& row) {
    PlaySound(sound::Press);
    tutorial::SignActivityRequest request;
    request.set_signtype(row.Type);
    Ask(request, [this, &row] { Reward({{row.Award.Id, row.Award.Count}}); });
  }
};

}  // namespace

REGISTER_SCREEN(DailySignOnCtrl, DailySignOn);
