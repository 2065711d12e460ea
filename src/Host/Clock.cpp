#include "Host/Clock.h"

#include <algorithm>
#include <chrono>
#include <cmath>
#include <ctime>
#include <set>
#include <tuple>
#include <unordered_map>
#include <utility>
#include <vector>

#include "Host/Errors.h"
#include "Host/Frame.h"

namespace host {
namespace {

// Clocks count in whole units: a frame, a millisecond and the allowed time scales are all exact in them.
constexpr int64_t UnitsPerSecond = 6'000'000;
constexpr int64_t UnitsPerFrame = UnitsPerSecond / 60;
constexpr double LongestDelay = 1e9;  // seconds

int64_t ToUnits(double seconds) {
  if (std::isnan(seconds)) return 0;
  return std::llround(std::clamp(seconds, -LongestDelay, LongestDelay) * UnitsPerSecond);
}
double ToSeconds(int64_t units) { return static_cast<double>(units) / UnitsPerSecond; }

// One armed timer or delayed call.
struct Run {
  Clock On;
  int64_t Due;
  uint64_t Order;  // of arming
  int64_t Interval;
  int64_t RunsLeft;  // below 0: without end
  int64_t Total;
  bool Paused = false;
  int64_t Left = 0;  // while paused
  bool Lasting = false;
  std::shared_ptr<const Timer::Action> Action;
};

struct QueueEntry {
  int64_t Due;
  uint64_t Order;
  uint64_t Id;
  friend bool operator<(const QueueEntry& a, const QueueEntry& b) {
    return std::tie(a.Due, a.Order, a.Id) < std::tie(b.Due, b.Order, b.Id);
  }
};

// All that waits for a time. Inside a pass the clocks stand at the moment of the timer that runs, so that a chain of
// timers keeps its times whatever the frames and the time scale are.
class TimeLine {
 public:
  int64_t Now(Clock clock) const { return clock == Clock::Real ? m_Real : m_Game; }
  double Scale() const { return m_Scale; }
  void SetScale(double scale) {
    m_AnchorReal = m_Real;
    m_AnchorGame = m_Game;
    m_Scale = std::max(0.0, std::isfinite(scale) ? scale : 0.0);
  }

  uint64_t Arm(Run run) {
    run.Order = ++m_LastId;
    const uint64_t id = run.Order;
    const int64_t delay = run.Total;
    Put(id, m_Runs.emplace(id, std::move(run)).first->second, delay);
    return id;
  }
  Run* Find(uint64_t id) {
    const auto found = m_Runs.find(id);
    return found == m_Runs.end() ? nullptr : &found->second;
  }
  void Cancel(uint64_t id) {
    const auto found = m_Runs.find(id);
    if (found == m_Runs.end()) return;
    Take(id, found->second);
    const auto gone = m_Runs.extract(found);  // its action may own other timers: they end once this one is out
  }
  void Pause(uint64_t id, Run& run) {
    if (run.Paused) return;
    run.Left = run.Due - Now(run.On);
    Take(id, run);
    run.Paused = true;
  }
  void Resume(uint64_t id, Run& run) {
    if (!run.Paused) return;
    run.Paused = false;
    Put(id, run, run.Left);
  }
  void SetLeft(uint64_t id, Run& run, int64_t left) {
    if (run.Paused) {
      run.Left = left;
      return;
    }
    Take(id, run);
    Put(id, run, left);
  }
  void Clear(bool lastingToo) {
    std::vector<uint64_t> ids;
    for (const auto& [id, run] : m_Runs)
      if (lastingToo || !run.Lasting) ids.push_back(id);
    for (const uint64_t id : ids) Cancel(id);
  }
  size_t Count() const { return m_Runs.size(); }

  void Reset() {
    Clear(true);
    m_Real = m_Game = m_AnchorReal = m_AnchorGame = 0;
    m_Scale = 1;
  }

  void RunFrame() {
    for (const QueueEntry& entry : std::exchange(m_NextPass, {}))
      if (const Run* run = Find(entry.Id)) m_Queues[Index(run->On)].insert(entry);
    const int64_t end = m_Real + UnitsPerFrame;
    while (RunNext(end)) {
    }
    MoveTo(end, GameAt(end));
  }

 private:
  static int Index(Clock clock) { return clock == Clock::Real ? 1 : 0; }

