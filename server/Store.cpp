#include "server/Store.h"

#include <sodium.h>
#include <sys/stat.h>

#include <array>
#include <stdexcept>

#include "server/Passwords.h"

namespace practice {
namespace {

// Of hashing a password.
struct {
  unsigned long long Rounds = crypto_pwhash_OPSLIMIT_INTERACTIVE;
  size_t Bytes = crypto_pwhash_MEMLIMIT_INTERACTIVE;
} g_Effort;

constexpr const char* Opening = R"(
  PRAGMA journal_mode = WAL;
  PRAGMA synchronous = FULL;
  CREATE TABLE IF NOT EXISTS accounts (name TEXT PRIMARY KEY, password TEXT NOT NULL, token BLOB);
  CREATE TABLE IF NOT EXISTS roles (id INTEGER PRIMARY KEY, account TEXT NOT NULL, area INTEGER NOT NULL,
    nickname TEXT NOT NULL, UNIQUE (account, area), UNIQUE (area, nickname));
  CREATE TABLE IF NOT EXISTS records (role INTEGER NOT NULL, name TEXT NOT NULL, bytes BLOB NOT NULL,
    PRIMARY KEY (role, name)) WITHOUT ROWID;
  CREATE TABLE IF NOT EXISTS ids (last INTEGER NOT NULL);
  INSERT INTO ids SELECT 0 WHERE NOT EXISTS (SELECT 1 FROM ids);
)";

std::string HashToken(const std::string& token) {
  std::array<unsigned char, crypto_generichash_BYTES> hash;
  crypto_generichash(hash.data(), hash.size(), reinterpret_cast<const unsigned char*>(token.data()), token.size(),
                     nullptr, 0);
  return {hash.begin(), hash.end()};
}

}  // namespace

// One prepared statement with its values bound in order.
class Store::Statement {
 public:
  struct Blob {
    const std::string& Bytes;
  };
  template <typename... Values>
  Statement(sqlite3* file, const char* sql, const Values&... values) : m_File(file) {
    if (sqlite3_prepare_v2(file, sql, -1, &m_Statement, nullptr) != SQLITE_OK) Fail();
    int place = 0;
    (Bind(++place, values), ...);
  }
  ~Statement() { sqlite3_finalize(m_Statement); }
  Statement(const Statement&) = delete;

  bool Next() {  // whether there is a row
    const int result = sqlite3_step(m_Statement);
    if (result != SQLITE_ROW && result != SQLITE_DONE) Fail();
    return result == SQLITE_ROW;
  }
  int64_t Number(int column) const { return sqlite3_column_int64(m_Statement, column); }
  std::string Text(int column) const {
    const auto* bytes = static_cast<const char*>(sqlite3_column_blob(m_Statement, column));
    return bytes ? std::string(bytes, sqlite3_column_bytes(m_Statement, column)) : std::string();
  }

 private:
  void Bind(int place, int64_t value) { sqlite3_bind_int64(m_Statement, place, value); }
  void Bind(int place, int value) { sqlite3_bind_int64(m_Statement, place, value); }
  void Bind(int place, const std::string& text) {
    sqlite3_bind_text(m_Statement, place, text.data(), text.size(), SQLITE_TRANSIENT);
  }
  void Bind(int place, const Blob& blob) {
    sqlite3_bind_blob(m_Statement, place, blob.Bytes.data(), blob.Bytes.size(), SQLITE_TRANSIENT);
  }
  [[noreturn]] void Fail() { throw std::runtime_error(std::string("players' file: ") + sqlite3_errmsg(m_File)); }

  sqlite3* m_File;
  sqlite3_stmt* m_Statement = nullptr;
};

Store::Store(const std::string& file) {
  if (sodium_init() < 0) throw std::runtime_error("no source of random numbers");
  const mode_t mask = umask(077);  // the file is nobody else's business, nor is the journal, which takes after it
  const bool isOpen = sqlite3_open(file.c_str(), &m_File) == SQLITE_OK;
  umask(mask);
  sqlite3_busy_timeout(m_File, 2000);
  // A protected file is refused first: the journal that a first statement puts beside it would be just as protected,
  // and stay so.
  const bool isProtected = sqlite3_db_readonly(m_File, "main") == 1;
  if (!isOpen || isProtected || sqlite3_exec(m_File, Opening, nullptr, nullptr, nullptr) != SQLITE_OK) {
    const std::string error = isProtected ? "the file is write-protected" : sqlite3_errmsg(m_File);
    sqlite3_close(m_File);
    throw std::runtime_error(file + ": " + error);
  }
}

Store::~Store() { sqlite3_close(m_File); }

void Store::Run(const char* sql) {
  char* error = nullptr;
  if (sqlite3_exec(m_File, sql, nullptr, nullptr, &error) == SQLITE_OK) return;
  const std::string text = error ? error : "unknown";
  sqlite3_free(error);
  throw std::runtime_error("players' file: " + text);
}

void HashPasswordsQuickly() { g_Effort = {crypto_pwhash_OPSLIMIT_MIN, crypto_pwhash_MEMLIMIT_MIN}; }

