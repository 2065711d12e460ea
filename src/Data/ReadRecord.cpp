#include "Data/ReadRecord.h"

#include "Host/Errors.h"

using google::protobuf::FieldDescriptor;
using google::protobuf::Message;

void FieldReaders::Read(const Message& message, void* record) {
  if (m_Type != message.GetDescriptor()) {
    m_Type = message.GetDescriptor();
    for (Reader& reader : m_Readers) {
      reader.Field = m_Type->FindFieldByName(std::string(reader.Name));
      if (!reader.Field) {
        const std::string missing = m_Type->full_name() + " has no field " + std::string(reader.Name);
        m_Type = nullptr;
        throw host::GameError(missing);
      }
    }
  }
  for (const Reader& reader : m_Readers) reader.Read(message, reader.Field, static_cast<char*>(record) + reader.Offset);
}

int64_t detail::WholeField(const Message& message, const FieldDescriptor* field) {
  const google::protobuf::Reflection& reflection = *message.GetReflection();
  return field->cpp_type() == FieldDescriptor::CPPTYPE_INT64 ? reflection.GetInt64(message, field)
                                                             : reflection.GetInt32(message, field);
}
