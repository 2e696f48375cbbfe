#include "support/HangWatch.h"

#include <csignal>

#include <fcntl.h>
#include <unistd.h>

namespace {

// The data for the signal's handler, which must not allocate memory.
struct {
  std::string message;
  double start = 0, limit = 0;  // Seconds.
  pthread_t thread{};
  int statistics = -1;  // Of that thread: how long it has run, and how long it has waited for a core.
} watched;

double quietSeconds() {
  char text[128] = {};
  char* waiting = text;
  if (pread(watched.statistics, text, sizeof text - 1, 0) > 0) (void)std::strtoull(text, &waiting, 10);
  const double nanosecondsOfWaiting = static_cast<double>(std::strtoull(waiting, nullptr, 10));
  return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count() -
         nanosecondsOfWaiting * 1e-9;
}

void handleAlarm(int) {
  const double rest = watched.limit - (quietSeconds() - watched.start);
  if (rest > 0) {
    alarm(static_cast<unsigned>(rest) + 1);
    return;
  }
  (void)!write(STDERR_FILENO, watched.message.data(), watched.message.size());
  pthread_kill(watched.thread, SIGABRT);  // The sanitizer then tells where it stands.
}

}  // namespace

HangWatch::HangWatch(std::chrono::seconds limit) {
  watched.limit = static_cast<double>(limit.count());
  watched.thread = pthread_self();
  watched.statistics =
      open(("/proc/self/task/" + std::to_string(gettid()) + "/schedstat").c_str(), O_RDONLY | O_CLOEXEC);
  struct sigaction action{};
  action.sa_handler = &handleAlarm;
  action.sa_flags = SA_RESTART;
  sigaction(SIGALRM, &action, nullptr);
}

void HangWatch::OnTestStart(const testing::TestInfo& test) {
  watched.message = std::string("[  HANGS   ] ") + test.test_suite_name() + "." + test.name() + "\n";
  watched.start = quietSeconds();
  alarm(static_cast<unsigned>(watched.limit));
}

void HangWatch::OnTestEnd(const testing::TestInfo&) { alarm(0); }
