#pragma once
#include "engine/time/DateTime.h"

namespace engine {

struct ClockReading {
  DateTime utc;
  Duration sinceBoot;
  std::string bootSession;
};

// The device's clocks. The game reads the time of day only here; the times of frames are in Loop. Any thread
// may call this.
class Clock {
 public:
  // The player can set this clock forwards and backwards.
  static DateTime utcNow();
  static DateTime localNow() { return utcNow().toLocal(); }

  // Nobody can set this clock, and it keeps counting while the device sleeps. It starts again with the
  // device, so two readings can be compared only within one boot session.
  static Duration sinceBoot();
  static std::string bootSession();

  // For tests, and for runs faster than real time. From this reading on, the clocks advance only with the
  // frames of the loop and by advance().
  static void simulate(ClockReading start = {utcNow(), sinceBoot(), bootSession()});
  static void advance(Duration length);
  static void stopSimulation();  // Shutting the loop down also stops the simulation.
};

}  // namespace engine
