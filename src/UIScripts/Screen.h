#pragma once
#include <cstdint>
#include <functional>
#include <string>
#include <string_view>
#include <utility>

#include "Common/Guide.h"
#include "Common/Ids.h"
#include "Common/Message.h"
#include "Common/Records/ItemInfo.h"
#include "Common/Records/NItemData.h"
#include "Common/UISessionID.h"
#include "EventSystem/EventDefine.h"
#include "Framework/FWFacade.h"
#include "Manager/LPrefabManager.h"
#include "Manager/Texts.h"
#include "Manager/UIManager.h"
#include "Manager/UISession.h"

std::string NotEnoughOf(int itemId);  // the text of a refusal: the player has too little of that item or currency

// What the controllers of many screens do alike, each in one line.
class ScreenBase : public UISession {
 public:
  using UISession::UISession;
  bool Opened() const { return m_PanelAniFinish; }  // false while GateOpening keeps the buttons deaf

 protected:
  // --- Requests ---
  // Puts up the spinner, sends, takes the spinner down and goes on with the decoded answer:
  //   Request(request, [this, box](const auto& answer) { ShowTaken(box, answer); });
  // The request's type gives the key and the type of the answer (Common/Protocol.h).
  // An action without an argument needs no answer body. A refusal by the server is shown. A second request while one
  // waits is not sent when a press made it, and waits when something else did. The controller lives until the answer.
  template <typename Message, typename Action>
  void Request(const Message& request, Action action) {
    Send(Wire<Message>::Key, request.SerializeAsString(), Decoder<Message>(std::move(action)), {}, false);
  }
  // The same, and `refused` gets a refusal (its code) instead of the player.
  template <typename Message, typename Action>
  void Request(const Message& request, Action action, std::function<void(int result)> refused) {
    Send(Wire<Message>::Key, request.SerializeAsString(), Decoder<Message>(std::move(action)), std::move(refused),
         false);
  }
  // The same behind a dark spinner, for the result of a level or a snatch.
  template <typename Message, typename Action>
  void RequestSettlement(const Message& request, Action action, std::function<void(int result)> refused = {}) {
    Send(Wire<Message>::Key, request.SerializeAsString(), Decoder<Message>(std::move(action)), std::move(refused),
         true);
  }

  // --- Refusals ---
  void Refuse(const std::string& text);  // sound and toast
  // Sound, where to get the item that is missing, and shortly after it the toast. `tab` is this screen's own, to which
  // the player comes back.
  void Shortage(int itemId, const std::string& text, int tab = 0);
  void Shortage(int itemId, int tab = 0) { Shortage(itemId, NotEnoughOf(itemId), tab); }

  // --- Opening, leaving ---
  // From this call in OnPostLoad on, buttons bound with OnTap are deaf until the opening animation has ended. Then
  // `opened` runs; many screens tell the tutorial there that they are ready: GateOpening([this] { ReportReady(); }).
  void GateOpening(std::function<void()> opened = {});
  void ReportReady() { TheGuide().CheckGuideForce(Trigger::Ready, GetSessionId()); }
  void OnTap(host::Node button, std::function<void()> action);
  void CloseOn(host::Node button, std::function<void()> before = {});  // a pop-up's background: sound, close
  void LeaveOn(host::Node button, std::function<void()> before = {});  // a screen's leave button: sound, close, back
  void Close();
  void LeaveFor(const Destination& screen);  // an entrance: closes this full screen and opens another one
  void OpenAbove(const Destination& popup);  // the same for a pop-up over this screen
  enum class GrowthTab { Equipment = 2, Star = 4 };
  void GrowHeroes(GrowthTab tab);     // the advice after a defeat: leaves for the screen where heroes grow
  void OfferLesson(Trigger trigger);  // the tutorial's, if there is one that starts on this screen

  // --- Items ---
  // A pooled widget of an item under that parent, with its count or without. Held down it explains the item; `tip` says
  // where that tip stands and what it shows. The widgets go back when the screen hides or calls ReturnWidgets.
  FilledWidget AddItem(Node parent, const ItemInfo& item, NItemData tip = {});
  FilledWidget AddItemWithoutCount(Node parent, int itemId, NItemData tip = {});
  FilledWidget AddOwnHero(Node parent, int heroId);                   // the card of one of the player's heroes
  static WidgetHook TipOf(const ItemInfo& item, NItemData tip = {});  // the same explanation on any widget
  // While the widget is held, a tip is shown; `record` gives what it opens with.
  template <typename Make>
  static void HoldForTip(Node widget, Make record) {
    HoldForTip(widget, std::invoke_result_t<Make>::Id, std::move(record));
  }

 private:
  static void HoldForTip(Node widget, std::string_view tip, std::function<Destination()> record);

  using Decoded = std::function<bool(const MessageAnswer&)>;
  template <typename Message, typename Action>
  static Decoded Decoder(Action action) {
    return [action = std::move(action)](const MessageAnswer& message) {
      if constexpr (std::is_invocable_v<const Action&>) {
        action();
      } else {
        typename Wire<Message>::Answer answer;
        if (!message.Decode(answer)) return false;
        action(std::as_const(answer));
      }
      return true;
    };
  }
  void Send(int key, std::string body, Decoded answered, std::function<void(int)> refused, bool dark);

  bool m_PanelAniFinish = true;
};

// A controller with its view: `class MailCtrl : public Screen<MailPanel>`. The constructor is inherited.
template <typename Panel>
class Screen : public ScreenBase {
 public:
  using ScreenBase::ScreenBase;
  UIView& View() override { return m_View; }
  Panel m_View;
};

// The last line of a controller's file binds it to its screen: REGISTER_SCREEN(MailCtrl, Mail);
#define REGISTER_SCREEN(Controller, Name) \
  static const UIManager::Binding BindingOf##Name(UISessionID::Name, UIManager::Make<Controller>)

// Opens the box that shows what was gained, for example an answer's `item()`.
void ShowAwards(std::vector<ItemInfo> items, std::function<void()> closed = {});
template <typename Items>
void ShowAwards(const Items& items, std::function<void()> closed = {}) {
  ShowAwards(ItemInfos(items), std::move(closed));
}

// A shown screen's view out of sight and back; it stays open meanwhile.
void MoveAway(std::string_view screen);
void MoveBack(std::string_view screen);
