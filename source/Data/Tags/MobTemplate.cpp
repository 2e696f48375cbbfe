/*
 * Connects the enemy templates and their tag database to the reflection, and works out what an
 * enemy costs a wave. The cost comes from the template when it sets one, else from the content's
 * character with the template's Id, so validate() has to give each template an Id.
 */
#include "Data/Tags/MobTemplate.h"

#include "GameData/GameContent.h"
#include "engine/reflection/Class.h"

template struct reflect::Class<Tessarin::MobTemplate, Tessarin::TaggableTemplate,
                               Tessarin::MobTemplateFields>;
template struct reflect::Class<Tessarin::Database<Tessarin::MobTemplate>, engine::Asset,
                               Tessarin::DatabaseFields<Tessarin::MobTemplate>>;
template struct reflect::Class<Tessarin::MobTagDatabase, Tessarin::Database<Tessarin::MobTemplate>,
                               Tessarin::TagDatabaseFields<Tessarin::MobTemplate>>;

namespace Tessarin {

// Only a negative cost falls back to the content: -1 reads the character's warpointCost, while 0
// stays 0 and needs no character.
std::int32_t MobTemplate::GetWarpointCost(const GameContent& gameContent) const {
  return WarpointCost < 0 ? gameContent.Characters.at(Id).warpointCost : WarpointCost;
}

void MobTemplate::validate() {
  TaggableTemplate::validate();
  // Lookups by id depend on this, because Database::onEnabled() throws for a template without an
  // Id.
  if (Id.empty()) Id = name();
  if (!AssetReference.valid())
    logWarning("Mob Template " + name() + " has no asset reference assigned!", this);
}

}  // namespace Tessarin
