#pragma once
#include <any>
#include <memory>
#include <optional>
#include <string>

#include "Common/Destination.h"
#include "EventSystem/Event.h"
#include "EventSystem/SharedEnums.h"

struct UICommonHandler;
struct ChatMessage;

// Events of screens, data and sound. Those of the battle stand in BattleEvents.h.

// Screen identifier, the screen's open record (none for most screens).
inline const Event<std::string_view, const std::any&> UI_EVENT_WINDOW_OPEN{"UI_Window_Open"};
// Screen identifier, callbacks around the close (none as a rule).
inline const Event<std::string_view, const UICommonHandler*> UI_EVENT_WINDOW_CLOSE{"UI_Window_Close"};
// Item id, its count now. Only while the bag is shown.
inline const Event<int, int64_t> UI_EVENT_REFRESH_ITEM{"UI_Refresh_Item"};
// Player data changed: redraw.
inline const Event<> EVENT_DATA_UPDATE{"Data_Update"};
inline const Event<> MISSION_DATA_UPDATE{"Mission_Data_Update"};
inline const Event<> SHOP_DATA_UPDATE{"Shop_Data_Update"};
// VIP level or experience changed: the shop redraws its header.
inline const Event<> EVENT_VIP_CHANGES{"Vip_Changes"};
// The chat message that arrived.
inline const Event<const ChatMessage&> EVENT_CHATDATA_UPDATE{"ChatData_Update"};
// The kind that changed; for LevelStar the text "stars/maximum", for Level the new level.
inline const Event<Wealth, const std::string&> EVENT_WEALTH_CHANGES{"Wealth_Changes"};
// 1 toast or 2 marquee, the text. The notice layer shows it, unless one of its kind came just before.
inline const Event<int, const std::string&> EVENT_MESSAGE_CHANGES{"Message_Changes"};
// Voice id of the music; none stops it.
inline const Event<std::optional<int>> EVENT_PLAYER_BGMUSIC{"Player_BgMusic"};
// Voice id of the sound.
inline const Event<int> EVENT_PLAYER_EFFECTMUSIC{"Player_EffectMusic"};
// The same for a sound that is not kept loaded.
inline const Event<int> EVENT_PLAYER_TEMPORARYMUSIC{"Player_TemporaryMusic"};
inline const Event<> EVENT_MAINCITY_ENTER{"MainCity_Enter"};
inline const Event<> EVENT_MAINCITY_EXIT{"MainCity_Exit"};

// What most callers write.
inline void OpenWindow(const Destination& screen) { UI_EVENT_WINDOW_OPEN(screen.Screen(), screen.Record()); }
template <SharedRecord Record>
void OpenWindow(std::string_view id, Record record) {
  OpenWindow({id, std::move(record)});
}
inline void CloseWindow(std::string_view id) { UI_EVENT_WINDOW_CLOSE(id, nullptr); }
inline void PlaySound(int voice) { EVENT_PLAYER_EFFECTMUSIC(voice); }
inline void PlayTemporarySound(int voice) { EVENT_PLAYER_TEMPORARYMUSIC(voice); }
inline void PlayMusic(std::optional<int> voice) { EVENT_PLAYER_BGMUSIC(voice); }
inline void ShowToast(const std::string& text) { EVENT_MESSAGE_CHANGES(1, text); }
