#include "Manager/NetworkManager.h"

#include <algorithm>
#include <utility>

#include "Common/Ids.h"
#include "Common/MayRepeat.h"
#include "Common/Records/AlertQuitData.h"
#include "Common/Records/LoadOpenData.h"
#include "Common/ShownScreens.h"
#include "Common/UISessionID.h"
#include "Data/LDataManager.h"
#include "Data/OpenErrorDesPanel.h"
#include "EnterGame.pb.h"
#include "EventSystem/EventDefine.h"
#include "HeartBeatProto.pb.h"
#include "Host/Device.h"
#include "Host/Host.h"
#include "Host/Storage.h"
#include "Manager/ReEntry.h"
#include "Manager/Texts.h"

namespace {

constexpr int EnterGame = Wire<tutorial::EnterGameRequest>::Key, HeartBeat = Wire<tutorial::HeartBeatRequest>::Key;
constexpr double AnswerTime = 30.5;  // seconds: a server that lives has lost the answer. A dead line shows after 30.
constexpr int AttemptsBeforeAsking = 5;

void CloseShown(std::string_view screen) {
  if (IsShownScene(screen)) CloseWindow(screen);
}

// Several of these may be under way at once; each other request waits for the former one of its key.
bool Overlaps(int key) { return key == EnterGame || key == HeartBeat; }

}  // namespace

NetworkManager& NetworkManager::Instance() {
  static NetworkManager manager;
  return manager;
}

void NetworkManager::Start() {
  host::socket::SetReceiver([this](int key, host::ByteBuffer buffer) { OnSocketData(key, std::move(buffer)); });
  SendToServer = [this](int key, std::string body, MessageCallback callback) {
    SendMessage(key, std::move(body), std::move(callback));
  };
  host::OnReturnFromBackground([this] {
    if (m_Entered) RecoverFromBackground();
  });
}

// --- Sending ---

void NetworkManager::SendMessage(int key, std::string body, MessageCallback callback) {
  if (m_Entered && !Overlaps(key) && IsShownScene(UISessionID::Load)) callback = BehindSpinner(std::move(callback));
  Queue({key, std::move(body), std::move(callback)}, key == EnterGame);
}

// Notes a request as awaited until this callback has run or is gone.
MessageCallback NetworkManager::BehindSpinner(MessageCallback answered) {
  const auto isAwaited = std::make_shared<bool>(true);
  std::erase_if(m_Awaited, [](const auto& request) { return request.expired(); });
  m_Awaited.push_back(isAwaited);
  return [this, isAwaited, answered = std::move(answered)](const MessageAnswer& answer) {
    *isAwaited = false;
    if (!IsAnyAwaited() && std::exchange(m_HoldsSpinner, false)) CloseShown(UISessionID::Load);
    if (answered) answered(answer);
    if (m_HoldsSpinner) HoldSpinner();
  };
}

bool NetworkManager::IsAnyAwaited() const {
  return std::ranges::any_of(m_Awaited, [](const auto& request) { return !request.expired() && *request.lock(); });
}

// After a cut, who asked behind the spinner gets it back until his answer: his screen must not be left meanwhile.
void NetworkManager::HoldSpinner() {
  m_HoldsSpinner = IsAnyAwaited() && !IsShownScene(UISessionID::BattleUI) && !m_LogoutPending;
  if (m_HoldsSpinner && !IsShownScene(UISessionID::Load)) OpenWindow(LoadOpenData{});
}

void NetworkManager::Queue(Message message, bool first) {
  Game().SendMessageList(
      [this, message = std::move(message)] {
        if (Overlaps(message.Key)) return Transmit(message);
        m_Lanes[message.Key].Held.push_back(message);
        SendNext(message.Key);
      },
      first);
}

void NetworkManager::SendNext(int key) {
  Lane& lane = m_Lanes[key];
  if (lane.Held.empty() || lane.Waiting) return;
  Message next = std::move(lane.Held.front());
  lane.Held.pop_front();
  Transmit(std::move(next));
}

// Lets the next request of that key take its turn in the queue.
void NetworkManager::Release(int key) {
  if (!m_Lanes[key].Held.empty()) Game().SendMessageList([this, key] { SendNext(key); });
}

