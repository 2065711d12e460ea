#include "server/Records.h"

#include <stdexcept>

#include "server/Store.h"

namespace practice {

void Records::Load(const std::string& name, std::unique_ptr<Record> record) {
  record->Saved = m_Store.Load(m_Id, name);
  if (!record->Saved.empty()) record->Read(record->Saved);
  m_Records[name] = std::move(record);
}

void Records::Unpack(const std::string& bytes, google::protobuf::Message& message) {
  if (!message.ParsePartialFromString(bytes)) throw std::runtime_error("broken record " + message.GetTypeName());
}

// As CBOR, whose texts may hold any bytes.
host::Json Records::Unpack(const std::string& bytes) { return host::Json::from_cbor(bytes); }

std::string Records::Pack(const host::Json& json) {
  std::string bytes;
  host::Json::to_cbor(json, bytes);
  return bytes;
}

host::Json& Records::Notes() {
  if (m_Notes.is_null()) {
    m_SavedNotes = m_Store.Load(m_Id, "notes");
    m_Notes = m_SavedNotes.empty() ? host::Json::object() : host::ReadJson(m_SavedNotes);
  }
  return m_Notes;
}

void Records::Save() {
  for (auto& [name, record] : m_Records) {
    std::string bytes = record->Write();
    if (bytes == record->Saved) continue;
    m_Store.Save(m_Id, name, bytes);
    record->Saved = std::move(bytes);
  }
  if (m_Notes.is_null()) return;
  std::string notes = host::WriteJson(m_Notes);
  if (notes == m_SavedNotes) return;
  m_Store.Save(m_Id, "notes", notes);
  m_SavedNotes = std::move(notes);
}

}  // namespace practice
