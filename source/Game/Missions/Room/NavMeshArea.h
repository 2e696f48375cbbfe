#pragma once

namespace Tessarin {

// The kinds of ground on a room's navigation mesh.
enum class NavMeshArea : std::int32_t {
  Walkable = 0,
  NotWalkable = 1,
  Jump = 2,
  Ice = 5,
  Mud = 6,
  Hazardous = 7,
  Hideout = 12,
  LightDestructible = 17,
  HeavyDestructible = 18,
  Gate = 30
};

// Combinations of these kinds as masks for filters.
namespace NavMeshAreas {
template <class... Areas>
constexpr std::uint32_t Of(Areas... areas) {
  return ((1u << static_cast<int>(areas)) | ...);
}
inline constexpr std::uint32_t kIce = Of(NavMeshArea::Ice), kMud = Of(NavMeshArea::Mud);
inline constexpr std::uint32_t kHazardous = Of(NavMeshArea::Hazardous), kHideout = Of(NavMeshArea::Hideout);
// The areas that all characters may enter.
inline constexpr std::uint32_t kReachable = Of(NavMeshArea::Walkable, NavMeshArea::Hazardous) | kIce | kMud;
}  // namespace NavMeshAreas

// Each kind of character has its own navigation mesh.
enum class NavMeshAgentId : std::int32_t {
  MediumCharacter = 0,
  LargeCharacter = -1923039037,
  FlyingCharacter = 658490984
};

}  // namespace Tessarin
