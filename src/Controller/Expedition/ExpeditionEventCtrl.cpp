#include <algorithm>
#include <optional>
#include <string>
#include <vector>

#include "Battle/LBattleZCFromPVE.h"
#include "Controller/BattleOptions/PickTeam.h"
#include "Controller/BattleStatistics/Records.h"
#include "Controller/Expedition/Records.h"
#include "Controller/POP/Records.h"
#include "Data/LDataManager.h"
#include "Data/OpenErrorDesPanel.h"
#include "Debug/Log.h"
#include "DeleteZCleanerEventProto.pb.h"
#include "Excels/DefaultTable.h"
#include "Excels/Formulas/Boards.h"
#include "Excels/SkillTables.h"
#include "Excels/Table.h"
#include "ExecuteZCleanerEventProto.pb.h"
#include "Host/Json.h"
#include "Manager/LResManager.h"
#include "ResultZCleanerEventProto.pb.h"
#include "UIScripts/CurrencyBar.h"
#include "UIScripts/HeroCard.h"
#include "UIScripts/IfLost.h"
#include "UIScripts/Ranking.h"
#include "UIScripts/RewardSlots.h"
#include "UIScripts/TeamScreen.h"
#include "View/Expedition/ExpeditionEventPanel.h"

namespace {

constexpr int Expedition = static_cast<int>(LevelType::ExpeditionaryCombat);
using Waves = std::vector<std::vector<HeroRecordPtr>>;

// The list in a JSON text of the server. A text that was not set holds an empty one; any other throws.
host::Json ListIn(const std::string& text) {
  if (text.empty()) return host::Json::array();
  host::Json list = host::ReadJson(text);
  if (!list.is_array()) throw host::GameError("not a list: " + text);
  return list;
}

Waves WavesOf(const tutorial::ZCleanerBattleTeam& battle) {
  Waves waves;
  for (const auto& wave : battle.herolist()) {
    waves.emplace_back();
    for (const tutorial::Hero& hero : wave.enemyheros())
      waves.back().push_back(std::make_shared<const HeroRecord>(ToHeroRecord(hero)));
  }
  return waves;
}

// The setting of that battle. Nothing, and a line in the log, when it can't be fought.
std::optional<ExpeditionArgs> SettingOf(const tutorial::ZCleanerBattleTeam& battle) {
  if (std::ranges::all_of(battle.herolist(), [](const auto& wave) { return wave.enemyheros().empty(); })) {
    Log::Error("ZC battle heroList = nil", battle.backgroundres());
    return {};
  }
  ExpeditionArgs setting{{}, battle.backgroundres(), battle.music()};
  const bool isRead = host::Guard([&] {
    for (const host::Json& entry : ListIn(battle.buffstr())) {
      const ExpeditionArgs::Buff buff{entry.at(0).get<int>(), entry.at(1).get<int>(), entry.at(2).get<int>()};
      if (Game().GetBuffTable().Find(buff.ID))
        setting.buffs.push_back(buff);
      else if (buff.ID != 0)
        Log::Error("LBuffConfig has no buff", buff.ID);
    }
  });
  return isRead ? std::optional(setting) : std::nullopt;
}

// One battle instruction, shown in place of its board: the player fights it or gives it up.
class ExpeditionEventCtrl : public WithRewardSlots<TeamScreen<ExpeditionEventPanel>> {
 public:
  using WithRewardSlots::WithRewardSlots;

  void OnPostLoad() override {
    CloseOn(m_View.LeaveBut, [] {
      MoveBack(UISessionID::ExpeditionHome);
      SetCurrency(Wealth::None, Wealth::Gold, Wealth::Axis);
    });
    OnTap(m_View.AdjustmentBut, [this] {
      PickTeam(GetSessionId(), {.LevelType = Expedition}, Kept([this] { ShowModeTeam(m_View.Team, Expedition); }));
    });
    OnTap(m_View.AbandonBut, [this] { AskToAbandon(); });
    OnTap(m_View.FightBut, [this] { Execute(); });
    HoldForTip(m_View.EnemyBut, [this] { return LastWave(); });

    const LZCleanerEventConfig& row = Game().GetZCleanerEventConfigByID(Instruction().id());
    m_View.Name.SetText(Tid(row.EventName));
    m_View.Des.SetText(Tid(row.EventDes));
    m_View.Cost.SetText(Game().m_DefCfg.ZCleanerBattleEventCost);
    SetCurrency(Wealth::None, Wealth::None, Wealth::Axis);
    ShowModeTeam(m_View.Team, Expedition);
    ShowRewards();
    // The server's words for the place may be broken; the instruction can be fought without them.
    host::Guard([this] { ShowPlace(); });
    host::Guard([this] { ShowTags(); });
    host::Guard([this] { ShowRecommended(); });
  }

 private:
  const tutorial::ZCleanerEventInfo& Instruction() const { return Data<ExpeditionEventData>().zCleanerEvent; }
  const tutorial::ZCleanerBattleTeam& Battle() const { return Instruction().battleteam(); }

  // ---- What is shown ----

