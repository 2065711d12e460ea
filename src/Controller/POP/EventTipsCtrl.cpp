/*
 * Fills one pop-up from its data record: the texts first, then a card for each item id in the
 * list, and last the placing by the object in data.Obj.
 */
#include "Controller/POP/Records.h"
#include "Controller/POP/TipPlace.h"
#include "Data/LDataManager.h"
#include "Excels/ItemTables.h"
#include "UIScripts/Screen.h"
#include "View/POP/EventTipsPanel.h"

namespace {

// Explains an activity, and what can be won there.
class EventTipsCtrl : public Screen<EventTipsPanel> {
 public:
  using Screen::Screen;

  void OnPostLoad() override {
    const auto& data = Data<EventTipsData>();
    // The texts are shown as they come, without Tid, so the caller must hand over finished
    // wording.
    m_View.Title.SetText(data.Title);
    m_View.Des.SetText(data.Des);
    m_View.GetTitle.SetText(data.CanGetListTitle);
    // An empty list hides its heading and its container alike, and the loop below then adds
    // nothing.
    m_View.GetTitle.SetActive(!data.CanGetList.empty());
    m_View.CanGetItemList.SetActive(!data.CanGetList.empty());
    for (const int id : data.CanGetList) {
      const LItemConfig& item = Game().GetItemConfigByID(id);
      GetMgr(mgr_name::PrefabManager)
          .SetItemByItem(TheUI().m_AssetDic.Form("ItemCard").Create(m_View.CanGetItemList), m_View.CanGetItemList,
                         item.ItemIcon, item.QualityLevel)
          .Obj.SetScale(0.8);
    }
    StandOver(m_View.m_Content, data.Obj);
  }
};

}  // namespace

REGISTER_SCREEN(EventTipsCtrl, EventTips);
