#pragma once
#include "engine/maths/Vec2.h"
#include "engine/maths/Vec3.h"

namespace engine {

// Random numbers that are the same for the same seed on every machine. Each call but the last two draws once,
// so code that draws in a fixed order can be repeated. Pass it by reference: a copy repeats the same numbers.
class Random {
 public:
  explicit Random(std::int64_t seed) : state_(static_cast<std::uint64_t>(seed)) {}

  // The generator for the game's rules; main thread only. The program seeds it when it starts, and a test
  // before it plays: Random::global() = Random(5).
  static Random& global();
  // The generator for what is only seen or heard, such as effects, barks and camera noise. How much of that
  // plays depends on the quality settings, and must not change what the rules draw next.
  static Random& cosmetic();

  // Returns a number in [0, 1).
  double fraction();
  // Both ends can come up. An event with this chance happens when floatIn(0, 1) <= chance.
  float floatIn(float lowest, float highest);
  // Returns a number in [lowest, end), or `lowest` when that range is empty.
  std::int32_t intIn(std::int32_t lowest, std::int32_t end);

  // Returns a point within 1 of the origin.
  Vec2 inUnitDisc();
  Vec3 inUnitBall();

 private:
  std::uint64_t next();

  std::uint64_t state_;
};

}  // namespace engine
