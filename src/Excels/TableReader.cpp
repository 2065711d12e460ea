/*
 * Fills rows and records without knowing their types, which come as lists of column names, offsets
 * and reading functions. ReadRows has the caller append an empty row and passes it to ReadRow,
 * whose functions may come back to ReadRecord or ReadList for nested values. OrderOf then sorts by
 * key.
 */
#include "Excels/TableReader.h"

#include <algorithm>
#include <numeric>

// Only a view of the name is kept, so its characters must outlive this object. The order of calls
// sets the places used by records written as lists.
void ColumnReaders::Add(std::string_view name, size_t offset, ValueReader reader) {
  m_Places[name] = m_Readers.size();
  m_Readers.push_back({name, offset, reader});
}

// Columns come in their order as a rule, so the one behind the last is tried first.
size_t ColumnReaders::Find(std::string_view name, size_t guess) const {
  if (guess < m_Readers.size() && m_Readers[guess].Name == name) return guess;
  const auto found = m_Places.find(name);
  return found == m_Places.end() ? m_Readers.size() : found->second;
}

void ColumnReaders::Read(size_t place, TableText& text, void* owner) const {
  m_Readers[place].Read(text, static_cast<char*>(owner) + m_Readers[place].Offset);
}

void ColumnReaders::ReadRecord(TableText& text, void* record) const {
  text.Expect('{');
  for (size_t next = 0; !text.Take('}'); ++next) {
    if (text.Sees('[')) {
      // Positions count from 1: "[3] =" means place 2, and "[0] =" wraps to a huge place that the
      // next check refuses.
      next = static_cast<size_t>(text.Position() - 1);
      if (next >= m_Readers.size()) text.Fail("the list has too many entries");
    } else {
      const std::string_view name = text.Name();
      next = Find(name, next);
      if (next == m_Readers.size()) text.Fail("there is no field \"" + std::string(name) + "\"");
    }
    Read(next, text, record);
    text.Expect(',');
  }
}

void ColumnReaders::ReadRow(TableText& text, void* row) const {
  std::vector<char> read(m_Readers.size());
  text.Expect('{');
  for (size_t next = 0; !text.Take('}');) {
    text.Column = {};
    text.Column = text.Name();
    const size_t place = Find(text.Column, next);
    if (place == m_Readers.size()) {
      text.SkipValue();
    } else {
      // Called only to skip blanks, so that the mark is on the value itself. The Id must match the
      // key as written, quotes included.
      text.Sees(' ');
      const char* start = text.Mark();
      Read(place, text, row);
      if (text.Column == "Id" && text.Row != std::string_view(start, static_cast<size_t>(text.Mark() - start)))
        text.Fail("it differs from the row's key");
      read[place] = 1;
      next = place + 1;
    }
    text.Expect(',');
  }
  const auto missing = std::ranges::find(read, 0);
  if (missing == read.end()) return;
  text.Column = m_Readers[static_cast<size_t>(missing - read.begin())].Name;
  text.Fail("the column is missing");
}

// "{}" and "{[1] = {" begin lists; "{ID = 5" and "{[1] = 5" begin single records. The place is put
// back afterwards.
bool IsListOfRecords(TableText& text) {
  const char* mark = text.Mark();
  bool isList = text.Take('{') && text.Sees('}');
  if (text.Sees('[')) {
    text.Position();
    isList = text.Sees('{');
  }
  text.Back(mark);
  return isList;
}

// An empty marker adds nothing, and a lone 5 reads like {[1] = 5,}. Each element is filled before
// the next append, which may move it.
void ReadList(TableText& text, void* list, void* (*append)(void* list), ValueReader reader, bool ofRecords) {
  if (text.TakeNil()) return;
  if (ofRecords ? !IsListOfRecords(text) : !text.Sees('{')) return reader(text, append(list));
  text.Expect('{');
  for (int position = 1; !text.Take('}'); ++position) {
    if (text.Position() != position) text.Fail("the list's entries are out of order");
    reader(text, append(list));
    text.Expect(',');
  }
}

void ReadRows(TableText& text, const ColumnReaders& readers, void* rows, void* (*append)(void* rows)) {
  text.Open();
  while (!text.Take('}')) {
    text.Row = text.Column = {};
    text.Row = text.Key();
    readers.ReadRow(text, append(rows));
    text.Expect(',');
  }
  text.End();
}

// Sorts places, not keys: 30, 10, 20 gives 1, 2, 0. Equal keys become neighbours.
template <typename Key>
std::vector<size_t> OrderOf(const TableText& text, const std::vector<Key>& keys) {
  std::vector<size_t> order(keys.size());
  std::iota(order.begin(), order.end(), size_t{0});
  std::ranges::sort(order, [&](size_t a, size_t b) { return keys[a] < keys[b]; });
  const auto twice = std::ranges::adjacent_find(order, [&](size_t a, size_t b) { return keys[a] == keys[b]; });
  if (twice != order.end()) text.Fail("two rows have the Id of row " + std::to_string(*twice + 1));
  return order;
}
template std::vector<size_t> OrderOf(const TableText&, const std::vector<int>&);
template std::vector<size_t> OrderOf(const TableText&, const std::vector<std::string>&);