void NetworkManager::Transmit(Message message) {
  const bool waits = m_Reconnecting && message.Key != EnterGame;
  if (waits || !host::socket::Send(message.Key, host::ByteBuffer(message.Body))) return OnRefused(std::move(message));
  Lane& lane = m_Lanes[message.Key];
  lane.Waiting = true;
  lane.Asked = std::move(message);
  if (lane.Asked.Key == HeartBeat) return;
  lane.GiveUp.Once(host::Clock::Real, AnswerTime,
                   [this, key = lane.Asked.Key] { Answer(key, {MessageAnswer::Lost, {}}); });
}

void NetworkManager::OnRefused(Message message) {
  const int key = message.Key;
  if (!m_Entered || key == EnterGame) {
    m_Connected = false;
    if (message.CallBack) message.CallBack({MessageAnswer::Lost, {}});
  } else {
    if (key != HeartBeat) m_Unsent.push_back(std::move(message));
    StartReconnection();
  }
  Release(key);
}

// --- Receiving ---

void NetworkManager::OnSocketData(int key, host::ByteBuffer buffer) {
  if (key < 0) return OnSocketEvent(key);
  MessageAnswer answer;
  answer.Result = buffer.ReadShort();
  answer.Body = buffer.ReadRest();
  if (key == EnterGame) m_Entered = m_Entered || answer.Result == 0;
  if (key == EnterGame || key == HeartBeat) SendHeartBeat();
  host::Guard([&] { OnPush(key, answer); });
  Answer(key, answer);
}

void NetworkManager::Answer(int key, const MessageAnswer& answer) {
  const auto found = m_Lanes.find(key);
  if (found == m_Lanes.end() || !found->second.Waiting) return;
  found->second.Waiting = false;
  found->second.GiveUp.Cancel();
  const Message asked = std::exchange(found->second.Asked, {});
  Release(key);
  if (!asked.CallBack) return;
  // A second try that finds nothing to end: the first may have been served.
  const bool isOver = answer.Result == result_code::NotAllowed || answer.Result == result_code::Unknown;
  asked.CallBack(asked.IsRepeated && isOver ? MessageAnswer{MessageAnswer::Lost, {}} : answer);
}

// Whoever still waits for an answer learns that none will come. A question is asked again after the re-entry instead,
// but only once: it may be what breaks the line.
void NetworkManager::LoseAnswers() {
  std::vector<int> keys;
  for (auto& [key, lane] : m_Lanes)
    if (lane.Waiting) keys.push_back(key);
  for (const int key : keys) {
    Message& asked = m_Lanes[key].Asked;
    if (m_Entered && MayRepeat(key) && !std::exchange(asked.IsRepeated, true))
      m_Unsent.push_back(std::exchange(asked, {}));
    host::Guard([&] { Answer(key, {MessageAnswer::Lost, {}}); });
  }
}

void NetworkManager::OnSocketEvent(int event) {
  switch (event) {
    case host::socket::Connected:
      m_Connected = m_LogInRemotely = true;
      if (!m_Reconnecting) m_ReconnectionCount = 0;
      StopAllTimer();
      if (const auto connected = std::exchange(m_OnConnected, {})) connected();
      break;
    case host::socket::Dropped:
      m_Connected = false;
      CloseShown(UISessionID::Load);
      if (!m_Reconnecting) m_ReconnectionCount = 0;
      StopAllTimer();
      Game().PrintAllData();
      // What a lost answer brought comes with the re-entry. A refused beat starts that, so the player need not ask.
      if (m_Entered && !m_Reconnecting &&
          std::ranges::any_of(m_Lanes, [](auto& lane) { return lane.first != HeartBeat && lane.second.Waiting; }))
        SendMessage(HeartBeat, tutorial::HeartBeatRequest().SerializeAsString());
      LoseAnswers();
      if (!m_Reconnecting) HoldSpinner();
      break;
    case host::socket::Closed:
      m_Connected = false;
      host::HoldGameTime(true);
      ForceLogout("TID_Network_ServerClosed");
      break;
  }
}

void NetworkManager::ForceLogout(std::string_view textId) {
  m_LogInRemotely = false;
  if (std::exchange(m_LogoutPending, true)) return;
  m_RetryTimer.Cancel();
  CloseWindow(UISessionID::AlertQuit);
  AlertQuitData notice;
  notice.strShow = textId.empty() ? "" : Tid(textId);
  notice.strAlone = Tid("TID_Network_BackToLogin");
  notice.callbackAlone = [] { Game().LeaveGame(); };
  OpenWindow(notice);
}

// --- Connection ---

void NetworkManager::SendConnect(std::function<void()> connected) {
  m_OnConnected = std::move(connected);
  host::socket::Connect();
}

