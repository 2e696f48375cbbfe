#pragma once
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"

// Colliders (Collider.h) give objects a volume, bodies (Body.h) group and move them, and the queries below find
// them. Nothing is ever pushed back: the navigation mesh keeps characters away from walls.
//
// Contacts are found in each fixed step. Two colliders are in contact when
//   - they overlap, and their layers touch (see LayerRule),
//   - one is a trigger, or both have kinematic bodies; a wall needs no body to stop a trigger,
//   - they don't share a body or ignore each other, and no body of theirs has stopped reporting contacts.
// The components on each collider's object and on its body's object then hear onContactEnter once, onContactStay in
// every later step, and onContactExit when the overlap ends. When any other condition ends, or a collider is switched
// off, the two part without an exit. Both sides hear a contact even if the first one switches itself off.
namespace engine {

struct RayHit {
  Collider* collider = nullptr;
  Vec3 point;
  float distance = 0;
};

// Queries see every object where it stands now, and also find triggers. A mask has the bit 1 << layer for
// each layer to search. Queries with a buffer fill it in the order in which the colliders were enabled, drop
// what doesn't fit, and return how many they have stored.
namespace Physics {

inline constexpr Vec3 gravity{0, -9.81f, 0};

std::size_t overlapSphere(Vec3 center, float radius, std::uint32_t mask, std::span<Collider*> found);

// A ray doesn't hit a collider in which it starts. The length may be infinite; a length of 0 hits nothing.
std::size_t castAll(const Ray& ray, float length, std::uint32_t mask, std::span<RayHit> hits);
std::optional<RayHit> castNearest(const Ray& ray, float length, std::uint32_t mask);

std::uint32_t layersTouching(int layer);  // Returns a mask.

}  // namespace Physics

// Lets every layer of one mask touch every layer of the other. Without a rule, layers don't touch. The game
// states its rules as constants in a .cpp: const LayerRule shotsHitWalls(shots, walls);
class LayerRule {
 public:
  LayerRule(std::uint32_t layers, std::uint32_t others) noexcept;
};

}  // namespace engine
