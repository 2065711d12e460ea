#pragma once
#include <cstdint>
#include <functional>
#include <memory>

namespace host {

// Game time follows the time scale, real time does not.
enum class Clock { Game, Real };

double Now(Clock clock);     // seconds since the start
int64_t RealMilliseconds();  // milliseconds since the start, on the real clock
int64_t FrameCount();
double Date();  // seconds since 1970, with fractions; runs through pauses and may jump
struct LocalDay {
  int Year, Month, Day, Hour, Minute, Second, Weekday;  // Weekday: 0 is Sunday
};
LocalDay ToLocalDay(double date);

double TimeScale();               // 0 (paused), 1, 1.5 or 2
void SetTimeScale(double scale);  // valid at once
void HoldGameTime(bool held);     // while it is held the scale is 0, and nobody can set another

// A handle to one timer. It outlives its run and can be armed again, also inside its own callback; arming replaces a
// run that still waits. Destroying the handle cancels the run, so a callback may use the object that owns the handle.
// A delay of 0 or less fires at a later pass, never inside the call. Timers keep to their due times: one of 0.01 s runs
// several times in a frame. Timers due together fire in the order of arming.
class Timer {
 public:
  using Action = std::function<void()>;
  Timer() = default;
  ~Timer();
  Timer(Timer&& other) noexcept;
  Timer& operator=(Timer&& other) noexcept;

  void Once(Clock clock, double delay, Action action = {});
  // `count` runs, the first after `first` seconds, the others `interval` apart; a count of 0 or less is no run.
  void Repeat(Clock clock, double first, double interval, int count, Action action);
  void Endless(Clock clock, double first, double interval, Action action);

  void Cancel();
  void Pause();  // holds on the real clock too
  void Resume();
  void SetPaused(bool paused) { paused ? Pause() : Resume(); }
  void Fire();                   // runs the action now and ends the timer
  bool Active() const;           // armed and not ended; a paused timer is active
  double Total() const;          // the delay of the present run
  double Left() const;           // seconds until the next run; 0 when idle
  void SetLeft(double seconds);  // 0 or less: due at the next pass

 private:
  void Arm(Clock clock, double first, double interval, int64_t runs, Action action);
  uint64_t m_Id = 0;
};

// Runs the action once, on game time. Nothing but the end of the program takes it back, not even DestroyAllTimers.
void After(double seconds, std::function<void()> action);

// Ends every timer of both clocks. New ones work right after.
void DestroyAllTimers();

size_t TimerCount();  // timers that still wait

}  // namespace host
