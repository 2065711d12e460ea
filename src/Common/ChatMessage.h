#pragma once
#include <cstdint>
#include <string>

// One line of the world chat, as its author wrote it.
struct ChatMessage {
  std::string msg, nickName;
  int64_t msgSecond = 0;  // seconds since 1970
  int level = 0, vipLeve = 0;
  int64_t playerId = 0;
  int headPortrait = 0;
};

// Of a ChatMsgInfo.
template <typename Info>
ChatMessage ToChatMessage(const Info& chat) {
  return {chat.msg(),     chat.nickname(), chat.msgsecond(),   chat.level(),
          chat.vipleve(), chat.playerid(), chat.headportrait()};
}
