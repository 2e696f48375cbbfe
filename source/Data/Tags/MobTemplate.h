#pragma once
#include "Data/Tags/TagDatabase.h"
#include "engine/assets/AssetReference.h"

namespace DataModels {
struct GameContent;
}

namespace Tessarin {

struct MobTemplateFields {
  engine::AssetReference AssetReference;  // The object in the mission.
  Text CharacterId;
  Text IconSpriteName;
  // What it takes from a wave's budget; when negative, the content's value is used.
  std::int32_t WarpointCost = -1;
};

// An enemy that waves may spawn.
struct MobTemplate : TaggableTemplate, MobTemplateFields {
  // Asks the content for the character with this template's id, not for CharacterId. Throws NotFoundError
  // when there is none.
  std::int32_t GetWarpointCost(const GameContent& gameContent) const;

 protected:
  void validate() override;
};

struct MobTagDatabase : TagDatabase<MobTemplate> {};

}  // namespace Tessarin
