#pragma once
#include <functional>
#include <memory>

#include "engine/tasks/CoroutineOwner.h"
#include "engine/tasks/Task.h"
#include "engine/tasks/Waitable.h"

namespace engine {

class Routine;

// What a Steps coroutine yields: `co_yield frame;`, `co_yield seconds(0.5f);`. It holds a length of time, not
// a moment, so one object can be used for many waits.
struct Wait {
  enum class Kind : std::uint8_t { None, Frame, Seconds, RealSeconds, EndOfFrame, Condition, Steps };
  Kind kind = Kind::None;
  double seconds = 0;
};
inline constexpr Wait frame{Wait::Kind::Frame};                                  // The next frame.
inline constexpr Wait endOfFrame{Wait::Kind::EndOfFrame};                        // After all else in a frame.
constexpr Wait seconds(double length) { return {Wait::Kind::Seconds, length}; }  // Game time.
// Real time, which keeps running while the game is paused.
constexpr Wait realSeconds(double length) { return {Wait::Kind::RealSeconds, length}; }

// The function is called once per frame until it returns true.
inline std::function<bool()> until(std::function<bool()> isOver) { return isOver; }

// A coroutine whose work is spread over frames; it yields its waits. It starts when it is passed to
// startRoutine(), or when another Steps yields it. That other one continues at once when this one ends, and
// gets its errors.
//   Steps Door::open() {
//     co_yield fade(0.2f);                           // other Steps, run in place
//     co_yield until([this] { return !blocked_; });  // the lambda may capture: it is kept with the wait
//     co_yield shop->load();                         // the end of a task, whichever it is
//     co_yield startRoutine(ring());                 // the end of a routine, stopped or not
//   }
// Waiting for something that is over already costs no frame.
class [[nodiscard]] Steps {
 public:
  class Promise;
  Steps() noexcept = default;
  explicit Steps(Promise& promise) noexcept;
  Steps(Steps&& other) noexcept;
  Steps& operator=(Steps&& other) noexcept;
  ~Steps() { end(); }

  explicit operator bool() const noexcept { return promise_; }
  void end() noexcept;  // Destroys the coroutines, the innermost first, so that their clean-up guards run.

 private:
  friend class Routine;
  Promise* promise_ = nullptr;
};

class Steps::Promise : public CoroutineOwner {
 public:
  using ReturnObject = Steps;
  using CoroutineOwner::CoroutineOwner;

  Steps begin(std::coroutine_handle<> coroutine) noexcept;
  Steps get_return_object() noexcept { return begin(std::coroutine_handle<Promise>::from_promise(*this)); }
  std::suspend_always initial_suspend() const noexcept { return {}; }
  std::suspend_always final_suspend() const noexcept { return {}; }
  void return_void() const noexcept {}
  void unhandled_exception() noexcept { error_ = std::current_exception(); }
  void await_transform() = delete;  // Steps use co_yield, Tasks use co_await.

  struct Yield {
    Promise& promise;
    bool await_ready() const noexcept { return false; }
    void await_suspend(std::coroutine_handle<>) const noexcept {}
    void await_resume() const {
      if (promise.error_) [[unlikely]]
        promise.throwError();
    }
  };
  Yield yield_value(Wait wait) noexcept;
  Yield yield_value(Steps steps) noexcept;
  Yield yield_value(std::function<bool()> isOver) noexcept;
  Yield yield_value(std::shared_ptr<Routine> routine);
  Yield yield_value(std::shared_ptr<Waitable> waitable);
  template <class T>
  Yield yield_value(const Task<T>& task) {
    return waitForTask(task.state());
  }

 private:
  friend class Steps;
  friend class Routine;
  Yield waitForTask(detail::TaskPointer task);
  void throwError();
  bool waitIsOver();

  Steps* holder_ = nullptr;
  Promise* caller_ = nullptr;  // The Steps that yielded this one.
  // The error that ended this coroutine, or that has to be thrown where it continues.
  std::exception_ptr error_;

  // The wait that is under way.
  Wait::Kind wait_ = Wait::Kind::None;
  int begunIn_ = 0;  // The number of the frame in which the wait began.
  double deadline_ = 0;
  std::function<bool()> isOver_;
  std::shared_ptr<Waitable> waitable_;  // The Waitable that the condition checks.
  Steps steps_;
};

}  // namespace engine

template <class... A>
struct std::coroutine_traits<engine::Steps, A...> {
  using promise_type = typename engine::detail::PromiseFor<engine::Steps::Promise, A...>::Type;
};
