#include "Controller/Level/NLevelCtrl.h"
#include "Controller/Level/Records.h"
#include "Data/LDataManager.h"
#include "Excels/ItemTables.h"
#include "Excels/LevelTables.h"
#include "TakePreciousBoxProto.pb.h"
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
    Node row = TheUI().m_AssetDic.Form("ExpeditionStageRewardItem").Create(m_View.Boxes);
    row.SetName("ExpeditionStageRewardItem" + std::to_string(box.ID));
    row.Find("Title").SetText(Tid("TID_Des_Level_0007", box.Star));
    for (const ItemNum& award : Game().GetLAwardBoxConfigByID(box.Award).AwardList)
      AddItem(row.Find("Items"), {award.Item, award.Num});
    ShowState(row, chapter, box);
    OnTap(row.Find("Button"), [this, row, chapter, &box] {
      if (m_Stars >= box.Star && !Game().IsStarBoxTaken(chapter, box.ID)) Take(row, chapter, box);
    });
  }

  void ShowState(Node row, int chapter, const ChapterStarBox& box) const {
    struct Look {
      const char *Picture, *Text;
      host::Color Colour;
    };
    constexpr host::Color Dark{0.2, 0.2, 0.2, 1};
    const Look look = Game().IsStarBoxTaken(chapter, box.ID) ? Look{"Button_xuanze03", "TID_Button_Common_0016", Dark}
                      : m_Stars >= box.Star                  ? Look{"Button_xuanze02", "TID_Button_Common_0017", Dark}
                                                             : Look{"Button_xuanze01", "TID_Button_Common_0018", {}};
    row.Find("Button").SetPicture(TheUI().m_AssetDic.Picture(look.Picture));
    row.Find("Button/Text").SetText(Tid(look.Text));
    row.Find("Button/Text").SetTint(look.Colour);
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
