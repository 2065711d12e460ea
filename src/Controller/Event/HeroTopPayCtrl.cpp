#include <algorithm>
#include <functional>

#include "Common/Records/AwardBoxData.h"
#include "Common/Records/HeroInfoShowData.h"
#include "Controller/POP/Records.h"
#include "Data/FromServer.h"
#include "Data/LDataManager.h"
#include "Data/NewAttempts.h"
#include "Data/OpenErrorDesPanel.h"
#include "Data/ReadRecord.h"
#include "Excels/ItemTables.h"
#include "HerosPointsActivityProto.pb.h"
#include "Manager/Widgets.h"
#include "RankLoadingProto.pb.h"
#include "UIScripts/Belongings.h"
#include "UIScripts/Ranking.h"
#include "View/Event/HeroTopPayPanel.h"

namespace {

// A lottery around one hero. Each draw gives points, and the points are ranked.
class HeroTopPayCtrl : public EventPage<HeroTopPayPanel> {
 public:
  using EventPage::EventPage;

 private:
  // The places of this page's texts among the activity's.
  enum Wording {
    OwnPoints = 4,
    OwnPlace,
    Unranked,
    PointsLacking,
    DrawButton,
    HeroCaption,
    PrizesTitle,
    LeadersTitle = 12,
    Leader = 16,
    BeforeBonus = 19,
    AfterBonus,
    BonusTitle,
    BonusText,
  };
  template <typename... Values>
  std::string Word(Wording place, const Values&... values) const {
    return host::Format(m_Params["PrefabDes"].At(place).Text(), values...);
  }

  void Fill() override {
    ShowPeriod();
    m_View.HelpBtn.SetActive(true);
    HoldForTip(m_View.HelpBtn, [this] { return Rules(); });
    m_View.TopBtn.OnPress([this] {
      LoadRanking([this](auto rows, int) { OpenWindow(ActivityHeroTopData{std::move(rows), m_Params.Written()}); });
    });
    host::Guard([this] { ShowHero(m_Params["Hero"].Number()); });
    host::Guard([this] { ShowOption(m_View.Yici, m_Params["Lottery1"]); });
    host::Guard([this] { ShowOption(m_View.Shici, m_Params["Lottery10"]); });
    Listen(EVENT_NEW_DATE, [this] { Refresh(false); });
    Refresh(true);
  }

  EventTipsData Rules() const {
    const ServerJson lines = m_Params["RankingDes"];
    std::vector<int> prizes = m_Params["LotteryGetList"].Numbers();
    std::erase_if(prizes, std::not_fn(IsKnownItem));
    return {m_View.HelpBtn, Tid("TID_UI_Event_Rules"),
            lines.At(1).Text() + "\n" + lines.At(2).Text() + "\n" + lines.At(3).Text(), prizes, Word(PrizesTitle)};
  }

  void ShowHero(int hero) {
    m_View.HeroHeadText.SetText(Word(HeroCaption));
    if (hero == 0) return;
    SetSprite(m_View.HeroImage, Game().GetHeroConfigJudgmentWakeByID(hero).Card_Pic);
    m_View.HeroBtn.OnPress([this, hero] { OpenAbove(HeroInfoShowData{hero}); });
    SetSprite(m_View.HeroItemImage, Game().GetItemConfigByID(m_Params["HeroItem"].Number()).ItemIcon);
  }

  void ShowOption(Node option, const ServerJson& lottery) {
    const int points = lottery["Point"].Number();
    option.SetActive(points > 0);
    if (points <= 0) return;
    option.Find("Price/Consume").SetText(lottery["Cost"].Text());
    option.Find("Btn/Text").SetText(Word(DrawButton, points));
    option.Find("Btn").OnPress([this, points] { GetItemAward(points); });
    option.Find("Btn").SetCareful();
    SetSprite(option.Find("Price/Icon"), Game().GetItemConfigByID(lottery["Item"].Number()).ItemIcon);
  }

  void LoadRanking(std::function<void(std::vector<RankRecord> rows, int ownPoints)> loaded) {
    tutorial::RankLoadingRequest request;
    request.set_ranktype(static_cast<int>(RankKind::HeroEvent));
    Request(request, [this, loaded = std::move(loaded)](const auto& answer) {
      if (is_shown) loaded(ReadRecords<RankRecord>(answer.rankdata()), answer.myvalue());
    });
  }

  void Refresh(bool) override { LoadRanking(std::bind_front(&HeroTopPayCtrl::ShowRanking, this)); }

