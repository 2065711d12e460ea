#pragma once
#include <string>
#include <vector>

#include "server/Call.h"

namespace practice {

// A mail to send. The server does not know the reader's language, so title and content are text ids, which the client
// looks up. Values for their placeholders follow, each after a semicolon: "TID_Mail_Crown_Content;12".
struct Mail {
  std::string Title, Content;
  std::vector<Goods> Attachment;
  bool Lasting = false;  // it waits for good until its attachment is taken
};

// To the player of that call; to another one, online or away, through call.Other(role).
void PostMail(Call& call, const Mail& mail);

enum MailFlag { MailUnread = 0, MailRead = 1, MailTaken = 3 };

// A mail that a player holds.
struct Letter {
  int64_t Id = 0, Sent = 0;
  std::string Title, Content;
  std::vector<Goods> Attachment;
  bool Lasting = false;
  MailFlag Flag = MailUnread;
  int64_t Taken = 0;  // when its attachment was

  bool HoldsGoods() const { return !Attachment.empty() && Flag != MailTaken; }
  int64_t SecondsLeft() const;
  tutorial::EmailInfo Info() const;
  STORED(Letter, Id, Sent, Title, Content, Attachment, Lasting, Flag, Taken)
};

std::vector<Letter>& LettersOf(Call& call);  // those whose time is not over, the oldest first
void PushLetter(Call& call, const Letter& letter);

}  // namespace practice