std::vector<std::string> Store::Accounts() {
  Statement found(m_File, "SELECT name FROM accounts");
  std::vector<std::string> names;
  while (found.Next()) names.push_back(found.Text(0));
  return names;
}

bool Store::Register(const std::string& account, const std::string& password) {
  if (Statement(m_File, "SELECT 1 FROM accounts WHERE name = ?", account).Next()) return false;
  std::array<char, crypto_pwhash_STRBYTES> hash;
  if (crypto_pwhash_str(hash.data(), password.data(), password.size(), g_Effort.Rounds, g_Effort.Bytes) != 0)
    throw std::runtime_error("no memory to hash a password");
  Statement(m_File, "INSERT INTO accounts (name, password) VALUES (?, ?)", account, std::string(hash.data())).Next();
  return true;
}

bool Store::CheckPassword(const std::string& account, const std::string& password) {
  Statement found(m_File, "SELECT password FROM accounts WHERE name = ?", account);
  if (!found.Next()) return false;
  const std::string hash = found.Text(0);
  return !hash.empty() && crypto_pwhash_str_verify(hash.c_str(), password.data(), password.size()) == 0;
}

void Store::AddChannelAccount(const std::string& account) {
  Statement(m_File, "INSERT OR IGNORE INTO accounts (name, password) VALUES (?, '')", account).Next();
}

std::string Store::NewToken(const std::string& account) {
  std::array<unsigned char, 24> bytes;
  randombytes_buf(bytes.data(), bytes.size());
  std::string token(bytes.size() * 2 + 1, '\0');
  sodium_bin2hex(token.data(), token.size(), bytes.data(), bytes.size());
  token.pop_back();
  const std::string hash = HashToken(token);
  Statement(m_File, "UPDATE accounts SET token = ? WHERE name = ?", Statement::Blob{hash}, account).Next();
  return token;
}

bool Store::CheckToken(const std::string& account, const std::string& token) {
  Statement found(m_File, "SELECT token FROM accounts WHERE name = ?", account);
  if (token.empty() || !found.Next()) return false;
  const std::string kept = found.Text(0), given = HashToken(token);
  return kept.size() == given.size() && sodium_memcmp(kept.data(), given.data(), kept.size()) == 0;
}

std::optional<int64_t> Store::FindRole(const std::string& account, int area) {
  Statement found(m_File, "SELECT id FROM roles WHERE account = ? AND area = ?", account, area);
  return found.Next() ? std::optional(found.Number(0)) : std::nullopt;
}

std::optional<int64_t> Store::AddRole(const std::string& account, int area, const std::string& nickname) {
  if (Statement(m_File, "SELECT 1 FROM roles WHERE area = ? AND nickname = ?", area, nickname).Next()) return {};
  Statement(m_File,
            "INSERT INTO roles (id, account, area, nickname) VALUES "
            "((SELECT max(?, 1 + coalesce(max(id), 0)) FROM roles), ?, ?, ?)",
            FirstRole, account, area, nickname)
      .Next();
  return sqlite3_last_insert_rowid(m_File);
}

std::vector<int64_t> Store::Roles(int area) {
  Statement found(m_File, "SELECT id FROM roles WHERE area = ? ORDER BY id", area);
  std::vector<int64_t> roles;
  while (found.Next()) roles.push_back(found.Number(0));
  return roles;
}

std::optional<int> Store::AreaOf(int64_t role) {
  Statement found(m_File, "SELECT area FROM roles WHERE id = ?", role);
  return found.Next() ? std::optional(static_cast<int>(found.Number(0))) : std::nullopt;
}

std::string Store::AccountOf(int64_t role) {
  Statement found(m_File, "SELECT account FROM roles WHERE id = ?", role);
  return found.Next() ? found.Text(0) : std::string();
}

bool Store::Rename(int64_t role, const std::string& nickname) {
  if (Statement(m_File,
                "SELECT 1 FROM roles WHERE nickname = ? AND id <> ? AND area = (SELECT area FROM roles WHERE id = ?)",
                nickname, role, role)
          .Next())
    return false;
  Statement(m_File, "UPDATE roles SET nickname = ? WHERE id = ?", nickname, role).Next();
  return true;
}

int64_t Store::NextId() {
  Statement next(m_File, "UPDATE ids SET last = last + 1 RETURNING last");
  next.Next();
  return next.Number(0);
}

std::string Store::Load(int64_t role, const std::string& name) {
  Statement found(m_File, "SELECT bytes FROM records WHERE role = ? AND name = ?", role, name);
  return found.Next() ? found.Text(0) : std::string();
}

void Store::Save(int64_t role, const std::string& name, const std::string& bytes) {
  Statement(m_File, "INSERT OR REPLACE INTO records (role, name, bytes) VALUES (?, ?, ?)", role, name,
            Statement::Blob{bytes})
      .Next();
}

Store::Transaction::~Transaction() {
  if (m_Open) sqlite3_exec(m_Store.m_File, "ROLLBACK", nullptr, nullptr, nullptr);
}

void Store::Transaction::Commit() {
  m_Store.Run("COMMIT");
  m_Open = false;
}

}  // namespace practice
