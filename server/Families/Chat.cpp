// The world chat of an area.

#include "ChatWorldGetMsgProto.pb.h"
#include "ChatWorldReceiveMsgProto.pb.h"
#include "ChatWorldSendMsgProto.pb.h"
#include "Common/Ids.h"
#include "server/Registry.h"
#include "server/Rules/Robots.h"
#include "server/Rules/Words.h"
#include "server/Tables.h"

namespace practice {
namespace {

// So that the first player doesn't find the room empty.
constexpr const char* SmallTalk[] = {
    "大家好，今天也要加油哦！",
    "猫头鹰真的会把旧信吃掉吗？",
    "杂货铺每天都有一碗机能汤，别忘了。",
    "肉盾在前，治疗在后。我花了一个星期才明白。",
};

struct ChatLog {
  std::vector<tutorial::ChatMsgInfo> Lines;  // the oldest first
  STORED(ChatLog, Lines)
};

tutorial::ChatMsgInfo LineOf(const tutorial::Player& author, const std::string& text) {
  tutorial::ChatMsgInfo line;
  line.set_msg(text);
  line.set_msgsecond(Now());
  line.set_nickname(author.nickname());
  line.set_level(author.level());
  line.set_vipleve(author.viplevel());
  line.set_playerid(author.playerid());
  line.set_headportrait(author.headportrait());
  return line;
}

std::vector<tutorial::ChatMsgInfo>& LinesOf(Call& call) {
  auto& lines = call.Area().Get<ChatLog>().Lines;
  if (lines.empty())
    for (const char* text : SmallTalk) lines.push_back(LineOf(Robots().at(9 * lines.size() + 5).player(), text));
  return lines;
}

void ListLines(Call& call, const tutorial::ChatWorldGetMsgRequest&, tutorial::ChatWorldGetMsgResponse& answer) {
  for (const tutorial::ChatMsgInfo& line : LinesOf(call)) *answer.add_msglist() = line;
}

void Say(Call& call, const tutorial::ChatWorldSendMsgRequest& request, tutorial::ChatWorldSendMsgResponse&) {
  const std::string& text = request.msg();
  if (text.empty() || std::ssize(text) > Constants().max_chat_msg_len || !IsFitToShow(text)) Refuse(NotAllowed);
  auto& lines = LinesOf(call);
  lines.push_back(LineOf(call.Role(), text));
  if (std::ssize(lines) > Constants().world_msg_count) lines.erase(lines.begin());
  tutorial::ChatWorldReceiveMsgResponse push;
  *push.mutable_chatmsg() = lines.back();
  for (Call* other : call.Neighbours())
    if (other != &call) other->Push(push);
}

}  // namespace

FAMILY(Chat) {
  serve(ListLines);
  serve(Say, feature::Chat);
}

}  // namespace practice
