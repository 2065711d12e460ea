#include "Host/Scene/Motion.h"
#include "Host/Scene/Store.h"

// Node's animations.
namespace host {

using scene::Animator;
using scene::Record;

namespace {

// A node without motions reports ends as well, beginning with this showing's.
Animator* AnimatorOf(Node node) {
  Record* const record = Record::Of(node);
  if (!record) return nullptr;
  if (Animator* const animator = record->Get<Animator>()) return animator;
  Animator& animator = record->Need<Animator>();
  if (record->inSight) animator.OnShown(*record);
  return &animator;
}

// Clock, speed and switch count for all animators at and below a node.
template <typename Change>
void ForAll(Record* record, Change change) {
  if (!record) return;
  if (Animator* const animator = record->Get<Animator>()) change(*record, *animator);
  for (size_t i = 0; i < record->children.size(); ++i) ForAll(record->children[i], change);
}

}  // namespace

void Node::Trigger(std::string_view name) const {
  if (Animator* const animator = AnimatorOf(*this)) animator->Trigger(*Record::Of(*this), std::string(name));
}

void Node::OnAnimationEnd(std::function<void()> action) const { OnAnimationEnd({}, std::move(action)); }

void Node::OnAnimationEnd(std::string_view name, std::function<void()> action) const {
  Animator* const animator = AnimatorOf(*this);
  if (!animator) return;
  if (action)
    animator->ends[std::string(name)] = std::move(action);
  else
    animator->ends.erase(std::string(name));
}

void Node::SetAnimationBool(std::string_view name, bool value) const {
  Animator* const animator = AnimatorOf(*this);
  if (!animator) return;
  if (value)
    animator->Trigger(*Record::Of(*this), std::string(name));
  else
    animator->Stop(*Record::Of(*this), std::string(name));
}

void Node::SetAnimationClock(Clock clock) const {
  ForAll(Record::Of(*this), [clock](Record&, Animator& animator) { animator.clock = clock; });
}

void Node::SetAnimationSpeed(double speed) const {
  ForAll(Record::Of(*this), [speed](Record&, Animator& animator) { animator.speed = speed; });
}

void Node::SetAnimationOn(bool on) const {
  ForAll(Record::Of(*this), [on](Record& record, Animator& animator) { animator.SetOn(record, on); });
}

}  // namespace host
