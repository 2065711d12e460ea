#pragma once
#include <string>
#include <unordered_map>
#include <vector>

#include "Excels/EachColumn.h"
#include "Excels/TableText.h"

// How values, records and rows are read from the text of a table. The work is done once for all types: a type only
// gives the list of its columns, each with its place in the object and what reads its value.

using ValueReader = void (*)(TableText& text, void* value);

class ColumnReaders {
 public:
  void Add(std::string_view name, size_t offset, ValueReader reader);

  // A record, also one written as a list of its fields. It may lack fields, but not have others.
  void ReadRecord(TableText& text, void* record) const;
  // A row. Every column must be there; others are passed over.
  void ReadRow(TableText& text, void* row) const;

 private:
  struct Reader {
    std::string_view Name;
    size_t Offset;
    ValueReader Read;
  };
  size_t Find(std::string_view name, size_t guess) const;
  void Read(size_t place, TableText& text, void* owner) const;

  std::vector<Reader> m_Readers;
  std::unordered_map<std::string_view, size_t> m_Places;
};

template <typename Owner>
const ColumnReaders& ReadersOf();

inline void Read(TableText& text, int& value) { value = text.ShortNumber(); }
inline void Read(TableText& text, int64_t& value) { value = text.WholeNumber(); }
inline void Read(TableText& text, double& value) { value = text.Number(); }
inline void Read(TableText& text, std::string& value) { value = text.Quoted(); }
template <HasColumns Record>
void Read(TableText& text, Record& value) {
  ReadersOf<Record>().ReadRecord(text, &value);
}

// Cells whose shape depends on the row's type.
struct BulletTypeParam;
struct BuffEffectParam;
void Read(TableText& text, BulletTypeParam& param);
void Read(TableText& text, BuffEffectParam& param);

template <typename Value>
void ReadValue(TableText& text, void* value) {
  Read(text, *static_cast<Value*>(value));
}

// A list, or the one element that stands for it. `append` makes room for the next element.
void ReadList(TableText& text, void* list, void* (*append)(void* list), ValueReader reader, bool ofRecords);
// Whether the next value is a list of records, rather than one of them.
bool IsListOfRecords(TableText& text);

template <typename Value>
void Read(TableText& text, std::vector<Value>& list) {
  const auto append = [](void* to) -> void* { return &static_cast<std::vector<Value>*>(to)->emplace_back(); };
  ReadList(text, &list, append, &ReadValue<Value>, HasColumns<Value>);
}

template <typename Value>
void Read(TableText& text, std::optional<Value>& value) {
  if (!text.TakeNil()) Read(text, value.emplace());
}

template <typename Owner>
const ColumnReaders& ReadersOf() {
  static const ColumnReaders readers = [] {
    ColumnReaders made;
    EachColumn<Owner>(
        [&]<typename Value>(std::string_view name, size_t offset) { made.Add(name, offset, &ReadValue<Value>); });
    return made;
  }();
  return readers;
}

// Reads all rows. `append` makes room for the next one.
void ReadRows(TableText& text, const ColumnReaders& readers, void* rows, void* (*append)(void* rows));
// The order of the rows by key. A key that stands twice is a fault.
template <typename Key>
std::vector<size_t> OrderOf(const TableText& text, const std::vector<Key>& keys);

template <typename Row>
std::vector<Row> ReadTable(std::string_view name, std::string_view content) {
  TableText text(name, content);
  std::vector<Row> rows;
  ReadRows(text, ReadersOf<Row>(), &rows,
           [](void* to) -> void* { return &static_cast<std::vector<Row>*>(to)->emplace_back(); });
  std::vector<decltype(Row::Id)> keys;
  for (const Row& row : rows) keys.push_back(row.Id);
  std::vector<Row> byKey;
  byKey.reserve(rows.size());
  for (const size_t place : OrderOf(text, keys)) byKey.push_back(std::move(rows[place]));
  return byKey;
}
