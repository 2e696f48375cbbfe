/*
 * Keeps the entries of enabled colliders and narrows the search for contacts to near pairs.
 * Colliders that move only join a queue, and catchUp() refreshes their entries right before a
 * search reads them.
 */
#include "engine/physics/ColliderList.h"

#include <bit>

#include "engine/physics/Physics.h"
#include "engine/scene/SceneObject.h"

namespace engine {

void ColliderList::add(Collider& collider) {
  // Numbers only grow, so appending keeps the order that the binary search in entryOf() needs.
  collider.life_ = ++lastLife_;
  entries_.push_back({.life = collider.life_, .collider = &collider});
}

void ColliderList::remove(Collider& collider) {
  entries_.erase(entryOf(collider));
  // A pointer left in the queue would make catchUp() look for an entry that is gone.
  if (std::exchange(collider.queued_, false)) std::erase(queued_, &collider);
  // Cleared last, because entryOf() searches by it.
  collider.life_ = 0;
}

void ColliderList::queue(Collider& moved) {
  moved.queued_ = true;
  queued_.push_back(&moved);
}

std::vector<ColliderList::Entry>::iterator ColliderList::entryOf(const Collider& collider) {
  return std::ranges::lower_bound(entries_, collider.life_, {}, &Entry::life);
}

void ColliderList::catchUp() {
  for (Collider* collider : queued_) {
    collider->queued_ = false;
    Entry& entry = *entryOf(*collider);
    entry.bounds = collider->bounds();
    entry.layerBit = 1u << collider->object().layer();
  }
  queued_.clear();
}

// Sorted along x, each entry has to be compared only with those that begin before it ends.
std::vector<std::pair<Collider*, Collider*>> ColliderList::nearPairs() {
  catchUp();
  const auto left = [](const Entry& entry) { return entry.bounds.center.x - entry.bounds.extents.x; };
  std::vector<Entry> row = entries_;
  // A left edge that is not a number would upset the sorting.
  std::erase_if(row, [&](const Entry& entry) { return !std::isfinite(left(entry)); });
  std::ranges::sort(row, {}, left);

  std::vector<std::pair<Collider*, Collider*>> pairs;
  for (auto one = row.begin(); one != row.end(); ++one) {
    const std::uint32_t mask = Physics::layersTouching(std::countr_zero(one->layerBit));
    const float right = one->bounds.max().x + slack;
    for (auto other = one + 1; other != row.end() && left(*other) <= right; ++other)
      if (other->layerBit & mask && areNear(one->bounds, other->bounds))
        pairs.emplace_back(one->collider, other->collider);
  }
  return pairs;
}

// Extents of 1 around 0 and a way of 4 along x give centre 2 and extents 3: from -1 to 5.
Bounds ColliderList::swept(const Bounds& bounds, Vec3 way) {
  return {bounds.center + way / 2,
          bounds.extents + Vec3{std::abs(way.x), std::abs(way.y), std::abs(way.z)} / 2};
}

}  // namespace engine
