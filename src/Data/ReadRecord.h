#pragma once
#include <google/protobuf/message.h>

#include "Excels/EachColumn.h"

// Fills plain records from messages, each column from the field of its name. Columns that are std::optional stay empty
// where the message has no value.

using FieldReader = void (*)(const google::protobuf::Message& message, const google::protobuf::FieldDescriptor* field,
                             void* value);

class FieldReaders {
 public:
  void Add(std::string_view name, size_t offset, FieldReader reader) { m_Readers.push_back({name, offset, reader}); }
  void Read(const google::protobuf::Message& message, void* record);

 private:
  struct Reader {
    std::string_view Name;
    size_t Offset;
    FieldReader Read;
    const google::protobuf::FieldDescriptor* Field = nullptr;
  };
  std::vector<Reader> m_Readers;
  const google::protobuf::Descriptor* m_Type = nullptr;  // whose fields were looked up last
};

template <HasColumns Record>
void ReadRecord(const google::protobuf::Message& message, Record& record);
template <HasColumns Record>
Record ReadRecord(const google::protobuf::Message& message) {
  Record record;
  ReadRecord(message, record);
  return record;
}
template <HasColumns Record, typename Messages>
std::vector<Record> ReadRecords(const Messages& messages) {
  std::vector<Record> records;
  records.reserve(static_cast<size_t>(messages.size()));
  for (const auto& message : messages) ReadRecord(message, records.emplace_back());
  return records;
}

namespace detail {

int64_t WholeField(const google::protobuf::Message& message, const google::protobuf::FieldDescriptor* field);

template <typename Value>
struct Field {
  static void Read(const google::protobuf::Message& message, const google::protobuf::FieldDescriptor* field,
                   void* target) {
    auto& value = *static_cast<Value*>(target);
    const google::protobuf::Reflection& reflection = *message.GetReflection();
    if constexpr (std::is_same_v<Value, std::string>)
      value = reflection.GetString(message, field);
    else if constexpr (std::is_same_v<Value, double>)
      value = reflection.GetDouble(message, field);
    else if constexpr (std::is_same_v<Value, bool>)
      value = reflection.GetBool(message, field);
    else if constexpr (HasColumns<Value>)
      ReadRecord(reflection.GetMessage(message, field), value);
    else
      value = static_cast<Value>(WholeField(message, field));
  }
};

template <typename Value>
struct Field<std::optional<Value>> {
  static void Read(const google::protobuf::Message& message, const google::protobuf::FieldDescriptor* field,
                   void* target) {
    auto& value = *static_cast<std::optional<Value>*>(target);
    value.reset();
    if (message.GetReflection()->HasField(message, field)) Field<Value>::Read(message, field, &value.emplace());
  }
};

template <typename Value>
struct Field<std::vector<Value>> {
  static void Read(const google::protobuf::Message& message, const google::protobuf::FieldDescriptor* field,
                   void* target) {
    auto& list = *static_cast<std::vector<Value>*>(target);
    const google::protobuf::Reflection& reflection = *message.GetReflection();
    const int size = reflection.FieldSize(message, field);
    list.clear();
    list.reserve(static_cast<size_t>(size));
    for (int i = 0; i < size; ++i) {
      if constexpr (HasColumns<Value>)
        ReadRecord(reflection.GetRepeatedMessage(message, field, i), list.emplace_back());
      else
        list.push_back(reflection.GetRepeatedInt32(message, field, i));
    }
  }
};

}  // namespace detail

template <HasColumns Record>
void ReadRecord(const google::protobuf::Message& message, Record& record) {
  static FieldReaders readers = [] {
    FieldReaders made;
    EachColumn<Record>([&]<typename Value>(std::string_view name, size_t offset) {
      made.Add(name, offset, &detail::Field<Value>::Read);
    });
    return made;
  }();
  readers.Read(message, &record);
}
