#pragma once
#include <gtest/gtest.h>

#include <algorithm>
#include <string>
#include <vector>

#include "Excels/Table.h"

// Helpers of the tests that hold the design tables to their rules. Each fault names table, row and column.

template <typename Row>
const Table<Row>& All() {
  return LoadTable<Row>();
}

// "LStarConfig, row 100101, SkillPool": the place of a cell, for messages.
template <typename Row>
std::string Cell(const Row& row, std::string_view column) {
  std::string key;
  if constexpr (std::is_same_v<decltype(row.Id), std::string>) {
    key = row.Id;
  } else {
    key = std::to_string(row.Id);
  }
  return std::string(Row::TableName) + ", row " + key + ", " + std::string(column);
}

// The row that a cell names; without it the test ends.
template <typename Row>
const Row& Need(int key, const std::string& place) {
  const Row* row = All<Row>().Find(key);
  if (row == nullptr) {
    throw std::runtime_error(place + ": " + std::string(Row::TableName) + " has no row " + std::to_string(key));
  }
  return *row;
}

template <typename Value>
bool Holds(const std::vector<Value>& list, const Value& value) {
  return std::ranges::find(list, value) != list.end();
}

// Bands of whole numbers: both ends belong to them, none overlap, nothing is left out from `first` to `last`.
inline void ExpectClosed(std::vector<std::pair<int64_t, int64_t>> bands, int64_t first, int64_t last,
                         const std::string& place) {
  std::ranges::sort(bands);
  int64_t next = first;
  for (const auto& [from, to] : bands) {
    EXPECT_EQ(from, next) << place << ": a band begins there";
    EXPECT_LE(from, to) << place;
    next = to + 1;
  }
  EXPECT_GT(next, last) << place << ": the bands end too early";
}

// Rows 1 to N without a gap.
template <typename Row>
void ExpectCounted() {
  int next = 1;
  for (const Row& row : All<Row>()) EXPECT_EQ(row.Id, next++) << Row::TableName << " is read from 1 until a gap";
}
