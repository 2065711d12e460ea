#include <algorithm>
#include <list>
#include <string>

#include "Common/Records/AlertQuitData.h"
#include "Common/Records/ShopData.h"
#include "Common/ShowPart.h"
#include "Controller/Expedition/Records.h"
#include "CreateZCleanerEventProto.pb.h"
#include "Data/LDataManager.h"
#include "Excels/DefaultTable.h"
#include "Excels/Formulas/Boards.h"
#include "GetZCleanerEventInfoProto.pb.h"
#include "UIScripts/CurrencyBar.h"
#include "UIScripts/IfLost.h"
#include "UIScripts/Screen.h"
#include "View/Expedition/ExpeditionHomePanel.h"

namespace {

constexpr int FirstIcon = 60802000;
constexpr const char* Icons[] = {"SuQing_Gong",    "SuQing_Jian", "SuQing_Huoyan",  "SuQing_Senlin",
                                 "SuQing_Gangtie", "SuQing_Anye", "SuQing_Bingxue", "SuQing_Dilao"};

// On the map; its middle for a number that has no place.
host::Vec2 PlaceOf(int eventNumber) {
  const auto& places = Game().m_DefCfg.ZCleanerEventPos;
  const auto place = std::ranges::find(places, eventNumber, &EventPlace::ID);
  return place == places.end() ? host::Vec2() : host::Vec2{place->PosX, place->PosY};
}

void FillPin(Node pin, const tutorial::ZCleanerEventInfo& instruction, const LZCleanerEventConfig& row) {
  AssetDictionary& assets = TheUI().m_AssetDic;
  pin.Find("Name").SetText(Tid(row.EventName));
  if (row.EventLevel >= 1 && row.EventLevel <= 5)
    pin.Find("Frame").SetPicture(assets.Picture("Yuanzheng" + std::to_string(row.EventLevel - 1)));
  pin.Find("BattleIcon").SetActive(row.EventType == board::Battle);
  pin.Find("TimeIcon").SetActive(row.EventType == board::Timed);
  const int icon = instruction.battleteam().battleeventiconid();
  if (icon >= FirstIcon && icon < FirstIcon + std::ssize(Icons))
    pin.Find("BattleIcon").SetPicture(assets.Picture(Icons[icon - FirstIcon]));
}

// The board of the battle instructions: a map with those that the player has, and new ones for gold. It stays open out
// of sight while one of them is shown.
class ExpeditionHomeCtrl : public Screen<ExpeditionHomePanel> {
 public:
  using Screen::Screen;

  void OnPostLoad() override {
    m_Instructions = m_AcceptCount = 0;
    m_IsLoaded = m_IsBusy = false;
    GateOpening([this] {
      ReportReady();
      OfferLesson(Trigger::Ready);
    });
    SetCurrency(Wealth::None, Wealth::Gold, Wealth::Axis);
    LeaveOn(m_View.LeaveBut, [] { PlayMusic(music::Home); });
    OnTap(m_View.AcceptBut, [this] { Accept(); });
    OnTap(m_View.RuleBut, [this] { OpenAbove(UISessionID::ExpeditionRule); });
    OnTap(m_View.LogBut, [this] { OpenAbove(ExpeditionRecordingData{board::Battle}); });
    OnTap(m_View.CorpsBut, [this] { LeaveFor(UISessionID::CorpsPreset); });
    OnTap(m_View.ShopBut, [this] { LeaveFor(ShopData{shop_tab::NightMarket}); });
    Load();
  }

 private:
  void Load() {
    tutorial::GetZCleanerEventInfoRequest request;
    request.set_zcleanertype(board::Battle);
    Request(request, [this](const auto& answer) {
      m_View.Map.DestroyChildren();
      m_Reloads.clear();
      m_Reset.Cancel();
      m_IsLoaded = true;
      m_Instructions = answer.zcleanerevent_size();
      m_AcceptCount = answer.searchtimes();
      ShowNumbers();
      if (answer.sysdowntime() > 0) AwaitReset(host::Date() + answer.sysdowntime());
      for (const auto& instruction : answer.zcleanerevent()) host::Guard([&] { Draw(instruction); });
    });
  }

