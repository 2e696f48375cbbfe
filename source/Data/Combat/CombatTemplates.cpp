/*
 * Registers the combat templates and databases for reflection, and finds an ability by its id. The
 * lookup uses an index over all templates, which the first call builds and later calls share.
 */
#include "Data/Combat/AbilitiesTemplate.h"
#include "Data/Combat/ProjectileTemplate.h"
#include "engine/reflection/Class.h"

template struct reflect::Class<Tessarin::CameraShakeTemplate, Tessarin::Template,
                               Tessarin::CameraShakeTemplateFields>;
template struct reflect::Class<Tessarin::AttackForeshadowConfiguration, engine::Asset,
                               Tessarin::AttackForeshadowConfigurationFields>;
template struct reflect::Class<Tessarin::AbilitiesTemplate, Tessarin::Template,
                               Tessarin::AbilitiesTemplateFields>;
template struct reflect::Class<Tessarin::AbilityDatabase, engine::Asset,
                               Tessarin::DatabaseFields<Tessarin::AbilitiesTemplate>>;
template struct reflect::Class<Tessarin::ProjectileTemplate, Tessarin::Template,
                               Tessarin::ProjectileTemplateFields>;
template struct reflect::Class<Tessarin::ProjectileDatabase, engine::Asset,
                               Tessarin::DatabaseFields<Tessarin::ProjectileTemplate>>;

namespace Tessarin {

// The index holds pointers into the templates' own maps and isn't rebuilt here. The templates must
// therefore be complete before the first lookup, and their maps must not change afterwards.
const AbilityData* AbilityDatabase::TryGetAbilityData(const Text& abilityId) const {
  if (!_abilitiesData) {
    // Set even when no ability follows, so an empty database isn't scanned again at each call.
    _abilitiesData.emplace(noItems);
    for (const auto& each : GetAllTemplates())
      if (each)
        for (const auto& [id, data] : each->AbilityDatas)
          if (!_abilitiesData->contains(id)) (*_abilitiesData)[id] = &data;
  }
  // The map's values are pointers themselves, hence the second dereference.
  const auto* found = _abilitiesData->find(abilityId);
  return found ? *found : nullptr;
}

}  // namespace Tessarin
