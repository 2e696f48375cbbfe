#pragma once
#include <functional>

namespace engine {

// The lines that other threads log, until the main thread writes them. The loop has them written at the start of each
// frame, and once more when it shuts down, after everything that has a thread has ended.
class LogQueue {
 public:
  static void add(std::function<void()> writeLine);  // May be called from any thread.
  static void flush();
};

}  // namespace engine