  // By the date: no timer runs while the machine sleeps.
  void AwaitReset(double due) {
    m_Reset.Endless(host::Clock::Game, 1, 1, [this, due] {
      if (host::Date() < due) return;
      m_Reset.Cancel();
      TellOfReset();
    });
  }

  void TellOfReset() {
    OpenWindow(AlertQuitData{.strShow = Tid("TID_UI_ZCleaner_0008"),
                             .strAlone = Tid("TID_Button_Common_0001"),
                             .callbackAlone = Kept([this] { Load(); })});
  }

  void ShowNumbers() {
    m_View.Count.SetText(Tid("TID_UI_ZCleaner_0005", m_Instructions, Game().m_DefCfg.ZCleanerBattleEventMaxList));
    m_View.Cost.SetText(AcceptCost(m_AcceptCount));
    m_View.Empty.SetActive(m_Instructions == 0);
  }

  Node Draw(const tutorial::ZCleanerEventInfo& instruction) {
    if (instruction.eventdowntime() > 0)
      m_Reloads.emplace_back(*this).Once(host::Clock::Game, instruction.eventdowntime(), [this] { Load(); });
    const LZCleanerEventConfig& row = Game().GetZCleanerEventConfigByID(instruction.id());
    const int state = instruction.eventstate();
    const bool isSmall = state == event_state::Idle || row.EventType == board::Battle;
    const Node pin =
        AddRow(isSmall ? m_View.Small : m_View.Large, m_View.Map, std::to_string(instruction.eventnumber()));
    if (!isSmall) {
      pin.Find("Countdown").SetActive(state == event_state::UnderWay && row.EventType == board::Timed);
      pin.Find("Over").SetActive(state == event_state::Finished || state == event_state::Over);
    }
    FillPin(pin, instruction, row);
    pin.SetScale(0.75);
    pin.SetPos(PlaceOf(instruction.eventnumber()));
    OnTap(pin.Find("Button"), [this, instruction] {
      PlaySound(sound::Press);
      MoveAway(GetSessionId());
      OpenWindow(ExpeditionEventData{instruction});
    });
    return pin;
  }

  void Accept() {
    if (!m_IsLoaded || m_IsBusy) return;
    if (m_Instructions >= Game().m_DefCfg.ZCleanerBattleEventMaxList) return Refuse(Tid("TID_Tips_ZCleaner_0001"));
    if (Game().GetGold() < AcceptCost(m_AcceptCount)) return Shortage(item::Gold);
    PlaySound(sound::Press);
    Request(
        tutorial::CreateZCleanerEventRequest(), [this](const auto& answer) { Add(answer.zcleanerevent()); },
        IfLost([this] { Load(); }));  // it may have been served and paid
  }

  void Add(const tutorial::ZCleanerEventInfo& instruction) {
    Scan();
    ++m_Instructions;
    ++m_AcceptCount;
    ShowNumbers();
    Draw(instruction).Trigger("changed");
  }

  void Scan() {
    PlayTemporarySound(sound::Search);
    m_IsBusy = true;
    ShowPart(m_View.Scan, true);
    m_View.Search.OnAnimationEnd("changed", [this] {
      m_IsBusy = false;
      ShowPart(m_View.Scan, false);
    });
    m_View.Search.Trigger("changed");
  }

  int m_Instructions = 0, m_AcceptCount = 0;  // on the board; accepted today
  bool m_IsLoaded = false;
  bool m_IsBusy = false;  // the search plays; until the answer the spinner takes the presses
  ScreenTimer m_Reset{*this};
  std::list<ScreenTimer> m_Reloads;
};

}  // namespace

REGISTER_SCREEN(ExpeditionHomeCtrl, ExpeditionHome);
