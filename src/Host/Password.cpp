#include <libsecret/secret.h>

#include <chrono>
#include <condition_variable>
#include <memory>
#include <mutex>
#include <optional>
#include <thread>
#include <utility>

#include "Host/Frame.h"
#include "Host/Storage.h"

namespace host {
namespace {

constexpr auto LongestWait = std::chrono::seconds(1);

const SecretSchema* Schema() {
  static const SecretSchema schema = [] {
    SecretSchema made{};
    made.name = "pemmix.Password";
    made.attributes[0] = {"name", SECRET_SCHEMA_ATTRIBUTE_STRING};
    return made;
  }();
  return &schema;
}

// The talk with the secret service runs beside the script thread: the service may ask the user first, or never answer.
// The worker keeps what both sides share alive.
struct Vault {
  std::mutex Mutex;
  std::condition_variable Done;
  bool Looked = false;                  // the service was asked, with or without an answer
  std::optional<std::string> Password;  // as found, or as set in this run
  std::optional<std::string> ToStore;
  bool Storing = false;

  static void Look(const std::shared_ptr<Vault>& vault) {
    std::thread([vault] {
      gchar* found = secret_password_lookup_sync(Schema(), nullptr, nullptr, "name", "login", nullptr);
      const std::lock_guard lock(vault->Mutex);
      if (found && !vault->Password) vault->Password = found;
      if (found) secret_password_free(found);
      vault->Looked = true;
      vault->Done.notify_all();
    }).detach();
  }

  // One worker at a time; the last password wins.
  static void Store(const std::shared_ptr<Vault>& vault) {
    std::thread([vault] {
      std::unique_lock lock(vault->Mutex);
      while (vault->ToStore) {
        const std::string password = *std::exchange(vault->ToStore, std::nullopt);
        lock.unlock();
        if (password.empty())
          secret_password_clear_sync(Schema(), nullptr, nullptr, "name", "login", nullptr);
        else
          secret_password_store_sync(Schema(), SECRET_COLLECTION_DEFAULT, "Pemmix", password.c_str(), nullptr, nullptr,
                                     "name", "login", nullptr);
        lock.lock();
      }
      vault->Storing = false;
      vault->Done.notify_all();
    }).detach();
  }
};

std::shared_ptr<Vault> g_Vault;  // none: the password is kept for this run only
std::string g_KeptForThisRun;

}  // namespace

std::string Password() {
  if (!g_Vault) return g_KeptForThisRun;
  std::unique_lock lock(g_Vault->Mutex);
  g_Vault->Done.wait_for(lock, LongestWait, [] { return g_Vault->Looked || g_Vault->Password; });
  return g_Vault->Password.value_or("");
}

void SetPassword(std::string_view password) {
  if (!g_Vault) {
    g_KeptForThisRun = password;
    return;
  }
  const std::lock_guard lock(g_Vault->Mutex);
  g_Vault->Password = g_Vault->ToStore = std::string(password);
  if (!std::exchange(g_Vault->Storing, true)) Vault::Store(g_Vault);
}

namespace frame {

void OpenPassword(bool secretService) {
  g_KeptForThisRun.clear();
  g_Vault = secretService ? std::make_shared<Vault>() : nullptr;
  if (g_Vault) Vault::Look(g_Vault);
}

void ClosePassword() {
  g_KeptForThisRun.clear();
  if (!g_Vault) return;
  std::unique_lock lock(g_Vault->Mutex);
  g_Vault->Done.wait_for(lock, LongestWait, [] { return !g_Vault->Storing; });
  lock.unlock();
  g_Vault.reset();
}

}  // namespace frame
}  // namespace host
