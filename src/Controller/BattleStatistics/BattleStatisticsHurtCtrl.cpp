/*
 * Compares what the heroes of a battle did, counting damage and healing together. A first pass
 * finds the highest value of both sides, a second fills a line for each hero with a bar measured
 * against it. The second pass also remembers the best line of each side, which is marked only if
 * the battle was won. Own heroes have fixed lines by place, enemies take theirs in the order of
 * the data.
 */
#include "View/BattleStatistics/BattleStatisticsHurtPanel.h"

#include <algorithm>
#include <cmath>

#include "Common/TimeText.h"
#include "Data/LDataManager.h"
#include "UIScripts/BattleResults.h"

namespace {

constexpr int UnknownPortrait = 44500000;  // resource

// Damage and healing of every hero of a battle, and the best one of each side after a victory.
class BattleStatisticsHurtCtrl : public Screen<BattleStatisticsHurtPanel> {
 public:
  using Screen::Screen;

  void OnPostLoad() override {
    m_View.ReturnBut.OnPress([this] {
      PlaySound(sound::Back);
      Close();
    });
    // The angle lives in the handler itself, which is why the lambda is mutable; the icons turn by
    // 0.3 with each call.
    m_View.ReturnBut.OnFrame([icons = m_View.Icons, angle = 0.0](double) mutable {
      for (const Node icon : icons) icon.SetTurn(angle);
      angle += 0.3;
    });

    const auto& battle = Data<BattleStatisticsHurtData>();
    double most = 0;
    // Must be complete before any bar is filled, since both sides share this one scale.
    for (const auto& [pos, row] : battle.data) most = std::max(most, row.damage + row.addHealth);
    Best own, enemy;
    size_t enemies = 0;
    for (const auto& [pos, row] : battle.data) {
      const double value = row.damage + row.addHealth;
      if (IsOwnPlace(pos)) {
        const Node line = m_View.Own[pos - 1];
        AddOwnHero(line.Find("Hero"), row.heroId);
        Fill(line, value, most);
        own.Take(line, value);
      } else if (enemies < m_View.Enemies.size()) {
        const Node line = m_View.Enemies[enemies++];
        AddEnemy(line.Find("Hero"), row.heroId);
        Fill(line, value, most);
        enemy.Take(line, value);
      }
    }
    if (!battle.Won) return;
    for (const Best& best : {own, enemy})
      if (best.Line) AddRow(m_View.MVP, best.Line.Find("Hero"));
  }

 private:
  struct Best {
    Node Line;
    double Value = 0;
    void Take(Node line, double value) {
      // Only a greater value replaces the best, so the first of equals stays. A side where nobody
      // did anything keeps an empty line and gets no mark.
      if (value > Value) Line = line, Value = value;
    }
  };

  void Fill(Node line, double value, double most) {
    const double whole = getIntPart(value);
    line.SetActive(true);
    line.Find("Value").SetText(IntToText(static_cast<int64_t>(whole)));
    // Cut down to whole hundredths, so a share of 0.2468 fills the bar to 0.24.
    const double target = std::trunc(ShareOf(whole, most) * 100) / 100;
    const Node bar = line.Find("Groove/Fill");
    bar.SetFill(0);
    Repeat(
        0, 0.01, 50,
        [bar, target] {
          // Each step adds a fiftieth of the target, 0.0048 for 0.24, so long and short bars
          // arrive together. A target of 0 never moves.
          if (bar.Fill() < target) bar.SetFill(bar.Fill() + target / 50);
        },
        host::Clock::Real);
  }

  void AddEnemy(Node place, int id) {
    const auto& cards = Data<BattleStatisticsHurtData>().RobotData;
    // Searches from the back, so the latest record of a hero counts if there are several.
    const auto card = std::find_if(cards.rbegin(), cards.rend(), [id](const auto& row) { return row.heroId == id; });
    if (card == cards.rend()) return;
    // The record's own portrait comes first, then the one from the hero table; if the chosen one
    // has no picture loaded, the unknown portrait stands in.
    int portrait = card->UIHead ? *card->UIHead : Game().GetHeroConfigJudgmentWakeByID(id).UIHead;
    if (!TheUI().m_AssetDic.Picture(portrait)) portrait = UnknownPortrait;
    GetMgr(mgr_name::PrefabManager)
        .SetSquareCard(TakeWidget("SquareCard"), place, portrait, card->level, card->fc, card->starLevel,
                       card->qualityLevel);
  }
};

}  // namespace

REGISTER_SCREEN(BattleStatisticsHurtCtrl, BattleStatisticsHurt);
