#include "Host/Scene/Motion.h"

#include <algorithm>
#include <charconv>
#include <cmath>

#include "Host/Errors.h"
#include "Host/Scene/Element.h"
#include "Host/Scene/Store.h"
#include "Host/Scene/Theme.h"

namespace host::scene {

namespace {

const std::map<std::string_view, Moves> MovesByName{
    {"x", Moves::X},
    {"y", Moves::Y},
    {"scale", Moves::Scale},
    {"scale-x", Moves::ScaleX},
    {"scale-y", Moves::ScaleY},
    {"turn", Moves::Turn},
    {"opacity", Moves::Opacity},
    {"alpha", Moves::Opacity},
    {"brightness", Moves::Brightness},
    {"fill", Moves::Fill},
    {"active", Moves::Active},
};

// "0:0 0.2:1.2": seconds and values.
std::vector<Track::Key> ReadKeys(const Element& element) {
  const std::string text = element.Text("keys");
  std::vector<Track::Key> keys;
  const char *at = text.data(), *const end = at + text.size();
  while (at != end) {
    if (*at == ' ') {
      ++at;
      continue;
    }
    Track::Key key{};
    auto read = std::from_chars(at, end, key.at);
    if (read.ec == std::errc() && read.ptr != end && *read.ptr == ':')
      read = std::from_chars(read.ptr + 1, end, key.value);
    else
      read.ec = std::errc::invalid_argument;
    if (read.ec != std::errc() || (!keys.empty() && key.at < keys.back().at)) {
      element.Error("keys are \"seconds:value\" in the order of time, not \"" + text + "\"");
      return {};
    }
    keys.push_back(key);
    at = read.ptr;
  }
  if (keys.empty()) element.Error("a track needs keys");
  return keys;
}

bool MovesUntil(double end, const std::vector<Track::Key>& keys) {
  return keys.back().at == end && keys.size() > 1 && keys.back().value != keys[keys.size() - 2].value;
}

bool InBattleScene(const Record& record) {
  const Record* top = &record;
  while (top->parent->parent) top = top->parent;
  return top->name == "BattleCanvas";
}

template <typename Value>
void Put(Value& value, Value to, bool& changed) {
  changed = changed || value != to;
  value = to;
}

}  // namespace

// A cubic through the keys. Where the values turn back it stands level, so it never leaves the range of two neighbours.
double Track::At(double seconds) const {
  const auto next = std::ranges::upper_bound(keys, seconds, {}, &Key::at);
  if (next == keys.begin()) return keys.front().value;
  if (next == keys.end()) return keys.back().value;
  const size_t i = next - keys.begin() - 1;
  const auto slope = [&](size_t k) {
    return (keys[k + 1].value - keys[k].value) / std::max(keys[k + 1].at - keys[k].at, 1e-9);
  };
  const size_t last = keys.size() - 1;
  const auto bend = [&](size_t k) -> double {  // at a key
    if (!loops && k == 0) return slope(0);
    if (!loops && k == last) return 0;
    const double before = slope(k > 0 ? k - 1 : last - 1), after = slope(k < last ? k : 0);
    return before * after <= 0 ? 0 : 2 * before * after / (before + after);
  };
  const double length = keys[i + 1].at - keys[i].at, t = (seconds - keys[i].at) / length;
  const double from = bend(i), to = bend(i + 1);
  const double t2 = t * t, t3 = t2 * t;
  return (2 * t3 - 3 * t2 + 1) * keys[i].value + (t3 - 2 * t2 + t) * length * from +
         (3 * t2 - 2 * t3) * keys[i + 1].value + (t3 - t2) * length * to;
}

std::shared_ptr<const Motion> ReadMotion(const Element& element) {
  auto motion = std::make_shared<Motion>();
  if (const std::string base = element.Text("use"); !base.empty()) {
    if (const auto found = FindMotion(base))
      *motion = *found;
    else
      element.Error("no motion \"" + base + "\"");
  }
  motion->name = element.Text("name", "Open");
  motion->loop = element.Flag("loop", motion->loop);
  motion->then = element.Text("then", motion->then);
  for (const Element& child : element.Children()) {
    const std::string of = child.Text("of"), target = child.Text("target");
    std::vector<Track::Key> keys = child.Kind() == "Track" ? ReadKeys(child) : std::vector<Track::Key>();
    const auto moves = MovesByName.find(of);
    if (child.Kind() != "Track")
      child.Error("unknown element <" + std::string(child.Kind()) + ">");
    else if (moves == MovesByName.end())
      child.Error("nothing moves \"" + of + "\"");
    else
      motion->tracks.push_back({target, moves->second, std::move(keys)});
    child.ReportUnknown();
  }
  std::erase_if(motion->tracks, [](const Track& track) { return track.keys.empty(); });
  for (const Track& track : motion->tracks) motion->length = std::max(motion->length, track.keys.back().at);
  for (Track& track : motion->tracks) track.loops = motion->loop && MovesUntil(motion->length, track.keys);
  element.ReportUnknown();
  return motion;
}

std::unique_ptr<Part> Animator::Copy() const {
  auto copy = std::make_unique<Animator>();
  copy->motions = motions;
  copy->clock = clock;
  copy->speed = speed;
  return copy;
}

void Animator::OnShown(Record& record) {
  m_Shown = true;
  KeepMoving(record);
  const std::string wanted = std::exchange(m_Wanted, {});
  Play(record, wanted.empty() ? "Open" : wanted);
  if (!m_Motion) Play(record, "Idle");
}

void Animator::OnHidden(Record&) {
  Rest();
  m_Due.clear();
}

void Animator::Trigger(Record& record, const std::string& name) {
  if (!record.inSight) {
    m_Wanted = name;
    return;
  }
  if (m_Running && m_Motion->then == name) return;  // it leads there by itself
  const bool plays = m_Motion && m_Motion->name == name;
  if (plays && m_Motion->loop) return;
  const std::string before = m_Running && !plays ? m_Motion->name : std::string();
  // Whoever waits for the end of what is unknown or cut short would wait for ever.
  if (!Play(record, name))
    m_Due.push_back(name);
  else if (!before.empty())
    m_Due.push_back(before);
  KeepMoving(record);
}

void Animator::Stop(Record& record, const std::string& name) {
  if (!m_Motion || m_Motion->name != name) return;
  Rest();
  Play(record, "Idle");
}

void Animator::SetOn(Record& record, bool on) {
  if (m_On == on) return;
  m_On = on;
  if (m_Running) m_Due.push_back(m_Motion->name);
  Rest();
  KeepMoving(record);
}

bool Animator::Play(Record& record, std::string_view name) {
  const auto found =
      std::ranges::find(motions, name, [](const auto& motion) { return std::string_view(motion->name); });
  if (found == motions.end() || !m_On) return false;
  const std::shared_ptr<const Motion> motion = *found;
  Rest();
  m_Motion = motion;
  m_Targets.assign(motion->tracks.size(), Node());
  m_Time = 0;
  m_Running = true;
  Apply(record);
  return true;
}

void Animator::OnFrame(Record& record, double game, double real) {
  const Node node = record.Self();
  const Clock follows = clock.value_or(InBattleScene(record) ? Clock::Game : Clock::Real);
  const std::vector<std::string> due = std::exchange(m_Due, {});
  if (m_Motion) Advance(record, (follows == Clock::Game ? game : real) * speed);
  for (const std::string& name : due) Report(name);
  const bool opens = m_Running && m_Motion->name == "Open";
  if (!node || !m_Shown || opens || !ends.contains("")) return;
  m_Shown = false;
  Report("");
}

void Animator::Advance(Record& record, double seconds) {
  m_Time += seconds;
  const std::shared_ptr<const Motion> motion = m_Motion;
  const bool over = m_Time >= motion->length;
  if (over && motion->loop) m_Time = motion->length > 0 ? std::fmod(m_Time, motion->length) : 0;
  if (m_Running || motion->loop) Apply(record);
  if (!over || !m_Running) return;
  m_Running = false;
  if (!motion->then.empty()) Trigger(record, motion->then);
  Report(motion->name);
}

void Animator::Apply(Record& record) {
  bool changed = false;
  for (size_t i = 0; i < m_Targets.size(); ++i) {
    const Track& track = m_Motion->tracks[i];
    if (!m_Targets[i]) m_Targets[i] = track.target.empty() ? record.Self() : record.Self().TryFind(track.target);
    Record* const target = Record::Of(m_Targets[i]);
    if (!target) continue;
    const double value = track.At(m_Time);
    Pose& pose = target->pose;
    switch (track.moves) {
      case Moves::X:
        Put(pose.shift.x, value, changed);
        break;
      case Moves::Y:
        Put(pose.shift.y, value, changed);
        break;
      case Moves::Scale:
        Put(pose.scale, {value, value}, changed);
        break;
      case Moves::ScaleX:
        Put(pose.scale.x, value, changed);
        break;
      case Moves::ScaleY:
        Put(pose.scale.y, value, changed);
        break;
      case Moves::Turn:
        Put(pose.turn, value, changed);
        break;
      case Moves::Opacity:
        Put(pose.opacity, value, changed);
        break;
      case Moves::Brightness:
        Put(pose.brightness, value, changed);
        break;
      case Moves::Fill:
        m_Targets[i].SetFill(value);
        break;
      case Moves::Active:
        m_Targets[i].SetActive(value >= 0.5);
        break;
    }
  }
  if (changed) Moved();
}

void Animator::Rest() {
  for (const Node target : m_Targets)
    if (Record* const record = Record::Of(target)) record->pose = Pose();
  if (!m_Targets.empty()) Moved();
  m_Targets.clear();
  m_Motion.reset();
  m_Running = false;
}

void Animator::Report(const std::string& name) {
  const auto found = ends.find(name);
  if (found == ends.end() || !found->second) return;
  const std::function<void()> action = found->second;  // it may set another
  Guard(action);
}

}  // namespace host::scene
