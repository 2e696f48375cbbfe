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

// Marks where a character appears, and which way it looks.
class SpawnPoint : public BridgedComponent, SpawnPointFields {
 public:
  using SpawnPointFields::Types;
  Types GetType() const { return _type; }
};

class SpawnPointCollectionController : public BridgedComponentCollectionController<SpawnPoint> {
 public:
  using BridgedComponentCollectionController::BridgedComponentCollectionController;

  // The first of that type. Both throw NotFoundError when the room has none.
  SpawnPoint& GetHeroSpawnPoint() const { return GetFirst(SpawnPoint::Types::Hero, "the hero"); }
  SpawnPoint& GetCompanionSpawnPoint() const { return GetFirst(SpawnPoint::Types::Companion, "companions"); }

 private:
  SpawnPoint& GetFirst(SpawnPoint::Types type, const char* forWhom) const;
};

}  // namespace Tessarin