  void ShowPlace() {
    m_View.MapName.SetText(InOwnLanguage(Battle().backgroundname()));
    GetMgr(mgr_name::ResManager)
        .GetSpriteByID(Battle().backgroundres(), [scene = m_View.Scene](const host::Sprite& picture) {
          scene.SetPicture(picture);
          scene.SetActive(true);
        });
  }

  void ShowTags() {
    enum Type { Gain = 1, Loss = 2 };
    using host::Color;
    int place = 0;
    for (const host::Json& tag : ListIn(Battle().battleeventtag())) {
      const Node slot = m_View.Tags.Child(place++);
      if (!slot) return;
      slot.SetActive(true);
      slot.Find("Text").SetText(InOwnLanguage(host::TextOf(tag, "TagText")));
      const int type = tag.value("TagType", 0);
      if (type != Gain && type != Loss) continue;
      slot.Find("Text").SetTint(type == Gain ? Color::Bytes(1, 193, 255) : Color::Bytes(227, 53, 114));
      slot.Find("Icon").SetTint(type == Gain ? Color::Bytes(59, 198, 255) : Color::Bytes(255, 0, 60));
    }
  }

  void ShowRecommended() {
    for (const host::Json& hero : ListIn(Battle().recomherolist()))
      AddRecommendedHero(m_View.Recommended, hero.get<int>());
  }

  void ShowRewards() {
    Node slot = m_View.Reward1;
    for (const ItemInfo& reward : ItemInfos(Instruction().baseitems())) {
      if (reward.Id != item::PlayerExperience) FillSlot(slot, reward, 40);
      slot = m_View.Reward2;
    }
  }

  NPlayTeamInfoData LastWave() const {
    NPlayTeamInfoData tip{.obj = m_View.EnemyBut, .name = Tid("TID_UI_Board_Targets"), .istop = true, .lenth = -30};
    if (Battle().herolist().empty()) return tip;
    for (const tutorial::Hero& hero : Battle().herolist().rbegin()->enemyheros())
      tip.data.push_back({hero.heroid(), hero.level(), hero.starlevel(), hero.qualitylevel(), hero.fc()});
    return tip;
  }

  // ---- Giving it up ----

  void AskToAbandon() {
    PlaySound(sound::Back);
    OpenWindow(MessagesTypeTwoData{.Des = Tid("TID_UI_ZCleaner_0034"),
                                   .strNothing = Tid("TID_Button_Common_0002"),
                                   .strDothing = Tid("TID_Button_Common_0001"),
                                   .callbackDothing = Kept([this] { Abandon(); })});
  }

  void Abandon() {
    Request(
        RequestAbout<tutorial::DeleteZCleanerEventRequest>(Instruction()), [this] { OpenBoardAnew(); },
        IfLost([this] { OpenBoardAnew(); }));  // it may be gone all the same
    CloseWindow(UISessionID::MessagesTypeTwo);
  }

  void OpenBoardAnew() {
    CloseWithBoard();
    TheUI().PopTop();
    OpenWindow(UISessionID::ExpeditionHome);
  }

  void CloseWithBoard() {
    Close();
    CloseWindow(UISessionID::ExpeditionHome);
  }

  // ---- The fight ----

  void Execute() {
    if (m_Team.Members.empty()) return Refuse(Tid("TID_Tips_Common_0001"));
    if (Game().GetAxis() < Game().m_DefCfg.ZCleanerBattleEventCost) return Shortage(item::Axis);
    const auto setting = SettingOf(Battle());
    if (!setting) return OpenErrorDesPanel(-1);
    auto request = RequestAbout<tutorial::ExecuteZCleanerEventRequest>(Instruction());
    request.mutable_heroidlist()->Assign(m_Team.ServerIds.begin(), m_Team.ServerIds.end());
    request.set_zcleanertype(board::Battle);
    Request(request, [this, setting] { Fight(*setting); });
  }

  // The board keeps its place on the way back, so the results return to it.
  void Fight(const ExpeditionArgs& setting) {
    PlaySound(sound::Press);
    MoveAway(UISessionID::MainPage);
    CloseWithBoard();
    LBattleZCFromPVE::Instance().InitData(Game().GetLevelTypeConfig(Expedition), m_Team.Members, WavesOf(Battle()),
                                          Kept([this](const BattleResultData& result) { Settle(result); }), setting);
  }

  void Settle(const BattleResultData& result) {
    const bool isWon = result.isWin == Enum_Result_Type::Victory;
    auto request = RequestAbout<tutorial::ResultZCleanerEventRequest>(Instruction());
    request.set_result(isWon ? 0 : -1);
    const auto refused = [](int code) {
      OpenErrorDesPanel(code);
      TheUI().ReturnAfterBattle();
    };
    if (!isWon)
      return Request(
          request, [result] { OpenWindow(ExpeditionFailureData{result.damageReport, result.enemyHeros}); }, refused);
    Request(
        request,
        [result](const auto& answer) {
          std::vector<ItemInfo> rewards = ItemInfos(answer.baseitems());
          for (const ItemInfo& extra : ItemInfos(answer.extraitems())) rewards.push_back(extra);
          OpenWindow(ExpeditionFinishData{result.damageReport, rewards, result.enemyHeros});
        },
        refused);
  }
};

}  // namespace

REGISTER_SCREEN(ExpeditionEventCtrl, ExpeditionEvent);
