#include "engine/maths/Random.h"

namespace engine {

namespace {

constexpr std::uint64_t highest53Bits = (std::uint64_t{1} << 53) - 1;  // what a double holds exactly

constexpr std::int64_t cosmeticSeed = 1;

const LoopHook restartCosmetic(LoopPlace::ShutDownStorage, [] { Random::cosmetic() = Random(cosmeticSeed); });

// Draws points of the square or cube until one lies inside.
template <class Draw>
auto within1(Draw draw) {
  auto point = draw();
  while (point.squaredLength() > 1) point = draw();
  return point;
}

}  // namespace

Random& Random::global() {
  static Random generator(0);
  return generator;
}

Random& Random::cosmetic() {
  static Random generator(cosmeticSeed);
  return generator;
}

// SplitMix64: a counter that grows in steps of the golden ratio and has its bits mixed.
std::uint64_t Random::next() {
  state_ += 0x9e3779b97f4a7c15;
  std::uint64_t bits = state_;
  bits = (bits ^ (bits >> 30)) * 0xbf58476d1ce4e5b9;
  bits = (bits ^ (bits >> 27)) * 0x94d049bb133111eb;
  return bits ^ (bits >> 31);
}

double Random::fraction() { return static_cast<double>(next() >> 11) / (highest53Bits + 1.0); }

float Random::floatIn(float lowest, float highest) {
  const double share = static_cast<double>(next() >> 11) / static_cast<double>(highest53Bits);
  return static_cast<float>(lowest + (static_cast<double>(highest) - lowest) * share);
}

std::int32_t Random::intIn(std::int32_t lowest, std::int32_t end) {
  const std::uint64_t high = next() >> 32;
  if (end <= lowest) return lowest;
  const std::uint64_t count = static_cast<std::uint64_t>(end) - static_cast<std::uint64_t>(lowest);
  return static_cast<std::int32_t>(lowest + static_cast<std::int64_t>((high * count) >> 32));
}

Vec2 Random::inUnitDisc() {
  return within1([this] { return Vec2{floatIn(-1, 1), floatIn(-1, 1)}; });
}

Vec3 Random::inUnitBall() {
  return within1([this] { return Vec3{floatIn(-1, 1), floatIn(-1, 1), floatIn(-1, 1)}; });
}

}  // namespace engine
