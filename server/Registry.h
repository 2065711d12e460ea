#pragma once
#include <functional>
#include <map>
#include <string>

#include "server/Call.h"

namespace practice {

// What the server can answer, by message key.
//
// To serve more: write server/Family<Name>.cpp with one function for each request,
//
//   void TakeBox(Call& call, const tutorial::TakePreciousBoxRequest& request, tutorial::TakePreciousBoxResponse&
//   answer)
//
// one line for each key in its Serve<Name>, and name that one in Families.h. The function changes the player through
// `call`, fills the answer, and leaves with Refuse(code) when the request can't be met. Rewards and costs are pushed by
// themselves. A key that nobody serves is answered NotOpenYet.
class Registry {
 public:
  Registry();

  template <typename Request, typename Answer>
  void operator()(int key, void (*serve)(Call&, const Request&, Answer&)) {
    m_Served[key] = [serve](Call& call, const std::string& body) {
      Request request;
      if (!request.ParseFromString(body)) Refuse(Unknown);
      Answer answer;
      serve(call, request, answer);
      return answer.SerializeAsString();
    };
  }

  // Serves one request whole or not at all. Gives the pushes and, as the last frame, the answer.
  std::vector<Frame> Answer(Store& store, int64_t role, int key, const std::string& body) const;

 private:
  std::map<int, std::function<std::string(Call& call, const std::string& body)>> m_Served;
};

}  // namespace practice
