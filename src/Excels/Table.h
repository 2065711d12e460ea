#pragma once
#include <string>
#include <string_view>
#include <type_traits>
#include <unordered_map>
#include <vector>

#include "Host/Errors.h"

// The rows of one design table, in the order of their keys. They never change and are never copied.
template <typename Row>
class Table {
 public:
  // A row's own key: a whole number, or a text for the table of texts.
  using Key = std::conditional_t<std::is_same_v<decltype(Row::Id), std::string>, std::string_view, int>;

  Table() = default;
  explicit Table(std::vector<Row> rowsByKey) : m_Rows(std::move(rowsByKey)) {
    m_Places.reserve(m_Rows.size());
    for (const Row& row : m_Rows) m_Places.emplace(row.Id, m_Places.size());
  }
  Table(Table&&) noexcept = default;
  Table& operator=(Table&&) noexcept = default;

  const Row* Find(Key key) const {
    const auto place = m_Places.find(key);
    return place == m_Places.end() ? nullptr : &m_Rows[place->second];
  }
  auto begin() const { return m_Rows.begin(); }
  auto end() const { return m_Rows.end(); }
  size_t size() const { return m_Rows.size(); }

 private:
  std::vector<Row> m_Rows;
  std::unordered_map<Key, size_t> m_Places;
};

// The table of that row type, read from data/Excels/<name>.table at its first use and kept for the whole run. Guides
// and stories have one table each and are asked for by name. A module that is missing or broken throws GameError with
// module, row and column.
template <typename Row>
const Table<Row>& LoadTable(std::string_view name = Row::TableName);