  // A timer without delay waits for the next pass; the pass that runs does not see it.
  void Put(uint64_t id, Run& run, int64_t delay) {
    run.Due = Now(run.On) + std::max<int64_t>(delay, 0);
    (delay > 0 ? m_Queues[Index(run.On)] : m_NextPass).insert({run.Due, run.Order, id});
  }
  // The runs after the first one keep to its time. Those that it has missed by waiting for a pass follow in that pass.
  void PutAgain(uint64_t id, Run& run) {
    run.Total = run.Interval;
    if (run.Interval <= 0) return Put(id, run, 0);
    run.Due += run.Interval;
    m_Queues[Index(run.On)].insert({run.Due, run.Order, id});
  }
  void Take(uint64_t id, const Run& run) {
    const QueueEntry entry{run.Due, run.Order, id};
    if (!m_Queues[Index(run.On)].erase(entry)) m_NextPass.erase(entry);
  }

  int64_t GameAt(int64_t real) const {
    return m_AnchorGame + std::llround(static_cast<double>(real - m_AnchorReal) * m_Scale);
  }
  void MoveTo(int64_t real, int64_t game) {
    m_Real = real;
    m_Game = std::max(m_Game, game);
  }
  // The moment on the real clock at which the game clock gets there.
  int64_t RealAt(int64_t game) const {
    return m_AnchorReal + static_cast<int64_t>(std::ceil(static_cast<double>(game - m_AnchorGame) / m_Scale));
  }

  // Runs the next timer that is due by `end`; gives false when there is none.
  bool RunNext(int64_t end) {
    const QueueEntry* next = nullptr;
    int64_t moment = end;
    if (!m_Queues[1].empty() && m_Queues[1].begin()->Due <= end) {
      next = &*m_Queues[1].begin();
      moment = std::max(m_Real, next->Due);
    }
    // Nothing of the game clock runs while it stands.
    if (m_Scale > 0 && !m_Queues[0].empty() && m_Queues[0].begin()->Due <= GameAt(end)) {
      const QueueEntry* game = &*m_Queues[0].begin();
      const int64_t at = std::clamp(RealAt(game->Due), m_Real, end);
      if (!next || std::tie(at, game->Order) < std::tie(moment, next->Order)) {
        next = game;
        moment = at;
      }
    }
    if (!next) return false;

    const uint64_t id = next->Id;
    Run& run = m_Runs.at(id);
    MoveTo(moment, run.On == Clock::Game ? run.Due : GameAt(moment));
    const auto action = run.Action;
    if (run.RunsLeft > 0) --run.RunsLeft;
    if (run.RunsLeft == 0) {
      Cancel(id);  // before the call, so that the handle can be armed again inside it
    } else {
      Take(id, run);
      PutAgain(id, run);
    }
    if (*action) Guard(*action);
    return true;
  }

