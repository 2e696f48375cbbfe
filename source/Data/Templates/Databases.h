/*
 * Gathers the links to the separate databases in one asset, from which other code reaches the
 * templates. The database types are only declared here, so code that uses one must include its
 * header.
 */
#pragma once
#include "engine/assets/Asset.h"
#include "engine/reflection/List.h"

namespace Tessarin {

class AbilityDatabase;
class FTUEDatabase;
class LightmapDataTemplate;
class ShaderVariantCollectionDatabase;
class WeatherDatabase;
struct CharacterDatabase;
struct ClassDatabase;
struct CrateDatabase;
struct DooberDatabase;
struct EffectTagDatabase;
struct EquipmentDatabase;
struct LeagueDatabase;
struct MobTagDatabase;
struct ObjectivesDatabase;
struct PickUpItemDatabase;
struct ProjectileDatabase;
struct SetPieceTagDatabase;

struct DatabasesFields {
  // The field has the same name as its type. The qualified name keeps the type reachable, since
  // the field hides the plain name inside the struct.
  Ref<Tessarin::AbilityDatabase> AbilityDatabase;
  Ref<Tessarin::CharacterDatabase> CharacterDatabase;
  Ref<Tessarin::MobTagDatabase> MobTagDatabase;
  Ref<Tessarin::EquipmentDatabase> EquipmentDatabase;
  Ref<Tessarin::ProjectileDatabase> ProjectileDatabase;
  Ref<Tessarin::WeatherDatabase> WeatherDatabase;
  Ref<Tessarin::PickUpItemDatabase> PickUpItemDatabase;
  Ref<Tessarin::EffectTagDatabase> EffectTagDatabase;
  Ref<Tessarin::ObjectivesDatabase> ObjectivesDatabase;
  Ref<Tessarin::CrateDatabase> CrateDatabase;
  // Set pieces may be spread over several databases, so a search has to go through the list.
  List<Ref<SetPieceTagDatabase>> SetPieceTagDatabases;
  Ref<Tessarin::FTUEDatabase> FTUEDatabase;
  Ref<Tessarin::ShaderVariantCollectionDatabase> ShaderVariantCollectionDatabase;
  Ref<Tessarin::DooberDatabase> DooberDatabase;
  Ref<Tessarin::ClassDatabase> ClassDatabase;
  // This is a link to a single template, not to a database.
  Ref<Tessarin::LightmapDataTemplate> LightmapDataTemplate;
  Ref<Tessarin::LeagueDatabase> LeagueDatabase;
};

// All databases that designers author for the records of the content. The asset is called "Databases" and is
// loaded once in a session.
struct Databases : Asset, DatabasesFields {};

}  // namespace Tessarin