  void ShowRanking(const std::vector<RankRecord>& rows, int points) {
    ShowLeaders(rows);
    ShowOwn(rows, rows.empty() ? 0 : points);
    const ServerJson bonus = m_Params["FixedBuy"];
    m_View.TopListTips_Text.SetText(Word(BeforeBonus));
    m_View.TopListTips_Value.SetText("x" + bonus.At(2).Text());
    m_View.TopListTips_OtherText.SetText(Word(AfterBonus));
    if (const int id = bonus.At(1).Number()) SetCostTypeIconByItem(m_View.TopListTips_Icon, id);
  }

  void ShowLeaders(const std::vector<RankRecord>& rows) {
    m_View.TopListTitle.SetText(Word(LeadersTitle));
    for (size_t i = 0; i < m_View.Leaders.size(); ++i) {
      const bool isHeld = i < rows.size();
      const Node line = m_View.Leaders[i];
      line.Find("Text").SetText(
          Word(Leader, i + 1, isHeld ? ShownName(rows[i].nickName) : Tid("TID_UI_HeroTopPay_Vacant")));
      line.Find("Point").SetText(isHeld ? Tid("TID_UI_HeroTopPay_Points", rows[i].rankValue) : "");
    }
  }

  void ShowOwn(const std::vector<RankRecord>& rows, int64_t points) {
    m_View.PointText.SetText(Word(OwnPoints, points));
    const auto own = std::ranges::find(rows, Game().GetOwnData().player.nickname, &RankRecord::nickName);
    if (own == rows.end()) {
      m_View.TopText.SetText(Word(Unranked));
      m_View.NextText.SetText(Word(PointsLacking, m_Params["RankingNeed"].Number() - points));
      return;
    }
    const int lastRewarded = m_Params["RankingNumber"].Number();
    const auto last = std::ranges::find(rows, lastRewarded, &RankRecord::rank);
    m_View.TopText.SetText(Word(OwnPlace, own->rank));
    m_View.NextText.SetText(
        own->rank <= lastRewarded ? "" : Word(PointsLacking, (last == rows.end() ? 0 : last->rankValue) - points));
  }

  // Both options are paid in the currency of the single draw: diamonds or gold.
  void GetItemAward(int points) {
    const ServerJson single = m_Params["Lottery1"];
    const int currency = single["Item"].Number();
    const int64_t held = currency == item::Diamonds ? Game().GetGem() : currency == item::Gold ? Game().GetGold() : 0;
    if ((points == single["Point"].Number() ? single : m_Params["Lottery10"])["Cost"].Number() > held) {
      PlaySound(sound::Back);
      return After(0.1, [currency] { ShowToast(NotEnoughOf(currency)); });
    }
    PlaySound(sound::Press);
    tutorial::HerosPointsActivityRequest request;
    request.set_num(points);
    const auto drawn = [this](const auto& answer) {
      ShowPrizes(KnownItems(ItemInfos(answer.datalist())));
      if (is_shown) Refresh(false);
    };
    Request(request, drawn, [this, before = Belongings::Now()](int code) {
      code == MessageAnswer::Lost ? RecoverDraw(before) : OpenErrorDesPanel(code);
    });
  }

  // The answer was lost, but the draw may be paid. By the time of the next answer the bag is the server's again.
  void RecoverDraw(const Belongings& before) {
    LoadRanking([this, before](const auto& rows, int points) {
      std::vector<int> possible = m_Params["LotteryGetList"].Numbers();
      possible.push_back(m_Params["FixedBuy"].At(1).Number());
      std::vector<ItemInfo> prizes;
      for (const int id : possible)
        if (const int64_t count = before.GainedSince(id); count > 0) prizes.push_back({id, count});
      prizes.empty() ? OpenErrorDesPanel(MessageAnswer::Lost) : ShowPrizes(prizes);
      ShowRanking(rows, points);
    });
  }

  void ShowPrizes(const std::vector<ItemInfo>& items) {
    AwardBoxData box;
    box.SpItemInfo.emplace();
    for (const ItemInfo& item : items)
      if (item.Id == m_Params["FixedBuy"].At(1).Number())
        box.SpItemInfo->push_back({item.Id, item.Count, Word(BonusTitle), Word(BonusText)});
      else
        box.ItemInfoList.push_back(item);
    OpenWindow(box);
  }
};

}  // namespace

REGISTER_SCREEN(HeroTopPayCtrl, HeroTopPay);
