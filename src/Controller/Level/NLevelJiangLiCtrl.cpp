#include "Controller/Level/NLevelCtrl.h"
#include "Controller/Level/Records.h"
#include "Data/LDataManager.h"
#include "Excels/ItemTables.h"
#include "Excels/LevelTables.h"
#include "Manager/ReEntry.h"
#include "TakePreciousBoxProto.pb.h"
#include "UIScripts/ClaimButton.h"
#include "UIScripts/Screen.h"
#include "View/Level/NLevelJiangLiPanel.h"

namespace {

// The boxes that the stars of a chapter open.
class NLevelJiangLiCtrl : public Screen<NLevelJiangLiPanel> {
 public:
  using Screen::Screen;

  void OnPostLoad() override {
    GateOpening([this] { ReportReady(); });
    CloseOn(m_View.m_BtnExit, [] {
      if (const auto map = TheUI().Shown<NLevelCtrl>(UISessionID::NLevel)) map->NewStarData();
    });
    const LChapterConfig& chapter = *Game().GetChapterConfig(Data<NLevelJiangLiData>().cfg);
    const auto& progress = Game().GetPVEProgress(chapter.Type).dungeons;
    m_Stars = 0;
    for (const ChapterLevel& level : chapter.LevelList)
      if (const auto found = progress.find(level.Param); found != progress.end() && level.Type <= 2)
        m_Stars += found->second.flag;
    for (const ChapterStarBox& box : chapter.StarBox) AddBox(chapter.Id, box);
  }

 private:
  void AddBox(int chapter, const ChapterStarBox& box) {
    const Node row = TheUI().m_AssetDic.Form("ExpeditionStageRewardItem").Create(m_View.Boxes);
    row.SetName("ExpeditionStageRewardItem" + std::to_string(box.ID));
    row.Find("textTit1").SetText(Tid("TID_Des_Level_0007", box.Star));
    for (const ItemNum& award : Game().GetLAwardBoxConfigByID(box.Award).AwardList)
      AddItem(row.Find("Items"), {award.Item, award.Num});
    ShowState(row, chapter, box);
    Listen(EVENT_REENTERED, [=, this, &box] { ShowState(row, chapter, box); });
    OnTap(row.Find("Button"), [this, row, chapter, &box] {
      if (m_Stars >= box.Star && !Game().IsStarBoxTaken(chapter, box.ID)) Take(row, chapter, box);
    });
  }

  void ShowState(Node row, int chapter, const ChapterStarBox& box) const {
    ShowClaim(row.Find("Button"), Game().IsStarBoxTaken(chapter, box.ID), m_Stars >= box.Star);
  }

  void Take(Node row, int chapter, const ChapterStarBox& box) {
    PlaySound(sound::Confirm);
    tutorial::TakePreciousBoxRequest request;
    request.set_chapterid(chapter);
    request.set_id(box.ID);
    request.set_dropid(0);
    Request(request, [this, row, chapter, &box](const auto& answer) {
      Game().SetChapterStarBoxInfo(chapter, box.ID);
      if (row) ShowState(row, chapter, box);
      ShowAwards(answer.item());
    });
  }

  int m_Stars = 0;
};

}  // namespace

REGISTER_SCREEN(NLevelJiangLiCtrl, NLevelJiangLi);
