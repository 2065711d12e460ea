#include "Data/ScreenFlags.h"

#include <algorithm>

#include "Common/Records/MessagesTypeOneData.h"
#include "Common/ShowPart.h"
#include "Common/UISessionID.h"
#include "Data/LDataManager.h"
#include "EventSystem/EventDefine.h"
#include "Excels/DefaultTable.h"
#include "Excels/ItemTables.h"
#include "Excels/SkillTables.h"
#include "Excels/TextTables.h"
#include "Host/Node.h"

namespace {

constexpr std::string_view ChatWidget = "UILayer/FixedRoot/Chat";

}  // namespace

void ScreenFlags::UpdateTitle(int code) const {
  const LErrorDesConfig* row = Game().GetLErrorDesConfigByID(code);
  const std::string text = row ? Game().GetLanguageConfigByID(row->Description) : std::string();
  OpenWindow(MessagesTypeOneData{text, Game().GetLanguageConfigByID("TID_Button_OK")});
}

void ScreenFlags::OpenChatPlane() const {
  const host::Node chat = host::FindAny(ChatWidget);
  if (!chat) return OpenWindow(UISessionID::Chat);
  ShowPart(chat.Find("ChatBut"), true);
  ShowPart(chat.Find("Content"), false);
}

void ScreenFlags::CloseChatPlane() const {
  const host::Node chat = host::FindAny(ChatWidget);
  if (!chat) return;
  ShowPart(chat.Find("ChatBut"), false);
  ShowPart(chat.Find("Content"), false);
}

bool ScreenFlags::GetCardLevelUpgrade(int hero) const {
  const HeroDataPtr owned = Game().GetSaveHeroData(hero);
  const auto& items = Game().m_DefCfg.HeroUpgradeItemList;
  return owned && Game().GetOwnLevel() > owned->level &&
         std::ranges::any_of(items, [](int item) { return Game().GetItemCount(item) > 0; });
}

bool ScreenFlags::GetSatisfySkillUpgrade(int hero) const {
  const HeroDataPtr owned = Game().GetSaveHeroData(hero);
  return owned && std::ranges::any_of(owned->skillList, [&](const SkillRecord& skill) {
           const LCostConfig& cost = Game().GetLCostConfig(skill.level);
           const LSkillUpgradeConfig& growth = Game().GetSkillUpgradeConfigByID(skill.skillId);
           return Game().GetSkillPoint() >= cost.SkillUpgrade2 && owned->starLevel >= growth.NeedHeroStar &&
                  Game().GetGold() >= cost.SkillUpgrade1 && skill.level < owned->level - growth.LevelLimitAdjustment;
         });
}
