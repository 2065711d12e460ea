#include "Controller/LiangJin/LiangJinCtrl.h"

#include <charconv>
#include <initializer_list>
#include <optional>
#include <utility>

#include "Common/TimeText.h"
#include "Data/CurrencyItems.h"
#include "Data/LDataManager.h"
#include "Data/NewAttempts.h"
#include "Data/OpenErrorDesPanel.h"
#include "Excels/Formulas/Draws.h"
#include "Excels/HeroTables.h"
#include "Excels/ItemTables.h"
#include "Excels/ShopTables.h"
#include "Host/Json.h"
#include "LuckyDrawGetInfoProto.pb.h"
#include "LuckyDrawProto.pb.h"
#include "Manager/Widgets.h"
#include "UIScripts/CurrencyBar.h"

namespace {

enum DrawType { Element = 1, Sage, Platinum };

std::string FormatDownTime(int64_t seconds) {
  if (seconds <= 0) return {};
  const Duration left = DayToClock(static_cast<double>(seconds));
  return Tid("TID_Des_LuckyDraw_0003", left.days, left.hours);
}

// The resource id at the head of a JSON list, written as a number or as a text.
std::optional<int> LimitedCover(const std::string& heroIds) {
  const host::Json list = host::TryReadJson(heroIds);
  if (!list.is_array() || list.empty()) return {};
  const std::string text = list[0].is_string() ? list[0].get<std::string>() : list[0].dump();
  int id = 0;
  std::from_chars(text.data(), text.data() + text.size(), id);
  if (id <= 0 || !host::Guard([id] { Game().GetResConfigByID(id); })) return {};
  return id;
}

}  // namespace

void LiangJinCtrl::OnPostLoad() {
  GateOpening([this] { ReportReady(); });
  LeaveOn(m_View.m_FanHui);
  OnTap(m_View.m_BtnYi, [this] { ChouYi(); });
  OnTap(m_View.m_BtnShi, [this] { ChouShi(); });
  OnTap(m_View.m_BtnYiLan, [this] { OpenAbove(m_Pool); });
  BindReveal(m_View.m_YiCi, [this] { ChouYi(true); });
  BindReveal(m_View.m_ShiCi, [this] { ChouShi(); });
  for (const Node pays : {m_View.m_BtnYi, m_View.m_BtnShi, m_View.m_YiCi.Again, m_View.m_ShiCi.Again})
    pays.SetCareful();

  if (const int type = Data<LiangJinData>().Index) Game().SetLiangJinType(type);
  m_Index = Game().ReturnLiangJinType();
  m_Pool = {m_Index};
  Changed();
  Listen(EVENT_NEW_DATE, [this] {
    if (m_View.m_Content.Active()) GetLuckyDrawGetInfo();  // the days that are left
  });
  GetLuckyDrawGetInfo();
}

void LiangJinCtrl::HideSession(const UICommonHandler* handler) {
  PlayMusic(music::Home);
  if (!m_View.m_Content.Active()) MoveBack(UISessionID::MainPage);  // closed in the middle of a reveal
  Screen::HideSession(handler);
}

void LiangJinCtrl::Changed() {
  const LLuckyDrawConfig& draw = Game().GetLuckyDrawConfigByID(m_Index);
  if (m_Index == Platinum)
    SetCurrency(Wealth::None, Wealth::LianJinGem1, Wealth::LianJinGem2);
  else
    SetCurrency(Wealth::None, Wealth::None, m_Index == Element ? Wealth::MatrixItem : Wealth::SMatrixItem);
  for (const auto& type : m_View.Types)
    for (const Node part : {type.BG, type.Img, type.Title, type.EventTime, type.ShiCiTips})
      part.SetActive(&type == &Widgets());
  Widgets().Title.Find("Text").SetText(Tid("TID_Data_LuckyDrawTitle" + std::to_string(m_Index)));
  ShowTimeLeft();

  const auto showCost = [&](int times, std::initializer_list<Node> labels) {
    const ItemCount cost = draw.CostOf(times);
    for (const Node label : labels) {
      SetCostTypeIconByItem(label.Find("Icon"), cost.Id);
      label.Find("Text").SetText(m_Index == Platinum ? 1 : cost.Count);
    }
  };
  showCost(1, {m_View.m_YiCiCost, m_View.m_YiCi.Cost});
  showCost(10, {m_View.m_ShiCiCost, m_View.m_ShiCi.Cost});
}

