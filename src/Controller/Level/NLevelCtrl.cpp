#include "Controller/Level/NLevelCtrl.h"

#include <algorithm>

#include "Common/Records/ShopData.h"
#include "Controller/Level/ChapterStars.h"
#include "Controller/Level/Records.h"
#include "Controller/Story/Records.h"
#include "Controller/Story/StoryState.h"
#include "Data/LDataManager.h"
#include "Data/NewAttempts.h"
#include "Data/OpenErrorDesPanel.h"
#include "Data/ReadRecord.h"
#include "Excels/DefaultTable.h"
#include "Excels/Table.h"
#include "Manager/ReEntry.h"
#include "Manager/Widgets.h"
#include "RankLoadingProto.pb.h"
#include "UIScripts/CurrencyBar.h"
#include "UIScripts/GreyWhileLocked.h"
#include "UIScripts/Ranking.h"

namespace {

constexpr int Halo = 70700000;  // resource
constexpr int BossLevel = 2;
constexpr double ChapterWidth = 190, LevelHeight = 143;

// Gives the list so many rows, made of that template. They are reused, and none is taken away.
std::vector<Node> Rows(Node list, std::string_view form, size_t count) {
  for (const Node row : list.Children()) row.SetActive(false);
  while (list.Children().size() < count) TheUI().m_AssetDic.Form(form).Create(list);
  auto rows = list.Children();
  rows.resize(count);
  for (const Node row : rows) row.SetActive(true);
  return rows;
}

const LLevelConfig& FirstLevel(const LChapterConfig& chapter) {
  return Game().GetLevelConfigByID(chapter.LevelList.at(0).Param);
}

bool IsTurnOf(const LChapterConfig& chapter) {
  const int before = FirstLevel(chapter).FrontLevel;
  return before == 0 || Game().GetMaxStar(before) > 0;
}
bool AsksForLevel(const LChapterConfig& chapter) { return Game().GetOwnLevel() < chapter.UnLock; }

// What the player still has to do before a chapter can open, if anything.
std::string StillToDo(const LChapterConfig& chapter) {
  if (!IsTurnOf(chapter)) return Tid(FirstLevel(chapter).OpenTips);
  if (AsksForLevel(chapter)) return Tid("TID_Des_Level_0005", chapter.UnLock);
  return {};
}

const LChapterConfig& FirstElite() {
  const auto& chapters = Game().GetChapterTable();
  return *std::ranges::find_if(
      chapters, [](const LChapterConfig& chapter) { return chapter.Type == campaign::Elite && chapter.Sequence == 1; });
}

}  // namespace

NLevelCtrl::NLevelCtrl(UISessionData data)
    : Screen(std::move(data)),
      m_Type(static_cast<Tab>(Data<NLevelData>().Type)),
      m_Chapter(Data<NLevelData>().Chapter),
      m_Level(Data<NLevelData>().Level) {}

void NLevelCtrl::OnPostLoad() {
  GateOpening();
  ShowLocks();
  BindButtons();
  Listen(EVENT_STARS_RESTORED, [this] {
    ShowLocks();
    if (m_Type != Materials) AddLevelChapter();
  });
  const auto renewDungeons = [this] {
    if (m_Type == Materials && Game().GetHuoDongEliteInfoAll()) CreatResourceReplicaItem();
  };
  Listen(EVENT_NEW_DATE, renewDungeons);  // they close for the night
  Listen(EVENT_NEW_ATTEMPTS, renewDungeons);
  ShowTab();
  if (m_Type == Materials)
    SetEventViewInfo();
  else
    AddLevelChapter();
  OfferLesson(Trigger::Lesson);
  if (m_Type != Materials && m_Open && m_Chapter && m_Level && !TheGuide().iSReturnLockScrrrn())
    ShowHalo(m_View.m_ScrollViewInfoContent.TryFind(std::to_string(m_Level)));
}

void NLevelCtrl::HideSession(const UICommonHandler* handler) {
  RemoveHalo();
  Screen::HideSession(handler);
}

void NLevelCtrl::NewStarData() {
  m_View.Root.SetActive(true);
  if (m_Type != Materials)
    for (const LChapterConfig* chapter : Chapters())
      m_View.m_ScrollViewContent.Find(std::to_string(chapter->Id) + "/Prompt")
          .SetActive(Game().GetChapterStarBoxInfo(chapter->Id));
  m_View.m_BtnXingJiJiangLi_Prompt.SetActive(Game().GetChapterStarBoxInfo(chapterTypeId));
}

// ---- Tabs and buttons ----

