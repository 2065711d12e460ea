#include "Common/LevelData.h"
#include "Common/TimeText.h"
#include "Controller/Level/NLevelCtrl.h"
#include "Data/LDataManager.h"
#include "Excels/ItemTables.h"
#include "TakePreciousBoxProto.pb.h"
#include "UIScripts/Ranking.h"
#include "View/Level/NLevelJiangLiPanel.h"

namespace {

constexpr int SoundBack = 5002, SoundTake = 5003;

// The boxes that the stars of a chapter open.
class NLevelJiangLiCtrl : public Screen<NLevelJiangLiPanel> {
 public:
  using Screen::Screen;

  void OnPostLoad() override {
    GateOpening([this] { ReportReady(); });
    CloseOn(m_View.m_BtnExit, [] {
      if (const auto map = TheUI().Shown<NLevelCtrl>(UISessionID::NLevel)) map->NewStarData();
    });
    const LChapterConfig& chapter = *Player().GetChapterConfig(Data<NLevelJiangLiData>().cfg);
    const auto& progress = Player().GetPVEProgress(chapter.Type).dungeons;
    m_Stars = 0;
    for (const ChapterLevel& level : chapter.LevelList)
      if (const auto found = progress.find(level.Param); found != progress.end() && level.Type <= 2)
        m_Stars += found->second.flag;
    for (const ChapterStarBox& box : chapter.StarBox) AddBox(chapter.Id, box);
  }

 private:
  static LDataManager& Player() { return LDataManager::Instance(); }

  void AddBox(int chapter, const ChapterStarBox& box) {
    Node row = TheUI().m_AssetDic.Form("ExpeditionStageRewardItem").Create(m_View.Boxes);
    row.SetName("ExpeditionStageRewardItem" + std::to_string(box.ID));
    row.Find("Title").SetText(Tid("TID_Des_Level_0007", box.Star));
    for (const ItemNum& award : Player().GetLAwardBoxConfigByID(box.Award).AwardList)
      AddItem(row.Find("Items"), {award.Item, award.Num});
    ShowState(row, chapter, box);
    OnTap(row.Find("Button"), [this, row, chapter, &box] {
      if (m_Stars >= box.Star && !Player().IsStarBoxTaken(chapter, box.ID)) Take(row, chapter, box);
    });
  }

  void ShowState(Node row, int chapter, const ChapterStarBox& box) const {
    struct Look {
      const char *Picture, *Text;
      host::Color Colour;
    };
    constexpr host::Color Dark{0.2, 0.2, 0.2, 1};
    const Look look = Player().IsStarBoxTaken(chapter, box.ID) ? Look{"Button_xuanze03", "TID_Button_Common_0016", Dark}
                      : m_Stars >= box.Star                    ? Look{"Button_xuanze02", "TID_Button_Common_0017", Dark}
                                                               : Look{"Button_xuanze01", "TID_Button_Common_0018", {}};
    row.Find("Button").SetPicture(TheUI().m_AssetDic.Picture(look.Picture));
    row.Find("Button/Text").SetText(Tid(look.Text));
    row.Find("Button/Text").SetTint(look.Colour);
  }

  void Take(Node row, int chapter, const ChapterStarBox& box) {
    PlaySound(SoundTake);
    tutorial::TakePreciousBoxRequest request;
    request.set_chapterid(chapter);
    request.set_id(box.ID);
    request.set_dropid(0);
    Request(553, request, [this, row, chapter, &box](const tutorial::TakePreciousBoxResponse& answer) {
      Player().SetChapterStarBoxInfo(chapter, box.ID);
      if (row) ShowState(row, chapter, box);
      ShowAwards(answer.item());
    });
  }

  int m_Stars = 0;
};

// The leading players by campaign stars. Whoever taps it away at once still sees it for a moment.
class LevelTopCtrl : public RankingCtrl {
 public:
  using RankingCtrl::RankingCtrl;

  void OnPostLoad() override {
    const auto& ranking = Data<RankingData>();
    RankingList list{ranking.rankData, Tid("TID_UI_LevelTop_0002"), Tid("TID_UI_LevelTop_0003"),
                     [](const RankRecord& row) { return IntToText(row.rankValue); }, Places};
    Show(Tid("TID_UI_LevelTop_0001"), Tid("TID_UI_LevelTop_0002"),
         FindOwnRank(ranking.rankData, IntToText(ranking.myValue)), std::move(list), {});
    m_Young.Once(host::Clock::Game, 2);
    OnTap(m_View.BGBut, [this] {
      if (!m_Young.Active()) return Leave();
      if (!m_Closing.Active()) m_Closing.Once(host::Clock::Game, 1.5, [this] { Leave(); });
    });
  }

  void HideSession(const UICommonHandler* handler) override {
    m_Closing.Cancel();
    RankingCtrl::HideSession(handler);
  }

 private:
  static constexpr int Places = 8;

  void Leave() {
    PlaySound(SoundBack);
    if (Data<RankingData>().theCallBack) Data<RankingData>().theCallBack();
    Close();
  }

  host::Timer m_Young, m_Closing;
};

}  // namespace

void RegisterStarScreens(UIManager& ui) {
  ui.Register<NLevelJiangLiCtrl>(UISessionID::NLevelJiangLi);
  ui.Register<LevelTopCtrl>(UISessionID::LevelTop);
}
