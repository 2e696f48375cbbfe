#pragma once
#include "engine/time/DateTime.h"

namespace engine {

struct ClockReading {
  DateTime utc;
  Duration sinceBoot;
  std::string bootSession;
};

// The device's clocks. The game asks nothing else for the time of day; the times of frames are Loop's. Any
// thread may ask.
class Clock {
 public:
  // The player can set it, forwards and backwards.
  static DateTime utcNow();
  static DateTime localNow() { return utcNow().toLocal(); }

  // Nobody can set it, and it counts on while the device sleeps. It begins anew with the device: two readings
  // can be compared when the boot session was the same.
  static Duration sinceBoot();
  static std::string bootSession();

  // For tests, and for runs faster than real time: from a reading on, the clocks go with the frames of the
  // loop, and by advance().
  static void simulate(ClockReading start = {utcNow(), sinceBoot(), bootSession()});
  static void advance(Duration length);
  static void stopSimulation();  // Shutting the loop down also stops the simulation.
};

}  // namespace engine