void NLevelCtrl::ShowLocks() {
  const bool isShut = !StillToDoForElite().empty(), hasLock = isShut && !IsTurnOf(FirstElite());
  m_View.m_BtnWaiFan_UnLock.SetActive(hasLock);
  m_View.m_BtnWaiFan.SetMaterial(isShut && !hasLock ? "UIGray" : "");  // only the player's level is lacking
  m_View.m_BtnHuoDong_UnLock.SetActive(Game().GetLUpgradeConfigUnlockBool(feature::Materials));
  GreyWhileLocked(m_View.m_BtnXingJiPaiMing, feature::StarRanking);
  GreyWhileLocked(m_View.m_BtnShop, feature::Shop);
  m_View.m_BtnShop_Prompt.SetActive(!Game().GetLUpgradeConfigUnlockBool(feature::Shop) &&
                                    Game().ReturnShopRefreshTypeValue());
}

void NLevelCtrl::BindButtons() {
  OnTap(m_View.m_BtnZhuXianJuQing, [this] {
    if (m_Type != Main) OpenTab(Main);
  });
  OnTap(m_View.m_BtnWaiFan, [this] {
    if (m_Type == Elite) return;
    if (const auto missing = StillToDoForElite(); !missing.empty()) return ShowToast(missing);
    OpenTab(Elite);
    host::After(0.2, [id = GetSessionId()] { TheGuide().CheckGuideForce(Trigger::Redrawn, id); });
  });
  OnTap(m_View.m_BtnHuoDong, [this] {
    Game().GetLUpgradeConfigUnlock(feature::Materials, [this] {
      if (m_Type != Materials) OpenTab(Materials);
    });
  });
  LeaveOn(m_View.m_BtnBack);
  OnTap(m_View.m_BtnBianDui, [this] { LeaveFor(UISessionID::CorpsPreset); });
  OnTap(m_View.m_BtnXingJiPaiMing,
        [this] { Game().GetLUpgradeConfigUnlock(feature::StarRanking, [this] { OpenStarRanking(); }); });
  OnTap(m_View.m_BtnXingJiJiangLi, [this] {
    if (!chapterTypeId) return;
    PlaySound(sound::Press);
    OpenWindow(NLevelJiangLiData{chapterTypeId});
  });
  OnTap(m_View.m_BtnShop, [this] { LeaveFor(ShopData{shop_tab::NightMarket}); });
}

void NLevelCtrl::OpenTab(Tab tab) {
  PlaySound(sound::Tab);
  m_Type = tab;
  ShowTab();
  if (tab == Materials) return SetEventViewInfo();
  m_Chapter = 0;
  AddLevelChapter();
}

void NLevelCtrl::ShowTab() {
  const bool isCampaign = m_Type != Materials;
  for (const Node node : {m_View.m_ScrollView, m_View.m_Frame, m_View.m_ScrollViewInfo, m_View.m_BtnBianDui,
                          m_View.m_BtnXingJiPaiMing, m_View.m_BtnXingJiJiangLi, m_View.m_BtnShop})
    node.SetActive(isCampaign);
  m_View.m_ScrollEventViewInfo.SetActive(!isCampaign);
  SetBut1(m_View.m_BtnZhuXianJuQing, m_Type == Main);
  SetBut1(m_View.m_BtnWaiFan, m_Type == Elite);
  SetBut1(m_View.m_BtnHuoDong, m_Type == Materials);
  SetCurrency(Wealth::None, isCampaign ? Wealth::LevelStar : Wealth::None, Wealth::Vit);
}

// The elite levels open with the first of them.
std::string NLevelCtrl::StillToDoForElite() {
  return Game().GetPVEProgress(Elite).chapterId != 0 ? "" : StillToDo(FirstElite());
}

void NLevelCtrl::OpenStarRanking() {
  PlaySound(sound::Press);
  tutorial::RankLoadingRequest request;
  request.set_ranktype(static_cast<int>(RankKind::CampaignStars));
  Request(request, [](const auto& answer) {
    RankingData ranking{ReadRecords<RankRecord>(answer.rankdata()), answer.myvalue(), {}};
    Game().SetOwnRankInfo(ranking.rankData);
    OpenWindow(UISessionID::LevelTop, ranking);
  });
}

// ---- Chapters ----

std::vector<const LChapterConfig*> NLevelCtrl::Chapters() const {
  std::vector<const LChapterConfig*> chapters;
  for (const LChapterConfig& chapter : Game().GetChapterTable())
    if (chapter.Type == m_Type) chapters.push_back(&chapter);
  std::ranges::sort(chapters, {}, &LChapterConfig::Sequence);
  return chapters;
}

