#pragma once
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"

namespace engine {

// The enabled colliders with their bounds, through which every query and every search for contacts looks
// first. For the few hundred colliders of a fight, a plain list is faster than a tree that has to be
// maintained. Only the physics uses it.
class ColliderList {
 public:
  static void add(Collider& collider);
  static void remove(Collider& collider);
  static void queue(Collider& moved);  // Updates the collider's entry before the next search.

  // Visits the colliders of the mask whose bounds reach the region, oldest first, unless their body reports no
  // contacts. The visitor must not change any object.
  template <class Visit>
  static void forEachNear(const Bounds& region, std::uint32_t mask, Visit visit) {
    catchUp();
    for (const Entry& entry : entries_)
      if (entry.layerBit & mask && areNear(region, entry.bounds) && reports(*entry.collider))
        visit(*entry.collider);
  }

  // Returns all pairs whose bounds overlap and whose layers touch, in no particular order.
  static std::vector<std::pair<Collider*, Collider*>> nearPairs();

  static bool reports(const Collider& collider) { return !collider.body_ || collider.body_->reportsContacts; }
  static Bounds swept(const Bounds& bounds, Vec3 way);

 private:
  struct Entry {
    Bounds bounds;
    std::uint32_t layerBit = 0;
    std::uint64_t life = 0;
    Collider* collider = nullptr;
  };
  // Makes the bounds slightly larger. They only exclude pairs; the exact test is that of the shapes.
  static constexpr float slack = 1e-3f;

  // Returns false when a position is not a number. It has no branches, because the processor could not
  // predict them.
  static bool areNear(const Bounds& a, const Bounds& b) {
    const Vec3 apart = a.center - b.center, reach = a.extents + b.extents + Vec3{slack, slack, slack};
    const auto within = [](float distance, float most) { return int{std::abs(distance) <= most}; };
    return within(apart.x, reach.x) & within(apart.y, reach.y) & within(apart.z, reach.z);
  }
  static std::vector<Entry>::iterator entryOf(const Collider& collider);
  static void catchUp();

  static inline std::vector<Entry> entries_;  // Ordered by life.
  static inline std::vector<Collider*> queued_;
  static inline std::uint64_t lastLife_ = 0;
};

}  // namespace engine
