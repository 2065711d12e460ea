#include <optional>
#include <string>

#include "Controller/Emblem/EmblemScreen.h"
#include "Controller/Emblem/Records.h"
#include "Data/LDataManager.h"
#include "Data/ReadRecord.h"
#include "Excels/DefaultTable.h"
#include "Excels/Formulas/Gear.h"
#include "Manager/Widgets.h"
#include "TattooStarUpProto.pb.h"
#include "TattooUpgradeProto.pb.h"
#include "UIScripts/CurrencyBar.h"
#include "UIScripts/EmblemBoard.h"
#include "View/Emblem/EmblemUpgradePlane.h"

namespace {

formula::EmblemGrade GradeOf(const TattooRecord& emblem) {
  return {emblem.tattooQuality, emblem.tattooStar, emblem.tattooLevel};
}

std::string QualityName(int quality) {
  return quality >= 1 && quality <= formula::EmblemQualities ? Tid("TID_Gear_Quality" + std::to_string(quality)) : "";
}

// The emblem that a hero wears devours others of the bag: on one tab for levels, on the other for a star.
class EmblemUpgradeCtrl : public EmblemScreen {
 public:
  using EmblemScreen::EmblemScreen;
  EmblemUpgradePlane& View() override { return m_View; }

  void OnPostLoad() override {
    m_View.UpgradeBtn.OnPress([this] { SetUpType(Tab::Level); });
    m_View.UpStarBtn.OnPress([this] { SetUpType(Tab::Star); });
    m_View.UpgradeGoBtn.OnPress([this] { RaiseLevel(); });
    m_View.UpStarGoBtn.OnPress([this] { RaiseStar(); });
    Begin(Data<EmblemUpgradeData>().heroId);
  }

 private:
  using Tab = HandOver::EmblemTab;

  int& SortType() override { return Game().EmbSelectType; }
  int64_t LockTarget() const override { return m_Tapped; }
  const LTattooStarConfig& Step() const { return Game().GetLTattooStarConfigById(m_Worn.tattooStar); }
  bool IsLastStar() const { return Step().Limit_Star == formula::NoNextStar; }
  int PickedCount() const { return static_cast<int>(m_List.Picked().size()); }
  void Decline(std::string_view textId) { Refuse(Tid(textId)); }

  void Leave() override {
    Game().UpState = Tab::Level;
    EmblemScreen::Leave();
  }

  void SetUpType(Tab tab) {
    if (Game().UpState == tab) return;
    PlaySound(sound::Tab);
    Game().UpState = tab;
    Redraw();
  }

  // ---- Drawing ----

  void Redraw() override {
    const HeroDataPtr hero = Hero();
    if (!WornEmblem(*hero)) return Leave();  // a re-entry has shown that it came off
    m_Worn = *WornEmblem(*hero);
    const bool forLevel = Game().UpState == Tab::Level;
    SetWideBut(m_View.UpgradeBtn, forLevel);
    SetWideBut(m_View.UpStarBtn, !forLevel);
    for (const Node part : {m_View.ProFrame, m_View.UpgradeGoBtn}) part.SetActive(forLevel);
    for (const Node part : {m_View.ProFrame1, m_View.UpStarGoBtn}) part.SetActive(!forLevel);
    ShowEmblem(m_View.Frame, hero->Card_Pic, &m_Worn);
    ListEmblems([&](const TattooRecord& emblem) {
      return forLevel || formula::ServesForNextStar(GradeOf(emblem), GradeOf(m_Worn));
    });
    m_View.SelectTips.SetActive(!m_List.IsEmpty());
    const TattooRecord* target = FindEmblem(m_Tapped);
    ShowLock(target && target->tattooIsLock);
    ShowPreview();
  }

  void ShowPreview() {
    const bool forLevel = Game().UpState == Tab::Level;
    const int most = forLevel ? Game().m_DefCfg.TattooSelectNum : Step().Need;
    m_View.SelectCount.SetText(std::to_string(PickedCount()) + "/" + std::to_string(most));
    m_View.Gold.SetText(forLevel ? Meal().Gold : Step().Cost.Count);
    forLevel ? ShowLevelPanel() : ShowStarPanel();
  }

  formula::Fodder Meal() const {
    formula::Fodder meal;
    for (const int64_t id : m_List.Picked())
      if (const TattooRecord* emblem = FindEmblem(id))
        meal += formula::EmblemAsFodder(emblem->tattooId, emblem->tattooLevel, emblem->tattooQuality);
    return meal;
  }

  int PrognosisLevel() const {
    const int64_t exp = PickedCount() ? m_Worn.tattooExp + Meal().Exp : 0;
    return formula::EmblemGrown({m_Worn.tattooLevel, exp}, m_Worn.tattooQuality, m_Worn.tattooStar).Level;
  }

  void ShowLevelPanel() {
    const int64_t added = Meal().Exp;
    const int level = PrognosisLevel();
    const bool rises = level > m_Worn.tattooLevel;
    ShowGearExp(m_View.Exp, m_Worn.tattooExp, added ? std::optional(added) : std::nullopt,
                formula::EmblemNeed(m_Worn.tattooLevel, m_Worn.tattooQuality));
    m_View.Level.Find("OldValue").SetText(m_Worn.tattooLevel);
    ShowNewValue(m_View.Level, rises ? std::to_string(level) : "");
    ShowEmblemBonuses(m_View.AddPro, &m_Worn);
    for (size_t place = 0; place < formula::EmblemAttributes.size(); ++place)
      ShowNewValue(m_View.AddPro.Child(static_cast<int>(place)), rises ? EmblemBonusAt(m_Worn, level, place) : "");
  }

