/*
 * Collects log lines as functions under a mutex and runs them in the order in which they were
 * added.
 */
#include "engine/core/LogQueue.h"

#include <mutex>

namespace engine {
namespace {

struct Waiting {
  std::mutex mutex;
  std::vector<std::function<void()>> lines;
};
Waiting& waiting() {
  static Waiting& all = *new Waiting;  // Threads may still log while the program's statics go.
  return all;
}

}  // namespace

void LogQueue::add(std::function<void()> writeLine) {
  const std::lock_guard lock(waiting().mutex);
  waiting().lines.push_back(std::move(writeLine));
}

void LogQueue::flush() {
  std::unique_lock lock(waiting().mutex);
  // Taking the list out lets the lines run without the lock, so a line may call add() without a
  // deadlock; what it adds waits for the next flush.
  const auto lines = std::exchange(waiting().lines, {});
  lock.unlock();
  for (const auto& writeLine : lines) writeLine();
}

}  // namespace engine
