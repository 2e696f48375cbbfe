/*
 * Numbers the layers and turns the numbers into bit sets that can be joined with | and tested with
 * &. LayerIds has the plain numbers, ShiftedLayerIds the sets made from them by Of, and
 * DestructibleObstacle gives some of those sets a type of their own. Both namespaces use the same
 * names for different values, so the namespace decides whether a number or a set is meant: the
 * number 9 of Hero, read as a set, would be layers 0 and 3.
 */
#pragma once

// The layers of scene objects, from 0 to 31, and sets of them, with one bit for each layer.
namespace Tessarin {

namespace LayerIds {
// Each number is a bit position in a 32-bit set, so it has to stay below 32 and be unique.
inline constexpr int Default = 0, UI = 5, Hero = 9, Mob = 10, Projectile = 11, TriggerZone = 13,
                     ProjectilePlayer = 15, ProjectileMob = 16, Companion = 17, Cover = 18,
                     NavMeshGroundAndAir = 19, ProjectileNeutral = 20, NavMeshGround = 21,
                     LightDestructible = 22, ProjectileFriendly = 23, HeavyDestructible = 24, Hideout = 25,
                     Shield = 26, NavigationMeshCollider = 27;
}

namespace ShiftedLayerIds {
template <class... Layers>
constexpr std::uint32_t Of(Layers... layers) {
  // Sets one bit for each argument: Of(9, 17) is 512 + 131072 = 131584. The unsigned 1 makes layer
  // 31 possible. At least one layer is needed, because a fold over | has no value for an empty
  // list; use Nothing for that.
  return ((1u << layers) | ...);
}
// Joined sets come after the sets that they use, since a constant must be declared before it is
// read. ProjectileFriendly has no set here and is not part of AnyProjectile.
inline constexpr std::uint32_t Nothing = 0, Everything = ~0u, Default = Of(LayerIds::Default),
                               Hero = Of(LayerIds::Hero), Mob = Of(LayerIds::Mob),
                               Projectile = Of(LayerIds::Projectile), TriggerZone = Of(LayerIds::TriggerZone),
                               ProjectilePlayer = Of(LayerIds::ProjectilePlayer),
                               ProjectileMob = Of(LayerIds::ProjectileMob),
                               Companion = Of(LayerIds::Companion), Cover = Of(LayerIds::Cover),
                               NavMeshGroundAndAir = Of(LayerIds::NavMeshGroundAndAir),
                               ProjectileNeutral = Of(LayerIds::ProjectileNeutral),
                               NavMeshGround = Of(LayerIds::NavMeshGround),
                               LightDestructible = Of(LayerIds::LightDestructible),
                               HeavyDestructible = Of(LayerIds::HeavyDestructible),
                               Hideout = Of(LayerIds::Hideout), Shield = Of(LayerIds::Shield),
                               NavigationMeshCollider = Of(LayerIds::NavigationMeshCollider),
                               PlayerCharacters = Hero | Companion, Characters = PlayerCharacters | Mob,
                               AnyProjectile =
                                   Projectile | ProjectilePlayer | ProjectileMob | ProjectileNeutral,
                               Destructible = LightDestructible | HeavyDestructible,
                               Props = Default | Cover | NavMeshGroundAndAir | NavMeshGround | Destructible;
}  // namespace ShiftedLayerIds

// The obstacles that a shot can destroy, as a set of layers.
enum class DestructibleObstacle : std::uint32_t {
  // The values are layer sets themselves, so casting one to its underlying type gives a mask, and
  // Both has exactly the bits of Light and Heavy.
  None = ShiftedLayerIds::Nothing,
  Light = ShiftedLayerIds::LightDestructible,
  Heavy = ShiftedLayerIds::HeavyDestructible,
  Both = ShiftedLayerIds::Destructible
};

}  // namespace Tessarin
