#include "engine/display/Crew.h"

namespace engine {

Crew::Crew(int helpers) {
  for (int i = 0; i < helpers; ++i)
    helpers_.emplace_back([this](const std::stop_token& end) {
      std::unique_lock lock(mutex_);
      while (begins_.wait(lock, end, [this] { return taken_ < parts_; })) takeParts(lock);
    });
}

// The owner doesn't wait for helpers that wake up too late, so everything that they read here needs the lock.
void Crew::takeParts(std::unique_lock<std::mutex>& lock) {
  while (taken_ < parts_) {
    const int part = taken_++;
    const std::function<void(int)>& work = *work_;
    lock.unlock();
    std::exception_ptr error;
    try {
      work(part);
    } catch (...) { error = std::current_exception(); }
    lock.lock();
    if (error) error_ = error;
    if (++done_ == parts_) ends_.notify_all();
  }
}

void Crew::share(int parts, const std::function<void(int)>& work) {
  std::unique_lock lock(mutex_);
  work_ = &work;
  parts_ = parts;
  taken_ = done_ = 0;
  if (parts > 1) begins_.notify_all();
  takeParts(lock);
  ends_.wait(lock, [this] { return done_ == parts_; });
  if (const std::exception_ptr error = std::exchange(error_, nullptr)) std::rethrow_exception(error);
}

}  // namespace engine
