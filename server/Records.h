#pragma once
#include <google/protobuf/message.h>

#include <cstdint>
#include <map>
#include <memory>
#include <string>
#include <type_traits>

#include "Host/Json.h"

// The last line of a struct that is kept in the players' file: its name, which no other such struct has and which never
// changes, and its members. These are numbers, texts, messages, vectors, sets, maps and further such structs. A member
// that the file does not hold yet keeps its default, so members can be added at any time.
// clang-format off
#define STORED_MEMBER(member) if (const auto found = json.find(#member); found != json.end()) found->get_to(value.member);
#define STORED(Type, ...)                                                      \
  [[maybe_unused]] static constexpr const char* StoredName = #Type;            \
  friend void to_json(host::Json& nlohmann_json_j, const Type& nlohmann_json_t) { \
    NLOHMANN_JSON_EXPAND(NLOHMANN_JSON_PASTE(NLOHMANN_JSON_TO, __VA_ARGS__))   \
  }                                                                            \
  friend void from_json(const host::Json& json, Type& value) {                 \
    NLOHMANN_JSON_EXPAND(NLOHMANN_JSON_PASTE(STORED_MEMBER, __VA_ARGS__))      \
  }
// clang-format on

template <typename Message>
struct nlohmann::adl_serializer<Message, std::enable_if_t<std::is_base_of_v<google::protobuf::Message, Message>>> {
  static void to_json(host::Json& json, const Message& message) { json = message.SerializePartialAsString(); }
  static void from_json(const host::Json& json, Message& message) {
    message.ParsePartialFromString(json.get_ref<const std::string&>());
  }
};

namespace practice {

class Store;

// The lasting state of a role or an area: one record for each type, which is a message or a STORED struct. A record is
// read at its first use, stays where it is until the request ends, and is written if it changed. One that was never
// written is empty: that is how a new player and an old one meet a new feature.
class Records {
 public:
  Records(Store& store, int64_t id) : m_Store(store), m_Id(id) {}

  int64_t Id() const { return m_Id; }

  template <typename Type>
  Type& Get() {
    const std::string name = Held<Type>::Name();
    if (!m_Records.contains(name)) Load(name, std::make_unique<Held<Type>>());
    return dynamic_cast<Held<Type>&>(*m_Records.at(name)).Value;  // throws when two structs share a name
  }
  // Loose values by name. A new name moves the others: keep no reference across another call.
  host::Json& Notes();

  void Save();  // writes what changed

 private:
  struct Record {
    virtual ~Record() = default;
    virtual void Read(const std::string& bytes) = 0;
    virtual std::string Write() const = 0;
    std::string Saved;
  };
  template <typename Type>
  struct Held : Record {
    static constexpr bool IsMessage = std::is_base_of_v<google::protobuf::Message, Type>;
    static std::string Name() {
      if constexpr (IsMessage)
        return Type::descriptor()->full_name();
      else
        return Type::StoredName;
    }
    void Read(const std::string& bytes) override {
      if constexpr (IsMessage)
        Unpack(bytes, Value);
      else
        Unpack(bytes).get_to(Value);
    }
    std::string Write() const override {
      if constexpr (IsMessage)
        return Value.SerializePartialAsString();
      else
        return Pack(Value);
    }
    Type Value{};
  };

  void Load(const std::string& name, std::unique_ptr<Record> record);
  static void Unpack(const std::string& bytes, google::protobuf::Message& message);
  static host::Json Unpack(const std::string& bytes);
  static std::string Pack(const host::Json& json);

  Store& m_Store;
  int64_t m_Id;
  std::map<std::string, std::unique_ptr<Record>> m_Records;
  host::Json m_Notes;
  std::string m_SavedNotes;
};

}  // namespace practice
