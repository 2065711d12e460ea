/*
 * Shows mail, missions and chat for a player who has had some days of play. MakeBusy posts the
 * letters and records the deeds that the missions count, while Talk and ClaimOne act on the open
 * screens. The "empty" and "done" exhibits stand at the end because they clear the letters and
 * mark the missions claimed, which the earlier ones need untouched.
 */
#include "Common/ChatMessage.h"
#include "Controller/Mail/Records.h"
#include "Data/LDataManager.h"
#include "EventSystem/EventDefine.h"
#include "Screens/Gallery.h"
#include "UIScripts/Screen.h"
#include "server/Rules/Deeds.h"
#include "server/Rules/Mail.h"

namespace gallery {
namespace {

using namespace practice;

void MakeBusy(Call& call) {
  for (int days = 0; days < 6; ++days) {
    PostMail(call,
             {"TID_Mail_Card_Title", "TID_Mail_Card_Content;2026-03-01", {{item::Diamonds, 100}, {item::Energy, 30}}});
    // The letter just posted is taken to be the last, and is aged here because PostMail is given
    // no date.
    Letter& letter = LettersOf(call).back();
    // The letters are 2, 7, 12, 17, 22 and 27 days old.
    letter.Sent -= (5 * days + 2) * Day;
    // The second letter has nothing attached, and the last three are already taken.
    if (days == 1) letter.Attachment.clear();
    if (days > 2) letter.Flag = MailTaken;
  }
  Did(call, Deed::MainLevelWon, 3);
  Did(call, Deed::ShopPurchase);
  Did(call, Deed::Draw);
}

void ClaimAll(Call& call) {
  for (auto& mission : *call.Game().mutable_mission()) mission.set_status(mission_status::Claimed);
}

void Talk() {
  Tap("ChatBut");
  // The messages are sent as events, so the chat is given time to open first.
  Wait(0.5);
  // Both the text and the name open a tag without closing it, and the text is longer than its
  // field.
  EVENT_CHATDATA_UPDATE({.msg = "<color=#FF0000>Wide words, and as many of them as the server lets through, which is "
                                "more than the field takes.",
                         .nickName = "<b>Wyn",
                         .level = 60,
                         .vipLeve = 15});
  // Carries the player's own id, so it counts as his message and not another's.
  EVENT_CHATDATA_UPDATE({.msg = "Good evening!", .playerId = Game().GetOwnId()});
}

void ClaimOne() {
  Tap("DailyScroll View/Viewport/Content/1104/ReceiveBut");
  // The award box covers the list and has to be closed before the list is scrolled.
  Tap(UISessionID::AwardBox, "BGBut/Tips");
  TheUI().Return(UISessionID::Mission)->View().Root.Find("DailyScroll View").SetScrollPos({0, 2000});
}

const std::vector<Exhibit> Exhibits = {
    {UISessionID::Mail},
    {[] { return MailInterfaceData{Game().GetEmails().front().emailId}; }},
    {[] { return MailInterfaceData{Game().GetEmails().back().emailId}; }, "taken"},
    {UISessionID::Mission},
    {UISessionID::Mission, "claimed", ClaimOne},
    {UISessionID::Mission, "achievements", Taps({"AchievementBut"})},
    {UISessionID::Chat, "", Talk},
    {UISessionID::Home, "chat", [] { EVENT_CHATDATA_UPDATE({}); }},
    {.Opens = UISessionID::Mail, .Name = "empty", .Prepare = [](Call& call) { LettersOf(call).clear(); }},
    {.Opens = UISessionID::Mission, .Name = "done", .Then = Taps({"AchievementBut"}), .Prepare = ClaimAll},
};
const Wing Letters("Mail", Exhibits, MakeBusy);

}  // namespace
}  // namespace gallery
