#include "server/Player.h"

#include <stdexcept>

namespace practice {

void Player::Load(const std::string& name, Record& record) {
  record.Saved = m_Store.Load(m_Id, name);
  if (!record.Content->ParseFromString(record.Saved)) throw std::runtime_error("broken record " + name);
}

host::Json& Player::Notes() {
  if (m_Notes.is_null()) {
    m_SavedNotes = m_Store.Load(m_Id, "notes");
    m_Notes = m_SavedNotes.empty() ? host::Json::object() : host::ReadJson(m_SavedNotes);
  }
  return m_Notes;
}

void Player::Save() {
  for (auto& [name, record] : m_Records) {
    std::string bytes = record.Content->SerializeAsString();
    if (bytes == record.Saved) continue;
    m_Store.Save(m_Id, name, bytes);
    record.Saved = std::move(bytes);
  }
  if (m_Notes.is_null()) return;
  std::string notes = host::WriteJson(m_Notes);
  if (notes == m_SavedNotes) return;
  m_Store.Save(m_Id, "notes", notes);
  m_SavedNotes = std::move(notes);
}

}  // namespace practice