void NLevelCtrl::AddLevelChapter() {
  const auto chapters = Chapters();
  const auto rows = Rows(m_View.m_ScrollViewContent, "nLevelChapter", chapters.size());
  const LChapterConfig *furthest = nullptr, *remembered = nullptr;
  for (size_t i = 0; i < chapters.size(); ++i) {
    FillChapter(rows[i], *chapters[i]);
    if (Game().IsChapterUnlockByChapterId(chapters[i]->Id)) furthest = chapters[i];
    if (chapters[i]->Id == m_Chapter) remembered = chapters[i];
  }
  const LChapterConfig* chosen = m_Chapter ? remembered : furthest;
  if (!chosen) {
    chapterTypeId = 0;
    Rows(m_View.m_ScrollViewInfoContent, "nLevelItemInfo", 0);
    m_View.m_BtnXingJiJiangLi_Prompt.SetActive(false);
    return;
  }
  Choose(*chosen);
  const auto place = std::ranges::find(chapters, chosen) - chapters.begin() + 1;
  m_View.m_ScrollView.SetScrollPos({place < 2 ? 0 : -(place - 2) * ChapterWidth, 0});
}

void NLevelCtrl::FillChapter(Node row, const LChapterConfig& chapter) {
  row.SetName(std::to_string(chapter.Id));
  row.Find("Select").SetActive(false);
  row.Find("Card/Cover").SetActive(!Game().IsChapterUnlockByChapterId(chapter.Id));
  const Node level = row.Find("Card/Cover/Sign/Level");  // of the next chapter, when nothing else keeps it shut
  level.SetActive(IsTurnOf(chapter) && AsksForLevel(chapter));
  level.SetText(Tid("TID_UI_Common_0101", chapter.UnLock));
  row.Find("Card/Number").SetText(Tid(chapter.Name));
  row.Find("Card/Title").SetText(Tid(chapter.ChapterName));
  row.Find("Prompt").SetActive(Game().GetChapterStarBoxInfo(chapter.Id));
  SetSprite(row.Find("Card/Window/Image"), chapter.TitleBG);
  OnTap(row, [this, &chapter] { PressChapter(chapter); });
}

void NLevelCtrl::PressChapter(const LChapterConfig& chapter) {
  if (!Game().IsChapterUnlockByChapterId(chapter.Id)) return RefuseChapter(chapter);
  TheGuide().CompleteStep(Finish::Tap);
  host::After(0.2, [id = GetSessionId()] { TheGuide().CheckGuideForce(Trigger::Redrawn, id); });
  if (chapter.Id == chapterTypeId) return;
  PlaySound(sound::Press);
  m_Level = 0;
  Choose(chapter);
}

void NLevelCtrl::RefuseChapter(const LChapterConfig& chapter) {
  const LLevelConfig& first = FirstLevel(chapter);
  if (const auto missing = StillToDo(chapter); !missing.empty())
    ShowToast(missing);
  else if (!Game().GetLevelUnlock(first.Id))
    ShowToast(Tid(first.OpenTips_LevelUnLock));
}

void NLevelCtrl::Choose(const LChapterConfig& chapter) {
  for (const Node row : m_View.m_ScrollViewContent.Children())
    row.Find("Select").SetActive(row.Name() == std::to_string(chapter.Id));
  AddLevelInfo(chapter);
}

// ---- Levels ----

void NLevelCtrl::AddLevelInfo(const LChapterConfig& chapter) {
  RemoveHalo();
  chapterTypeId = chapter.Id;
  m_View.m_BtnXingJiJiangLi_Prompt.SetActive(Game().GetChapterStarBoxInfo(chapter.Id));
  const auto rows = Rows(m_View.m_ScrollViewInfoContent, "nLevelItemInfo", chapter.LevelList.size());
  for (size_t i = 0; i < rows.size(); ++i) FillLevel(rows[i], chapter, static_cast<int>(i));
  ShowStarsOf(chapter);

  AfterEvenIfClosed(0.04, [this, &chapter] { ScrollLevels(chapter); });
  AfterEvenIfClosed(1.04, [this] {
    ReportReady();
    OfferLesson(Trigger::Ready);
  });
}

