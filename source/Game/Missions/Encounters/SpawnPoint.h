#pragma once
#include "Core/Bridge/BridgedComponent.h"
#include "Core/Bridge/BridgedComponentCollectionController.h"
#include "engine/maths/Color.h"

namespace Tessarin {

struct SpawnPointFields {
  enum class Types : std::int32_t { Mob, Hero, Companion };
  Types _type = Types::Mob;
  Color _diskColor{1, 0, 0, 1};  // For tools that draw it.
};

// Marks the position and the direction in which a character appears.
class SpawnPoint : public BridgedComponent, SpawnPointFields {
 public:
  using SpawnPointFields::Types;
  Types GetType() const { return _type; }
};

class SpawnPointCollectionController : public BridgedComponentCollectionController<SpawnPoint> {
 public:
  using BridgedComponentCollectionController::BridgedComponentCollectionController;

  // Returns the first spawn point of that type. Both functions throw NotFoundError if the room has none.
  SpawnPoint& GetHeroSpawnPoint() const { return GetFirst(SpawnPoint::Types::Hero, "the hero"); }
  SpawnPoint& GetCompanionSpawnPoint() const { return GetFirst(SpawnPoint::Types::Companion, "companions"); }

 private:
  SpawnPoint& GetFirst(SpawnPoint::Types type, const char* forWhom) const;
};

}  // namespace Tessarin
