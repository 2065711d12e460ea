#include "Play/Curiosity.h"

#include <algorithm>

namespace {
constexpr double Fading = 0.85;  // of a promise with each move that lies before it
constexpr int MovesBetweenReviews = 20;
}  // namespace

std::string Curiosity::KindOf(const std::string& path) {
  std::string kind;
  for (size_t at = 0; at < path.size();) {
    const size_t end = std::max(at + 1, std::min(path.find_first_not_of("0123456789", at), path.size()));
    if (end - at <= 2) kind += path.substr(at, end - at);
    at = end;
  }
  return kind;
}

void Curiosity::Learn(const std::string& made, const std::vector<std::string>& next) {
  Known& known = m_Known[made];
  ++known.Made;
  known.Next.clear();
  for (const std::string& kind : next)
    if (kind != made) known.Next.push_back(&m_Known[kind]);
  known.Weigh();
  // What he has found at a far end makes the whole way there promising.
  if (++m_Moves % MovesBetweenReviews == 0)
    for (auto& [kind, any] : m_Known) any.Weigh();
}

void Curiosity::Known::Weigh() {
  Promise = Charm / (Charm + Made);
  for (const Known* next : Next) Promise = std::max(Promise, Fading * next->Promise);
}