void NLevelCtrl::FillLevel(Node row, const LChapterConfig& chapter, int place) {
  const ChapterLevel& entry = chapter.LevelList[place];
  const LLevelConfig& level = Game().GetLevelConfigByID(entry.Param);
  const bool isOpen = Game().GetLevelUnlock(level.Id);
  const int stars = Game().GetMaxStar(level.Id);
  const bool isCurrent = isOpen && stars == 0 && Game().GetMaxCheckpoint(m_Type).chapterId == chapter.Id;

  row.SetName(std::to_string(level.Id));
  row.Find("Current").SetActive(isCurrent);
  row.Find("Plain").SetActive(!isCurrent && stars == 0);
  row.Find("Won").SetActive(stars > 0);
  row.Find("TrailWon").SetActive(stars > 0);
  row.Find("Number").SetText(std::to_string(chapter.Sequence) + "-" + std::to_string(place + 1));
  const Node card = row.Find("Card");
  card.Find("Cover").SetActive(!isOpen);
  card.Find("Signs/Boss").SetActive(entry.Type == BossLevel);
  card.Find("Signs/Story").SetActive(!level.Story_Enter.empty() || !level.Story_Leave.empty());
  card.Find("Title").SetText(Tid(level.Name));
  for (int star = 1; star <= 3; ++star)
    card.Find("Stars/Star" + std::to_string(star) + "/Lit").SetActive(stars >= star);
  const Node scenery = card.Find("Window/Image");
  SetSprite(scenery, level.LevelTitleBG);
  scenery.SetPos({place * 50 % 140 + 0.0, 0});  // each level another part of it, but not the sign at its right
  OnTap(row, [this, &level] { PressLevel(level); });

  if (!isCurrent) return;
  m_HaloTimer.Once(host::Clock::Game, 1, [this, row] {
    if (!m_Halo && Game().GetOwnLevel() < Game().m_DefCfg.GuideLvNewLevelTips && !TheGuide().iSReturnLockScrrrn())
      ShowHalo(row);
  });
}

void NLevelCtrl::ShowHalo(Node row) {
  if (!row) return;
  m_Halo = TheUI().m_AssetDic.Create(Halo, row);
  m_Halo.SetLocalPos({0, -62});
}

void NLevelCtrl::RemoveHalo() {
  m_HaloTimer.Cancel();
  m_Halo.Destroy();
}

// Five levels are in sight. The newest one, or the one that the player left, stands among them.
void NLevelCtrl::ScrollLevels(const LChapterConfig& chapter) {
  const int count = static_cast<int>(chapter.LevelList.size());
  const auto behind = [](int levels) { return levels * LevelHeight + 128; };
  double offset = count <= 5 ? 0 : behind(count - 6);
  const auto furthest = Game().GetMaxCheckpoint(m_Type);
  if (count > 5 && chapter.Id == furthest.chapterId) {
    const int position = Game().GetDungeonOrderID(furthest.dungeonId);
    if (position <= 5)
      offset = 0;
    else if (count - position > 2)
      offset = behind(position - 5);
  }
  if (m_Level) {
    offset = 0;
    const LChapterConfig* remembered = m_Chapter ? Game().GetChapterConfig(m_Chapter) : nullptr;
    if (remembered && remembered->LevelList.size() > 5)
      for (const ChapterLevel& entry : remembered->LevelList)
        if (entry.Param == m_Level && entry.ID > 5) offset = behind(entry.ID - 5);
  }
  m_View.m_ScrollViewInfo.SetScrollOn(false, count > 5);
  m_View.m_ScrollViewInfo.SetScrollPos({0, offset});
}

void NLevelCtrl::PressLevel(const LLevelConfig& level) {
  if (!Game().GetLevelUnlock(level.Id)) return;
  PlaySound(sound::Press);
  Close();
  Game().SetNewLevel(level.Id);
  if (level.Story_Enter.empty() || Game().GetDungeonStoryType(level.Id) != story_state::Unread)
    return EnterLevel(level.Id);
  OpenWindow(StoryData{{level.Story_Enter}, {}, Kept([this, id = level.Id] { EnterAfterStory(id); })});
}

void NLevelCtrl::EnterAfterStory(int level) {
  const auto read = [this, level] {
    Game().SetDungeonStoryType(level, story_state::EnterRead);
    EnterLevel(level);
  };
  Request(StoryReport(level, story_state::EnterRead), read, [](int code) {
    OpenErrorDesPanel(code);
    TheUI().ShowTop();
  });
}

void NLevelCtrl::EnterLevel(int level) {
  m_Open = false;
  m_Chapter = chapterTypeId;
  m_Level = level;
  OpenWindow(PvELevelInformationData{level});
}

REGISTER_SCREEN(NLevelCtrl, NLevel);
