/*
 * Fills a gem card in separate steps. Start binds the nodes and has to come first; Show writes the
 * head and the set lines, ShowAttributes reveals and fills the attributes, and ShowLock sets the
 * padlock. A caller uses just the steps its pop-up needs.
 */
#include "View/Gem/GemCardPlane.h"

#include "Data/LDataManager.h"
#include "Excels/GemTables.h"
#include "Manager/Texts.h"
#include "Manager/Widgets.h"
#include "UIScripts/GearList.h"
#include "UIScripts/GemBoard.h"

namespace {
// The effect's config holds a text id, and Tid puts the value into that text. Main and further
// attributes both go through here, so they read alike.
std::string AttributeText(int effect, double value) {
  return Tid(Game().GetLNuclearEffectConfigByID(effect).NuclearEffectDes, value);
}
}  // namespace

void GemCardPlane::Start() {
  Frame = Find("Frame");
  ProLine = Find("Frame/ProLine");
  AddPro = Find("Frame/AddPro");
  // Keeps the badge around the text, so that hiding it takes both away.
  EqType = Label("Frame/Head/EqType/Text", "TID_Gear_Worn").Parent();
  LockBtn = Find("Frame/Head/LockBtn");
  Buttons = Find("Frame/Buttons");
  EquipBtn = Button("Frame/Buttons/EquipBtn", "TID_Gear_PutOn");
  ChangeBtn = Button("Frame/Buttons/ChangeBtn", "TID_Gear_Replace");
  DownBtn = Button("Frame/Buttons/DownBtn", "TID_Gear_TakeOff");
  UpgradeBtn = Button("Frame/Buttons/UpgradeBtn", "TID_Button_Card_0010");
}

// Touches neither attributes nor lock; wornOfItsSet only goes on to the set lines.
void GemCardPlane::Show(const GemstoneRecord& gem, int wornOfItsSet) {
  const LNuclearElementConfig& kind = Game().GetLNuclearElementConfigByID(gem.gemstoneId);
  SetSprite(Frame.Find("Head/Icon/GemIcon"), kind.ElementIcon);
  Frame.Find("Head/GemName").SetText(Tid(kind.NuclearElementName));
  ShowFirst(Frame.Find("Head/star"), gem.starLevel);
  ShowSetLines(Frame, gem.suitType, wornOfItsSet);
}

void GemCardPlane::ShowAttributes(const GemstoneRecord& gem) {
  ProLine.SetActive(true);
  AddPro.SetActive(true);
  AddPro.Find("MasterProItem").SetText(AttributeText(gem.gemstoneAttriId, gem.attriValue));
  const Node others = AddPro.Find("Others");
  // A gem without further attributes hides the block and the loop adds nothing; one with two gets
  // two rows.
  others.SetActive(!gem.gemstoneAttList.empty());
  for (const GemstoneAttachment& part : gem.gemstoneAttList)
    AddRow(AddPro.Find("ProItem"), others).SetText(AttributeText(part.attriId, part.attriValue));
}

// Both pictures are set on every call, so exactly one of them is on, whatever showed before.
void GemCardPlane::ShowLock(bool locked) const {
  LockBtn.Find("Lock").SetActive(locked);
  LockBtn.Find("UnLock").SetActive(!locked);
}
