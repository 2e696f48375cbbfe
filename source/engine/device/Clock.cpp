/*
 * Reads the system's clocks, or a simulated reading that replaces all of them while it is set. The
 * reading is shared by all threads and guarded by a mutex. Loop hooks move it on with each frame
 * and drop it at shutdown.
 */
#include "engine/device/Clock.h"

#include <ctime>
#include <mutex>

#include "engine/core/Guid.h"
#include "engine/device/Files.h"
#include "engine/frame/Loop.h"

namespace engine {

namespace {

std::mutex mutex;
std::optional<ClockReading> simulated;  // guarded

// Returns a copy, so callers use one consistent reading and the mutex is free again before they
// call advance(), which locks it too.
std::optional<ClockReading> simulation() {
  const std::lock_guard lock(mutex);
  return simulated;
}

const LoopHook goWithTheFrames(LoopPlace::Arrivals, [] {
  if (simulation()) Clock::advance(Duration::fromSeconds(Loop::unscaledDelta()));
});
const LoopHook endSimulation(LoopPlace::ShutDownServices, &Clock::stopSimulation);

Duration read(clockid_t clock) {
  std::timespec time{};
  clock_gettime(clock, &time);
  // A tick is 100 nanoseconds, so 1550 nanoseconds count as 15 ticks.
  return Duration(time.tv_sec * Duration::ticksPerSecond + time.tv_nsec / 100);
}

std::string readBootSession() {
  try {
    // The identifier has 36 characters; the cut removes the line break after it.
    return Files::read("/proc/sys/kernel/random/boot_id").substr(0, 36);
  } catch (const IoError&) {
    return newGuid();  // then every run has a session of its own
  }
}

}  // namespace

DateTime Clock::utcNow() {
  const auto reading = simulation();
  return reading ? reading->utc : DateTime::unixEpoch + read(CLOCK_REALTIME);
}

Duration Clock::sinceBoot() {
  const auto reading = simulation();
  return reading ? reading->sinceBoot : read(CLOCK_BOOTTIME);
}

std::string Clock::bootSession() {
  // Read once, so that a made-up session stays the same for the whole run.
  static const std::string session = readBootSession();
  const auto reading = simulation();
  return reading ? reading->bootSession : session;
}

void Clock::simulate(ClockReading start) {
  // The default start reading is taken before this lock, as its functions lock the same mutex.
  const std::lock_guard lock(mutex);
  simulated = std::move(start);
}

void Clock::advance(Duration length) {
  const std::lock_guard lock(mutex);
  if (!simulated) throw StateError("the device's real clocks can't be moved; simulate them first");
  simulated->utc = simulated->utc + length;
  simulated->sinceBoot = simulated->sinceBoot + length;
}

void Clock::stopSimulation() {
  const std::lock_guard lock(mutex);
  simulated.reset();
}

}  // namespace engine
