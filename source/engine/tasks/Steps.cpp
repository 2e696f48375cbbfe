/*
 * Records what a Steps coroutine waits for and answers whether that wait is over. Each co_yield
 * reaches one of the yield_value() overloads, which set wait_ and the data belonging to it;
 * waitIsOver() later reads these. A Steps is the sole owner of its coroutine: promise_ and holder_
 * point at each other and have to change together.
 */
#include "engine/tasks/Steps.h"

#include "engine/frame/Loop.h"
#include "engine/tasks/Routine.h"

namespace engine {

Steps::Steps(Promise& promise) noexcept : promise_(&promise) { promise.holder_ = this; }

Steps::Steps(Steps&& other) noexcept : promise_(std::exchange(other.promise_, nullptr)) {
  // CoroutineFrame::end reaches the owner through holder_, so it must follow every move, or it
  // would point at the emptied object.
  if (promise_) promise_->holder_ = this;
}

Steps& Steps::operator=(Steps&& other) noexcept {
  if (this == &other) return *this;
  end();
  promise_ = std::exchange(other.promise_, nullptr);
  if (promise_) promise_->holder_ = this;
  return *this;
}

void Steps::end() noexcept {
  // Cleared before anything is destroyed, so a second call, even one from clean-up code that runs
  // below, finds null and returns.
  Promise* promise = std::exchange(promise_, nullptr);
  if (!promise) return;
  // The inner Steps go first. As a member of the promise, steps_ would otherwise be destroyed only
  // after the local variables of the outer coroutine.
  promise->steps_.end();
  promise->handle.destroy();
}

Steps Steps::Promise::begin(std::coroutine_handle<> coroutine) noexcept {
  handle = coroutine;
  // Goes through the holder rather than destroying the handle directly, so that the owning Steps
  // becomes empty and doesn't destroy the coroutine again.
  CoroutineFrame::end = [](CoroutineFrame& frame) noexcept { static_cast<Promise&>(frame).holder_->end(); };
  return Steps(*this);
}

Steps::Promise::Yield Steps::Promise::yield_value(Wait wait) noexcept {
  wait_ = wait.kind;
  // Makes even seconds(0) last until another frame: begun in frame 7, it is not over while the
  // frame number is still 7.
  begunIn_ = Loop::frameNumber();
  if (wait.kind == Wait::Kind::Seconds) deadline_ = Loop::exactGameTime() + wait.seconds;
  if (wait.kind == Wait::Kind::RealSeconds) deadline_ = Loop::exactRealTime() + wait.seconds;
  return {*this};
}

Steps::Promise::Yield Steps::Promise::yield_value(Steps steps) noexcept {
  steps_ = std::move(steps);
  // Empty Steps have nothing to run, so that wait is over at once.
  wait_ = steps_ ? Wait::Kind::Steps : Wait::Kind::None;
  return {*this};
}

Steps::Promise::Yield Steps::Promise::yield_value(std::function<bool()> isOver) noexcept {
  isOver_ = std::move(isOver);
  waitable_ = nullptr;
  wait_ = Wait::Kind::Condition;
  return {*this};
}

Steps::Promise::Yield Steps::Promise::yield_value(std::shared_ptr<Routine> routine) {
  if (!routine) return yield_value(Wait());
  // Routine::current_ is dereferenced, so a routine must be running when this is yielded.
  routine->waiters_.append(Routine::current_->waiting_);
  return yield_value([routine = std::move(routine)] { return routine->ended(); });
}

Steps::Promise::Yield Steps::Promise::yield_value(std::shared_ptr<Waitable> waitable) {
  if (!waitable) return yield_value(Wait());
  // The lambda holds only a reference; waitable_ keeps the object alive. It is set after this
  // call, because the call resets it to null.
  const Yield yield = yield_value([&asked = *waitable] { return asked.isOver(); });
  waitable_ = std::move(waitable);
  return yield;
}

Steps::Promise::Yield Steps::Promise::waitForTask(detail::TaskPointer task) {
  // Only the status is read. A failed task therefore throws nothing here, and its error still
  // counts as unseen.
  return yield_value([task = std::move(task)] { return task->status != TaskStatus::Running; });
}

// Emptying error_ keeps the next co_yield from throwing the same error again.
void Steps::Promise::throwError() { std::rethrow_exception(std::exchange(error_, nullptr)); }

bool Steps::Promise::waitIsOver() {
  constexpr double rounding = 1e-6;  // ten frames of 0.1 s are a second
  switch (wait_) {
    case Wait::Kind::Frame: return Loop::frameNumber() != begunIn_;
    case Wait::Kind::Seconds:
      return Loop::frameNumber() != begunIn_ && Loop::exactGameTime() + rounding >= deadline_;
    case Wait::Kind::RealSeconds:
      return Loop::frameNumber() != begunIn_ && Loop::exactRealTime() + rounding >= deadline_;
    case Wait::Kind::Condition: break;
    case Wait::Kind::EndOfFrame:
    case Wait::Kind::Steps: return false;
    case Wait::Kind::None: return true;
  }
  try {
    return isOver_();
  } catch (...) {
    // A failing condition counts as over, so that the coroutine can continue and
    // Yield::await_resume() throws the error at its co_yield.
    error_ = std::current_exception();
    return true;
  }
}

}  // namespace engine