  void ShowStarPanel() {
    const LTattooStarConfig& step = Step();
    const int next = m_Worn.tattooStar + (IsLastStar() ? 0 : 1);
    ShowFirst(m_View.Stars.Find("Old"), m_Worn.tattooStar);
    ShowFirst(m_View.Stars.Find("New"), next);
    m_View.Limit.Find("OldValue").SetText(step.UpperLimit);
    m_View.Limit.Find("NewValue").SetText(Game().GetLTattooStarConfigById(next).UpperLimit);
    m_View.Requirement.SetText(IsLastStar() ? Tid("TID_Gear_LastStar")
                                            : Tid("TID_Gear_Requirement", QualityName(m_Worn.tattooQuality),
                                                  step.Limit_Star, step.Limit_lv, step.Need));
  }

  // ---- Picking ----

  void Tap(const TattooRecord& emblem) override {
    m_Tapped = emblem.id;
    m_List.Highlight(emblem.id);
    ShowLock(emblem.tattooIsLock);
    if (emblem.tattooIsLock) return Decline("TID_Gear_EmblemIsLocked");
    Game().UpState == Tab::Level ? TapForLevel(emblem.id) : TapForStar(emblem.id);
  }

  void TapForLevel(int64_t id) {
    const bool isPicked = m_List.IsPicked(id);
    if (PrognosisLevel() >= Step().UpperLimit) return isPicked ? Flip(id) : Decline("TID_Gear_LevelAtLimit");
    PlaySound(sound::Tab);
    if (!isPicked && PickedCount() >= Game().m_DefCfg.TattooSelectNum) return Decline("TID_Gear_CountAtLimit");
    Flip(id);
  }

  void TapForStar(int64_t id) {
    if (IsLastStar()) return Decline("TID_Gear_StarAtLimit");
    if (!m_List.IsPicked(id) && PickedCount() >= Step().Need) return Decline("TID_Gear_EnoughPicked");
    PlaySound(sound::Tab);
    Flip(id);
  }

  void Flip(int64_t id) {
    m_List.Flip(id);
    ShowPreview();
  }

  void LockChanged(int64_t id, bool locked) override {
    if (locked) m_List.Unpick(id);
    ShowPreview();
  }

  // ---- Devouring ----

  void RaiseLevel() {
    if (!WornEmblem(*Hero())) return Decline("TID_Gear_WearAnEmblem");  // a push has taken it off
    if (Game().GetGold() < Meal().Gold) return Decline("TID_Gear_NoGold");
    if (!PickedCount()) return Decline("TID_Gear_PickEmblems");
    if (m_Worn.tattooLevel >= Step().UpperLimit) return Decline("TID_Gear_LevelAtLimit");
    PlaySound(sound::Tab);
    tutorial::TattooUpgradeRequest request;
    request.set_id(m_Worn.id);
    request.set_heroid(Hero()->id);
    for (const int64_t id : m_List.Picked()) request.add_tattooidlist(id);
    Request(request, [this, eaten = m_List.Picked()](const auto& answer) {
      const auto grown = ReadRecord<TattooRecord>(answer.tattoo());
      if (grown.tattooLevel <= m_Worn.tattooLevel) return Devoured(eaten, {});
      PlaySound(sound::Tab);
      Devoured(eaten, EmblemUpgradeFinishData{m_Worn, grown, m_HeroId});
    });
  }

  void RaiseStar() {
    if (!PickedCount()) return Decline("TID_Gear_PickForStar");
    if (PickedCount() < Step().Need) return Decline("TID_Gear_TooFew");
    if (Game().GetOwnLevel() < Step().LimitLv) return Decline("TID_Gear_PlayerTooLow");
    if (Game().GetGold() < Step().Cost.Count) return Decline("TID_Gear_NoGold");
    PlaySound(sound::Tab);
    tutorial::TattooStarUpRequest request;
    request.set_id(m_Worn.id);
    request.set_heroid(Hero()->id);
    for (const int64_t id : m_List.Picked()) request.add_gemstoneidlist(id);
    Request(request, [this, eaten = m_List.Picked()] { Devoured(eaten, EmblemUpStarFinishData{m_Worn, m_HeroId}); });
  }

  // A result takes the place of this screen until it is tapped.
  void Devoured(const std::vector<int64_t>& eaten, const std::optional<Destination>& result) {
    for (const int64_t id : eaten) Game().RemoveTattooItem(id);
    RefreshHeroScreen();
    if (!is_shown) return;
    SetCurrency(Wealth::None, Wealth::Gold, Wealth::Tattoo);
    if (!result) return Redraw();
    Close();
    OpenWindow(*result);
  }

  EmblemUpgradePlane m_View;
  TattooRecord m_Worn;   // as it was drawn last
  int64_t m_Tapped = 0;  // the lock button's target
};

}  // namespace

REGISTER_SCREEN(EmblemUpgradeCtrl, EmblemUpgrade);
