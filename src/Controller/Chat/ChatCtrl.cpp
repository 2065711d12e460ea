#include <algorithm>
#include <utility>
#include <vector>

#include "ChatWorldGetMsgProto.pb.h"
#include "ChatWorldSendMsgProto.pb.h"
#include "Common/ChatMessage.h"
#include "Common/ShowPart.h"
#include "Data/FromServer.h"
#include "Data/LDataManager.h"
#include "Data/OpenErrorDesPanel.h"
#include "Excels/DefaultTable.h"
#include "Manager/Widgets.h"
#include "UIScripts/GreyWhileLocked.h"
#include "UIScripts/IfLost.h"
#include "UIScripts/Screen.h"
#include "View/Chat/ChatPanel.h"

namespace {

constexpr int MostCharacters = 57;
constexpr size_t LinesThatScroll = 5;
constexpr double NearTheEnd = 70;  // half a line

ChatMessage OwnMessage(std::string text) {
  return {.msg = std::move(text),
          .nickName = Game().GetOwnName(),
          .level = Game().GetOwnLevel(),
          .vipLeve = Game().GetVipLevel(),
          .playerId = Game().GetOwnId(),
          .headPortrait = Game().GetOwnIconID()};
}

// The player's own lines show him as he is now. Made-up players talk in his language.
void SetChatItem(Node cell, const ChatMessage& sent) {
  const bool isOwn = sent.playerId == Game().GetOwnId();
  const ChatMessage line = isOwn ? OwnMessage(sent.msg) : sent;
  cell.Find("Own").SetActive(isOwn);
  cell.Find("Other").SetActive(!isOwn);
  const Node half = cell.Find(isOwn ? "Own" : "Other");
  CreatIconPreFer(line.headPortrait, half.Find("Head/Icon"));
  half.Find("Vip/Text").SetText("V" + std::to_string(line.vipLeve));
  half.Find("Level").SetText("Lv" + std::to_string(line.level));
  const std::string name = ShownName(line.nickName);
  half.Find("Name").SetText(name);
  half.Find("Bubble/Text").SetText(name == line.nickName ? line.msg : InOwnLanguage(line.msg));
}

// The world chat: a button that counts unread lines, and the panel behind it. Built once, it stays until all screens
// close.
class ChatCtrl : public Screen<ChatPanel> {
 public:
  using Screen::Screen;

  void OnPostLoad() override {
    SetBut1(m_View.WorldBut, true);
    m_View.InputField.SetInputLimit(MostCharacters);
    m_View.InputField.SetPlaceholder(Tid("TID_Chat_Placeholder"));
    m_View.ChatBut.OnPress([this] { OpenPanel(); });
    m_View.BGBut.OnPress([this] { ClosePanel(); });
    for (const Node tab : {m_View.PrivateBut, m_View.GuildBut})
      tab.OnPress([this] { Refuse(Tid("TID_Tips_Common_0004")); });
    m_View.SendBut.OnPress([this] { Game().GetLUpgradeConfigUnlock(feature::Chat, [this] { SendLine(); }); });
    Listen(EVENT_CHATDATA_UPDATE, [this](const ChatMessage& line) { OnLine(line); });
  }

 private:
  void ShowPanel(bool shown) {
    ShowPart(m_View.Content, shown);
    ShowPart(m_View.ChatBut, !shown);
    if (shown) m_View.Content.Trigger("Open");
  }

  void OpenPanel() {
    PlaySound(sound::Press);
    OnPullMessageList();
    ShowPanel(true);
    GreyWhileLocked(m_View.SendBut, feature::Chat);
    m_Unread = 0;
    m_View.Badge.SetActive(false);
    CreateChat(true);
  }

  void ClosePanel() {
    PlaySound(sound::Back);
    ShowPanel(false);
  }

  // Without the spinner: the panel can be used meanwhile. `unsure` is what he said when the answer was lost.
  void OnPullMessageList(const std::string& unsure = {}) {
    AskServer(tutorial::ChatWorldGetMsgRequest(), Kept([this, unsure](const auto& reply) {
                if (!reply) return OpenErrorDesPanel(reply.Result);
                const tutorial::ChatWorldGetMsgResponse recent = reply.Read();
                m_Lines.clear();
                for (const tutorial::ChatMsgInfo& line : recent.msglist()) {
                  m_Lines.push_back(ToChatMessage(line));
                  if (line.playerid() == Game().GetOwnId() && line.msg() == unsure) ClearLine(unsure);
                }
                CreateChat(true);
              }));
  }

  void SendLine() {
    const std::string text = m_View.InputField.Input();
    if (text.empty()) return Refuse(Tid("TID_Chat_Empty"));
    if (std::ssize(text) > Game().m_DefCfg.max_chat_msg_len) return ShowToast(Tid("TID_Chat_TooLong"));
    if (Game().GetSensitiveWords(text)) return Refuse(Tid("TID_Chat_Forbidden"));
    // In a fight a request may wait for the end of a pause, or of the fight: a spinner would block the way there.
    const bool hasSpinner = !TheUI().IsShownScene(UISessionID::BattleUI);
    if (!hasSpinner && std::exchange(m_IsSending, true)) return;
    m_View.InputField.MarkInput(true);  // what he types before the answer begins the next line
    tutorial::ChatWorldSendMsgRequest request;
    request.set_msg(text);
    if (hasSpinner)
      return Request(request, [this, text] { OnSent(text); }, [this, text](int result) { OnRefused(result, text); });
    AskServer(request, Kept([this, text](const auto& reply) {
                m_IsSending = false;
                if (!reply) return OnRefused(reply.Result, text);
                OnSent(text);
              }));
  }

  void OnRefused(int result, const std::string& text) {
    m_View.InputField.MarkInput(false);  // to be mended
    ShowFailure(result, [this, text] { OnPullMessageList(text); });
  }

  void OnSent(const std::string& text) {
    m_Lines.push_back(OwnMessage(text));
    ClearLine(text);
    CreateChat(true);
  }

  // Unless he has begun the next one.
  void ClearLine(const std::string& sent) {
    if (m_View.InputField.Input() == sent) m_View.InputField.SetInput("");
  }

  void OnLine(const ChatMessage& line) {
    m_Lines.push_back(line);
    if (m_View.Content.Opacity() > 0) return CreateChat(m_View.ScrollView.ScrollPos().y >= End() - NearTheEnd);
    m_View.Badge.SetActive(true);
    m_View.BadgeText.SetText(++m_Unread);
  }

  double End() const { return std::max(0.0, m_View.ScrollView.Content().Size().y - m_View.ScrollView.Size().y); }

  // Who has scrolled back keeps his place.
  void CreateChat(bool toTheEnd) {
    host::ListSetup list{.live = 7, .gap = {0, -4}};
    for (size_t place = 1; place <= m_Lines.size(); ++place) list.keys.push_back(std::to_string(place));
    list.fill = [this](Node cell, const std::string&, int place) { SetChatItem(cell, m_Lines[place - 1]); };
    m_View.ScrollView.SetList(std::move(list));
    m_View.ScrollView.SetScrollOn(false, m_Lines.size() >= LinesThatScroll);
    if (toTheEnd) m_View.ScrollView.SetScrollPos({0, End()});
  }

  std::vector<ChatMessage> m_Lines;  // the oldest first
  bool m_IsSending = false;
  int m_Unread = 0;
};

}  // namespace

REGISTER_SCREEN(ChatCtrl, Chat);
