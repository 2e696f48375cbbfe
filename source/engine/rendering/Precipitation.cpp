/*
 * Computes where a drop is from its index and the time alone, so no positions are stored between
 * calls.
 */
#include "engine/rendering/Precipitation.h"

#include "engine/maths/Random.h"
#include "engine/reflection/Class.h"

template struct reflect::Class<engine::Precipitation, engine::Component, engine::PrecipitationFields>;

namespace engine {

Vec3 Precipitation::dropAt(int index, double time) const {
  // Seeding with the index gives a drop the same starting fractions on every call.
  Random ofThisDrop(index);
  const auto along = [&](float length, float speed) {
    const double laps = ofThisDrop.fraction() + (length > 0 ? speed * time / length : 0);
    // Taking the floor also wraps negative speeds: -0.25 laps become 0.75, which is a quarter of
    // the length past the centre.
    return static_cast<float>(laps - std::floor(laps) - 0.5) * length;
  };
  return {along(size.x, velocity.x), along(size.y, velocity.y), along(size.z, velocity.z)};
}

}  // namespace engine
