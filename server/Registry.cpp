#include "server/Registry.h"

#include <iostream>
#include <memory>
#include <stdexcept>

namespace practice {
namespace {

auto& Families() {
  static std::multimap<std::string, void (*)(Registry&)> families;
  return families;
}

template <typename Key, typename Value>
void AddOnce(std::map<Key, Value>& map, const Key& key, Value value, const std::string& name) {
  if (!map.emplace(key, std::move(value)).second) throw std::logic_error(name + " is served twice");
}

template <typename Key, typename Value>
const Value* Find(const std::map<Key, Value>& map, const Key& key) {
  const auto found = map.find(key);
  return found == map.end() ? nullptr : &found->second;
}

void Run(const std::vector<Registry::Hook>& hooks, Call& call) {
  for (const auto& hook : hooks) hook(call);
}

}  // namespace

Family::Family(const char* name, void (*serve)(Registry&)) { Families().emplace(name, serve); }

const Registry& Registry::Instance() {
  static const Registry registry;
  return registry;
}

Registry::Registry() {
  for (const auto& [name, serve] : Families()) serve(*this);
}

void Registry::Add(int key, Served served) { AddOnce(m_Served, key, std::move(served), "key " + std::to_string(key)); }

void Registry::Ranks(RankKind kind, Ranker ranker) {
  AddOnce(m_Rankers, kind, std::move(ranker), "ranking " + std::to_string(static_cast<int>(kind)));
}

void Registry::Web(const std::string& path, WebServer server) { AddOnce(m_WebServers, path, std::move(server), path); }

std::vector<Frame> Registry::Answer(Store& store, int64_t role, int key, const std::string& body) const {
  try {
    const Served* served = Find(m_Served, key);
    if (!served) Refuse(NotOpenYet);
    const std::unique_ptr<google::protobuf::Message> request(served->Empty->New());
    if (!request->ParsePartialFromString(body) || !request->IsInitialized()) Refuse(Unknown);
    std::string answer;
    std::vector<Frame> frames = Change(store, role, [&](Call& call) {
      if (served->Feature) call.NeedFeature(served->Feature);
      answer = served->Serve(call, *request);
    });
    frames.push_back({key, Done, std::move(answer)});
    return frames;
  } catch (const Refusal& refusal) {
    return {{key, refusal.Code, {}}};
  } catch (const std::exception& error) {
    std::cerr << "request " << key << ": " << error.what() << std::endl;
    return {{key, Fault, {}}};
  }
}

std::vector<Frame> Registry::Change(Store& store, int64_t role, const Hook& change) const {
  Store::Transaction transaction(store);
  Call call(store, role);
  Run(m_CatchUp, call);
  change(call);
  Run(m_After, call);
  std::vector<Frame> pushes = call.TakePushes();
  call.Save();
  transaction.Commit();
  return pushes;
}

void Registry::TellDeed(Call& call, Deed deed, int64_t count) const {
  for (const auto& hook : m_OnDeed) hook(call, deed, count);
}
void Registry::TellNewPlayer(Call& call) const { Run(m_OnNewPlayer, call); }
void Registry::TellReEntry(Call& call) const { Run(m_OnReEntry, call); }

const Registry::Ranker* Registry::FindRanker(RankKind kind) const { return Find(m_Rankers, kind); }
const Registry::WebServer* Registry::FindWebServer(const std::string& path) const { return Find(m_WebServers, path); }

std::map<int, const google::protobuf::Message*> Registry::Requests() const {
  std::map<int, const google::protobuf::Message*> requests;
  for (const auto& [key, served] : m_Served) requests[key] = served.Empty;
  return requests;
}

}  // namespace practice
