#pragma once
#include "Data/Tags/TagDatabase.h"
#include "engine/assets/AssetReference.h"

namespace DataModels {
struct GameContent;
}

namespace Tessarin {

struct MobTemplateFields {
  engine::AssetReference AssetReference;  // The enemy's object in the mission.
  Text CharacterId;
  // "UI_Icon_{0}" shows a boss in the fight; the name alone is the freed creature of his mission's report.
  Text IconSpriteName;
  // The part of a wave's budget that it uses. When it is negative, the content's value is used.
  std::int32_t WarpointCost = -1;
};

// An enemy that waves may spawn.
struct MobTemplate : TaggableTemplate, MobTemplateFields {
  // Uses the character with this template's id, not with CharacterId. Throws NotFoundError when the content
  // has none.
  std::int32_t GetWarpointCost(const GameContent& gameContent) const;

 protected:
  void validate() override;
};

struct MobTagDatabase : TagDatabase<MobTemplate> {};

}  // namespace Tessarin
