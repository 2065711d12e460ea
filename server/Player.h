#pragma once
#include <google/protobuf/message.h>

#include <cstdint>
#include <map>
#include <memory>
#include <string>

#include "Host/Json.h"
#include "server/Store.h"

namespace practice {

// A role's lasting state, kept in the forms in which the protocol sends it: one record for each type of message, made
// on first use. What no message holds (days of the last reset, moments) stands in the notes.
class Player {
 public:
  Player(Store& store, int64_t id) : m_Store(store), m_Id(id) {}

  int64_t Id() const { return m_Id; }

  template <typename Message>
  Message& Get() {
    auto& record = m_Records[Message::descriptor()->full_name()];
    if (!record.Content) {
      record.Content = std::make_unique<Message>();
      Load(Message::descriptor()->full_name(), record);
    }
    return static_cast<Message&>(*record.Content);
  }
  host::Json& Notes();

  void Save();  // writes what changed

 private:
  struct Record {
    std::unique_ptr<google::protobuf::Message> Content;
    std::string Saved;
  };
  void Load(const std::string& name, Record& record);

  Store& m_Store;
  int64_t m_Id;
  std::map<std::string, Record> m_Records;
  host::Json m_Notes;
  std::string m_SavedNotes;
};

}  // namespace practice