  int64_t m_Real = 0, m_Game = 0;
  int64_t m_AnchorReal = 0, m_AnchorGame = 0;  // where the present time scale began
  double m_Scale = 1;
  uint64_t m_LastId = 0;
  std::unordered_map<uint64_t, Run> m_Runs;
  std::set<QueueEntry> m_Queues[2];  // game, real
  std::set<QueueEntry> m_NextPass;
};

// Never destroyed: timers of static objects end after everything else.
TimeLine& Line() {
  static TimeLine& line = *new TimeLine;
  return line;
}

struct {
  int64_t Frame = 0;
  double GameSeconds = 0;
  bool Held = false;
  bool FollowsSystem = false;
  double DateAtStart = 0;
  double DateMoved = 0;
} g_Time;

// Without a window every run starts on Wednesday 11 March 2026 at noon, local time.
double FixedDate() {
  std::tm date{.tm_hour = 12, .tm_mday = 11, .tm_mon = 2, .tm_year = 2026 - 1900, .tm_isdst = -1};
  return static_cast<double>(std::mktime(&date));
}

double SystemDate() {
  return std::chrono::duration<double>(std::chrono::system_clock::now().time_since_epoch()).count();
}

}  // namespace

double Now(Clock clock) { return ToSeconds(Line().Now(clock)); }
int64_t RealMilliseconds() { return Line().Now(Clock::Real) / (UnitsPerSecond / 1000); }
int64_t FrameCount() { return g_Time.Frame; }
double TimeScale() { return Line().Scale(); }
void SetTimeScale(double scale) { Line().SetScale(g_Time.Held ? 0 : scale); }
void HoldGameTime(bool held) {
  g_Time.Held = held;
  SetTimeScale(TimeScale());
}

double Date() {
  const double date =
      g_Time.FollowsSystem || g_Time.DateAtStart == 0 ? SystemDate() : g_Time.DateAtStart + Now(Clock::Real);
  return date + g_Time.DateMoved;
}
void MoveDate(double seconds) { g_Time.DateMoved += seconds; }

LocalDay ToLocalDay(double date) {
  const auto seconds = static_cast<std::time_t>(std::floor(date));
  std::tm day{};
  if (!localtime_r(&seconds, &day)) throw GameError("no such date: " + std::to_string(date));
  return {day.tm_year + 1900, day.tm_mon + 1, day.tm_mday, day.tm_hour, day.tm_min, day.tm_sec, day.tm_wday};
}

Timer::~Timer() { Cancel(); }
Timer::Timer(Timer&& other) noexcept : m_Id(std::exchange(other.m_Id, 0)) {}
Timer& Timer::operator=(Timer&& other) noexcept {
  if (this != &other) {
    Cancel();
    m_Id = std::exchange(other.m_Id, 0);
  }
  return *this;
}

void Timer::Arm(Clock clock, double first, double interval, int64_t runs, Action action) {
  Cancel();
  if (runs == 0) return;
  Run run{};
  run.On = clock;
  run.Interval = ToUnits(interval);
  run.RunsLeft = runs;
  run.Total = ToUnits(first);
  run.Action = std::make_shared<const Action>(std::move(action));
  m_Id = Line().Arm(std::move(run));
}
void Timer::Once(Clock clock, double delay, Action action) { Arm(clock, delay, 0, 1, std::move(action)); }
void Timer::Repeat(Clock clock, double first, double interval, int count, Action action) {
  Arm(clock, first, interval, std::max(count, 0), std::move(action));
}
void Timer::Endless(Clock clock, double first, double interval, Action action) {
  Arm(clock, first, interval, -1, std::move(action));
}
void Timer::Cancel() {
  if (m_Id) Line().Cancel(std::exchange(m_Id, 0));
}
void Timer::Pause() {
  if (Run* run = Line().Find(m_Id)) Line().Pause(m_Id, *run);
}
void Timer::Resume() {
  if (Run* run = Line().Find(m_Id)) Line().Resume(m_Id, *run);
}
void Timer::Fire() {
  const Run* run = Line().Find(m_Id);
  if (!run) return;
  const auto action = run->Action;
  Cancel();
  if (*action) Guard(*action);
}
bool Timer::Active() const { return Line().Find(m_Id) != nullptr; }
double Timer::Total() const {
  const Run* run = Line().Find(m_Id);
  return run ? ToSeconds(run->Total) : 0;
}
double Timer::Left() const {
  const Run* run = Line().Find(m_Id);
  if (!run) return 0;
  return std::max(0.0, ToSeconds(run->Paused ? run->Left : run->Due - Line().Now(run->On)));
}
void Timer::SetLeft(double seconds) {
  if (Run* run = Line().Find(m_Id)) Line().SetLeft(m_Id, *run, ToUnits(seconds));
}

void After(double seconds, std::function<void()> action) {
  Run run{};
  run.On = Clock::Game;
  run.RunsLeft = 1;
  run.Total = ToUnits(seconds);
  run.Lasting = true;
  run.Action = std::make_shared<const Timer::Action>(std::move(action));
  Line().Arm(std::move(run));
}

void DestroyAllTimers() { Line().Clear(false); }
size_t TimerCount() { return Line().Count(); }

namespace frame {

void StartClocks(bool followsSystemDate) {
  Line().Reset();
  g_Time = {0, 0, false, followsSystemDate, FixedDate(), 0};
}
void RunTimers() {
  ++g_Time.Frame;
  const int64_t before = Line().Now(Clock::Game);
  Line().RunFrame();
  g_Time.GameSeconds = ToSeconds(Line().Now(Clock::Game) - before);
}
double GameSeconds() { return g_Time.GameSeconds; }
void StopTimers() { Line().Clear(true); }

}  // namespace frame
}  // namespace host