void LiangJinCtrl::GetLuckyDrawGetInfo() {
  tutorial::LuckyDrawGetInfoRequest request;
  request.set_luckydrawtype(m_Index);
  const auto show = [this](const auto& answer) {
    const int cover = LimitedCover(answer.heroids()).value_or(Game().GetLuckyDrawConfigByID(m_Index).Cover);
    newObjectSetParent(cover, Widgets().Img, true);
    m_Pool.HeroIdList.assign(answer.heroidlist().begin(), answer.heroidlist().end());
    m_Pool.DownTime = FormatDownTime(answer.seconds());
    ShowTimeLeft();
    SetPity(answer.luckydrawtimes());
    ShowPityBox();
  };
  Request(request, show, [](int) {});  // one can draw without it
}

void LiangJinCtrl::ShowTimeLeft() {
  Widgets().EventTime.SetActive(!m_Pool.DownTime.empty());
  Widgets().EventTime.Find("Text").SetText(m_Pool.DownTime);
}

void LiangJinCtrl::SetPity(int luckyDrawTimes) {
  if (m_Index == Element) return;
  const char* const rarity = m_Index == Sage ? "SR" : "SSR";
  m_View.YiCiTipsText.SetText(luckyDrawTimes == 1 ? Tid("TID_UI_LiangJin_YiCiTips_002", rarity)
                                                  : Tid("TID_UI_LiangJin_YiCiTips_001", luckyDrawTimes - 1, rarity));
}

void LiangJinCtrl::ShowPityBox() { m_View.YiCiTips.SetActive(m_Index != Element); }

void LiangJinCtrl::ChouJiang(int times, bool again, std::function<void()> reveal) {
  const ItemCount cost = Game().GetLuckyDrawConfigByID(m_Index).CostOf(times);
  if (AmountOf(cost.Id) < cost.Count) return Shortage(cost.Id, m_Index);

  PlaySound(sound::Confirm);
  if (again) {
    m_View.m_YiCi_Hero.Clear();
    m_View.m_lianjinka.SetActive(false);
  }
  m_Before = Belongings::Now();

  tutorial::LuckyDrawRequest request;
  request.set_lunkydrawtype(m_Index);
  request.set_times(times);
  const auto drawn = [this, times, reveal](const auto& answer) {
    std::vector<Drawn> cards(times);
    for (int place = 0; place < times; ++place) host::Guard([&] { cards[place] = ReadCard(answer, place); });
    Present(std::move(cards), answer.luckydrawtimes(), reveal);
  };
  Request(request, drawn, [this, times, reveal](int code) {
    code == MessageAnswer::Lost ? RecoverDraw(times, reveal) : OpenErrorDesPanel(code);
  });
}

void LiangJinCtrl::Present(std::vector<Drawn> cards, int luckyDrawTimes, const std::function<void()>& reveal) {
  if (!is_shown) return;
  m_ChouJiangInfo = std::move(cards);
  m_View.YiCiTips.SetActive(false);
  SetPity(luckyDrawTimes);
  reveal();
  TheGuide().CompleteStep(Finish::Drawn);
}

// The answer was lost, but the draw may be paid. When the next answer comes the connection stands again, and heroes
// and bag are the server's.
void LiangJinCtrl::RecoverDraw(int times, std::function<void()> reveal) {
  tutorial::LuckyDrawGetInfoRequest request;
  request.set_luckydrawtype(m_Index);
  Request(request, [this, times, reveal = std::move(reveal)](const auto& answer) {
    std::vector<Drawn> cards = CardsGained();
    if (cards.empty()) return OpenErrorDesPanel(MessageAnswer::Lost);
    cards.resize(times);
    Present(std::move(cards), answer.luckydrawtimes(), reveal);
  });
}

std::vector<LiangJinCtrl::Drawn> LiangJinCtrl::CardsGained() const {
  std::vector<Drawn> cards;
  for (const auto& [id, owned] : Game().GetSaveHeroList()) {
    const LHeroConfig& hero = Game().GetHeroConfigByID(id);
    if (!m_Before.HasHero(id)) cards.push_back({&hero});
    const ItemCount chips = formula::ChipsForDouble(hero);
    for (int64_t doubles = m_Before.GainedSince(chips.Id) / chips.Count; doubles > 0; --doubles)
      cards.push_back({&hero, &Game().GetItemConfigByID(chips.Id), static_cast<int>(chips.Count)});
  }
  return cards;
}

// Throws for a result that is missing, or that names what the tables lack.
LiangJinCtrl::Drawn LiangJinCtrl::ReadCard(const tutorial::LuckyDrawResponse& answer, int place) {
  if (place >= answer.data_size() || answer.data(place).heroitem().itemid() == 0)
    throw host::GameError("a draw without a result for card " + std::to_string(place + 1));
  const tutorial::LuckyDrawResult& result = answer.data(place);
  const int chips = result.item().itemcount();
  return {&Game().GetHeroConfigByID(result.heroitem().itemid()),
          chips ? &Game().GetItemConfigByID(result.item().itemid()) : nullptr, chips};
}

REGISTER_SCREEN(LiangJinCtrl, LiangJin);
