#include "Controller/Event/DungeonPoster.h"
#include "Excels/LevelTables.h"
#include "Manager/Widgets.h"
#include "View/Event/EventLeveOpenPanel.h"

namespace {

// A poster for the material dungeons that are open every day for a while. The hub has loaded them.
class EventLeveOpenCtrl : public DungeonPoster<EventLeveOpenPanel> {
 public:
  using DungeonPoster::DungeonPoster;

 private:
  void Fill() override {
    DungeonPoster::Fill();
    Listen(EVENT_DATA_UPDATE, [this] { ShowOpen(); });  // others, once the next week has begun
    ShowOpen();
  }

  void ShowOpen() {
    ClearRows(m_View.ResItem, m_View.ResPanel);
    const MaterialProgress* progress = Game().GetHuoDongEliteInfoAll();
    if (!progress) return;
    const ServerJson params(Live().effectTypeParamStr);
    for (const MaterialChapter& chapter : progress->chapterData)
      for (const int open : params["OpenChapter"].Numbers())
        if (open == chapter.chapterId) AddCard(open);
  }

  void AddCard(int chapter) {
    const Node card = AddRow(m_View.ResItem, m_View.ResPanel, std::to_string(chapter));
    if (const LChapterConfig* row = Game().GetChapterConfig(chapter))
      SetSprite(card.Find("Monster"), row->EventTitleBG.value_or(0));
    for (const ServerJson& info : m_Params["Info"].List()) {
      if (info["ChapterID"].Number() != chapter) continue;
      card.Find("Name/Text").SetText(info["Name"].Text());
      card.Find("Tips1/Text1").SetText(info["Tips"].Text());
      card.Find("Tips1/Text2").SetText(info["Tips1"].Text());
    }
  }
};

}  // namespace

REGISTER_SCREEN(EventLeveOpenCtrl, EventLeveOpen);
