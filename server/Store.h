#pragma once
#include <sqlite3.h>

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace practice {

constexpr int64_t FirstRole = 100001;  // lower ids are those of robots

// The players' file: accounts with hashed passwords, the roles of each area, and each role's records.
class Store {
 public:
  explicit Store(const std::string& file);  // ":memory:" keeps nothing
  ~Store();
  Store(const Store&) = delete;

  // --- Accounts ---
  std::vector<std::string> Accounts();
  bool Register(const std::string& account, const std::string& password);  // false: the name is taken
  bool CheckPassword(const std::string& account, const std::string& password);
  // An account that a channel vouches for. It has no password, so nobody logs into it with one.
  void AddChannelAccount(const std::string& account);
  std::string NewToken(const std::string& account);  // ends the former one
  bool CheckToken(const std::string& account, const std::string& token);

  // --- Roles ---
  std::optional<int64_t> FindRole(const std::string& account, int area);
  std::optional<int64_t> AddRole(const std::string& account, int area,
                                 const std::string& nickname);  // none: name taken
  std::vector<int64_t> Roles(int area);
  std::optional<int> AreaOf(int64_t role);                 // none: no such role
  std::string AccountOf(int64_t role);                     // empty: no such role
  bool Rename(int64_t role, const std::string& nickname);  // false: the name is taken
  int64_t NextId();  // for heroes, equipment, mail and whatever else needs a number of its own

  // --- Records of a role ---
  std::string Load(int64_t role, const std::string& name);
  void Save(int64_t role, const std::string& name, const std::string& bytes);

  // What happens during its life is kept as a whole or, unless committed, not at all.
  class Transaction {
   public:
    explicit Transaction(Store& store) : m_Store(store) { m_Store.Run("BEGIN IMMEDIATE"); }
    ~Transaction();
    Transaction(const Transaction&) = delete;
    void Commit();

   private:
    Store& m_Store;
    bool m_Open = true;
  };

 private:
  class Statement;
  void Run(const char* sql);
  sqlite3* m_File = nullptr;
};

}  // namespace practice
