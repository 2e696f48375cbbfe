#pragma once
#include "engine/maths/Vec2.h"
#include "engine/maths/Vec3.h"

namespace engine {

// Random numbers that are the same from the same seed, on every machine. Each call but the last two draws
// once, so code that draws in a fixed order can be repeated. Hand it on by reference: a copy repeats the same
// numbers.
class Random {
 public:
  explicit Random(std::int64_t seed) : state_(static_cast<std::uint64_t>(seed)) {}

  // What the game's rules draw from; on the main thread only. The program seeds it when it starts, a test before
  // it plays: Random::global() = Random(5);
  static Random& global();
  // For what is only seen or heard, such as effects, barks and camera noise. How much of that plays depends on the
  // quality settings, and must not change what the rules draw next.
  static Random& cosmetic();

  // In [0, 1).
  double fraction();
  // Between the two, which can both come up: a chance has come true when floatIn(0, 1) <= chance.
  float floatIn(float lowest, float highest);
  // In [lowest, end); `lowest` when nothing lies between.
  std::int32_t intIn(std::int32_t lowest, std::int32_t end);

  // Anywhere within 1 of the origin.
  Vec2 inUnitDisc();
  Vec3 inUnitBall();

 private:
  std::uint64_t next();

  std::uint64_t state_;
};

}  // namespace engine
