#include "engine/device/Clock.h"

#include <ctime>

#include "engine/core/Guid.h"
#include "engine/device/Files.h"

namespace engine {

namespace {

std::optional<ClockReading> stopped;

Duration read(clockid_t clock) {
  std::timespec time{};
  clock_gettime(clock, &time);
  return Duration(time.tv_sec * Duration::ticksPerSecond + time.tv_nsec / 100);
}

std::string readBootSession() {
  try {
    return Files::read("/proc/sys/kernel/random/boot_id").substr(0, 36);
  } catch (const IoError&) {
    return newGuid();  // then every run has a session of its own
  }
}

}  // namespace

DateTime Clock::utcNow() { return stopped ? stopped->utc : DateTime::unixEpoch + read(CLOCK_REALTIME); }

Duration Clock::sinceBoot() { return stopped ? stopped->sinceBoot : read(CLOCK_BOOTTIME); }

std::string Clock::bootSession() {
  static const std::string session = readBootSession();
  return stopped ? stopped->bootSession : session;
}

void Clock::stop(ClockReading reading) { stopped = std::move(reading); }

void Clock::advance(Duration length) {
  if (!stopped) throw StateError("the clocks run by themselves; stop them first");
  stopped->utc = stopped->utc + length;
  stopped->sinceBoot = stopped->sinceBoot + length;
}

void Clock::resume() { stopped.reset(); }

}  // namespace engine