void NetworkManager::RemoveSocket() {
  host::socket::Close();
  m_Lanes.clear();
  m_Unsent.clear();
  m_Awaited.clear();
  m_OnConnected = {};
  m_Connected = m_LogInRemotely = m_Entered = m_Reconnecting = m_LogoutPending = m_HoldsSpinner = false;
  m_ReconnectionCount = 0;
  m_RetryTimer.Cancel();
  StopAllTimer();
}

void NetworkManager::GameSDKChange() {
  StopAllTimer();
  Game().LeaveGame(true);
}

void NetworkManager::SendHeartBeat() {
  // Past the queue, which stands still in a paused fight: the server hangs up on who has long been silent.
  m_HeartbeatTimer.Once(host::Clock::Real, 10,
                        [this] { Transmit({HeartBeat, tutorial::HeartBeatRequest().SerializeAsString()}); });
}

void NetworkManager::StopAllTimer() { m_HeartbeatTimer.Cancel(); }

void NetworkManager::RecoverFromBackground() {
  for (int i = 0; i < 6; ++i) SendMessage(HeartBeat, tutorial::HeartBeatRequest().SerializeAsString());
}

// --- Reconnection ---

// One at a time. A fight goes on without the server, so it waits for the end of one.
void NetworkManager::StartReconnection() {
  if (m_Reconnecting || m_LogoutPending) return;
  if (IsShownScene(UISessionID::BattleUI)) {
    CloseShown(UISessionID::Load);
    m_RetryTimer.Once(host::Clock::Real, 0.2, [this] { StartReconnection(); });
    return;
  }
  m_Reconnecting = true;
  ReConnectSocket();
}

void NetworkManager::ReConnectSocket() {
  LoseAnswers();
  if (!host::socket::Reconnect()) return RetryLater();
  CloseShown(UISessionID::Load);
  const auto enter = [this](const MessageAnswer& answer) {
    CloseShown(UISessionID::Load);
    tutorial::EnterGameResponse state;
    if (answer && answer.Decode(state)) TakeReEntry(state);
    OnReEntered(answer.Result);
  };
  OpenWindow(LoadOpenData{false, [this, enter] { SendReEntry(enter); }});
}

void NetworkManager::SendReEntry(MessageCallback answered) {
  const auto& user = Game().GetUserInfo();
  tutorial::EnterGameRequest request;
  request.set_token(user.m_Token);
  request.set_account(user.m_Account);
  request.set_channel(host::TheSettings().PartnerChannel);
  request.set_areaid(static_cast<int>(host::storage::Number("Region", 1)));
  SendMessage(EnterGame, request.SerializeAsString(), std::move(answered));
}

void NetworkManager::OnReEntered(int result) {
  switch (result) {
    case 0:
      m_Reconnecting = false;
      m_ReconnectionCount = 0;
      return SendUnsent();
    case MessageAnswer::Lost:
      return RetryLater();
    case 1:
      return ForceLogout("TID_Network_NotVerified");
    case 9:
      return ForceLogout("TID_Network_Suspended");
    case 501:
      return ForceLogout("TID_Network_ServerClosedMeanwhile");
    default:
      OpenErrorDesPanel(result);
      m_RetryTimer.Once(host::Clock::Real, 1, [this] { ReConnectSocket(); });
  }
}

// They are older than whatever waits by now.
void NetworkManager::SendUnsent() {
  HoldSpinner();
  for (; !m_Unsent.empty(); m_Unsent.pop_back()) {
    Message& message = m_Unsent.back();
    const int key = message.Key;
    m_Lanes[key].Held.push_front(std::move(message));
    Game().SendMessageList([this, key] { SendNext(key); }, true);
  }
}

void NetworkManager::RetryLater() {
  if (m_LogoutPending) return;
  if (m_ReconnectionCount < AttemptsBeforeAsking) {
    if (!IsShownScene(UISessionID::Load)) OpenWindow(LoadOpenData{});
    m_RetryTimer.Once(host::Clock::Real, 1, [this] {
      ++m_ReconnectionCount;
      ReConnectSocket();
    });
    return;
  }
  CloseShown(UISessionID::Load);
  CloseWindow(UISessionID::AlertQuit);
  AlertQuitData question;
  question.strShow = Tid("TID_Network_Poor");
  question.strAlone = Tid("TID_Network_TryAgain");
  question.callbackAlone = [this] {
    m_ReconnectionCount = 0;
    ReConnectSocket();
  };
  OpenWindow(question);
}
