#include "server/Registry.h"

#include <iostream>

#include "server/Campaign.h"
#include "server/Families.h"

namespace practice {

Registry::Registry() {
  for (const auto family : Families) family(*this);
}

std::vector<Frame> Registry::Answer(Store& store, int64_t role, int key, const std::string& body) const {
  try {
    const auto served = m_Served.find(key);
    if (served == m_Served.end()) Refuse(NotOpenYet);
    Store::Transaction transaction(store);
    Call call(store, role);
    std::string answer = served->second(call, body);
    OpenReachedLevels(call);  // the player may have gained a level
    std::vector<Frame> frames = call.TakePushes();
    frames.push_back({key, Done, std::move(answer)});
    call.Me.Save();
    transaction.Commit();
    return frames;
  } catch (const Refusal& refusal) {
    return {{key, refusal.Code, {}}};
  } catch (const std::exception& error) {
    std::cerr << "request " << key << ": " << error.what() << std::endl;
    return {{key, Fault, {}}};
  }
}

}  // namespace practice
