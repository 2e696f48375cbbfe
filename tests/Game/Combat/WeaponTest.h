#pragma once
#include "Game/Combat/Abilities/CharacterAbilityBehaviour.h"
#include "Game/Combat/AbilitiesController.h"
#include "Game/Combat/ActionModeAbilityData.h"
#include "Game/Combat/ActionModeProjectileData.h"
#include "Game/Combat/Attacks/AttackBase.h"
#include "engine/scene/Scenes.h"
#include "support/FightTest.h"

namespace Tessarin {

// Base of tests for abilities and attacks. It adds a shooter on the player's side, whom the test controls:
//
//   AddWeapon("Bolt", R"("LinearProjectile": {})").speed = 10;
//   AddShooter();
//   Fire("Bolt");
//
// His projectiles start 1 above the floor and 0.5 in front of him. He has no clips for his abilities unless
// the test adds them.
class WeaponTest : public FightTest {
 protected:
  WeaponTest() {
    Character definition = content.Characters["Mob"];
    definition.abilitiesArrayId = "Shooter";
    definition.accuracy = 0;
    content.Characters["Shooter"] = definition;
    content.Abilities["Shooter"] = {};
  }

  // The ability's effects and its projectiles are the lists with the same id.
  Ability& AddAbility(const char* id) {
    content.Effects[id];
    content.Projectiles[id];
    return content.Abilities["Shooter"].abilities[id] = {.id = id,
                                                         .type = "Second",
                                                         .maxAttackRange = 20,
                                                         .projectilesDataId = id,
                                                         .effectsArrayId = id};
  }
  Ability& GetDefinition(const char* id) { return content.Abilities["Shooter"].abilities.at(id); }

  // Adds a shot that deals 10 damage and flies 12 units at 20 per second. Its object has a body and a sphere
  // with a radius of 0.15; `components` is merged into it.
  Projectile& AddProjectile(const std::string& id, const std::string& components,
                            const std::string& moreOfTemplate = {}) {
    write("test/" + id + "Body.json", R"({"use": "test/Ball", )" + components + "}");
    write("test/Ball.json", R"({"Body": {}, "SphereCollider": {"radius": 0.15}})");
    write("test/" + id + "Template.json", R"({"type": "ProjectileTemplate", "Id": ")" + id +
                                              R"(", "ProjectileAssetReference": "test/)" + id + "Body\"" +
                                              (moreOfTemplate.empty() ? "" : ", " + moreOfTemplate) + "}");
    _templates += R"(, "@test/)" + id + "Template\"";
    write("test/Projectiles.json",
          R"({"type": "ProjectileDatabase", "_templates": ["@test/Bullet")" + _templates + "]}");

    content.Effects[id + "Hit"].effects[id + "Hit"] = {.effectId = id, .effectValue = "10"};
    return content.Projectiles[id].projectiles[id] = {.id = id,
                                                      .projectileTemplateId = id,
                                                      .burstCount = 1,
                                                      .ammoCount = 1,
                                                      .projectileCount = 1,
                                                      .range = 12,
                                                      .speed = 20,
                                                      .onHitEffectsArrayId = id + "Hit"};
  }
  Effect& GetHitEffect(const std::string& id) { return content.Effects[id + "Hit"].effects[id + "Hit"]; }

  // Adds an ability that fires this projectile.
  Projectile& AddWeapon(const char* id, const std::string& components = R"("LinearProjectile": {})",
                        const std::string& moreOfTemplate = {}) {
    AddAbility(id);
    return AddProjectile(id, components, moreOfTemplate);
  }

  CharacterBase& AddShooter(Vec3 position = {}, const std::string& more = {}) {
    write("test/Shooter.json",
          R"({"use": "characters/shared/BaseEnemy", "layer": 17)" + (more.empty() ? "" : ", " + more) + "}");
    shooter = &Load("test/Shooter", {.CharacterId = "Shooter", .IsPlayingSpawnAnimation = false});
    Spawn(*shooter, position);
    abilities = shooter->GetAbilityBehaviour();
    // Otherwise the first seconds of the test would count as the pause after a burst.
    for (const AbilityDataPtr& ability : shooter->GetCharacterData()->Abilities)
      for (const ProjectileDataPtr& projectile : ability->ProjectilesData)
        projectile->LastBurstTimeStamp = -100;
    Simulate(0.2f);  // His stock is being loaded.
    return *shooter;
  }
  void AimAt(CharacterBase& target) const {
    shooter->GetTargetingBehaviour()->SetTarget(&target.transform(), TargetAcquisitionType::Natural);
  }

  AbilityDataPtr GetAbility(const char* id) const {
    for (const AbilityDataPtr& ability : shooter->GetCharacterData()->Abilities)
      if (ability->Id == id) return ability;
    throw NotFoundError(std::string("the shooter has no ability ") + id);
  }
  Task<bool> Use(const char* id, AbilityActivation activation = {}) const {
    return abilities->ActivateAbilityAsync(GetAbility(id), std::move(activation));
  }
  void Fire(const char* id) const { forget(Use(id)); }

  // Returns those that are armed and in the world.
  template <class T = AttackBase>
  static std::vector<T*> FindAttacks() {
    std::vector<T*> found = Scenes::findAll<T>();
    std::erase_if(found, [](const T* attack) { return !attack->IsArmed(); });
    return found;
  }

  Ref<CharacterBase> shooter;
  Ref<CharacterAbilityBehaviour> abilities;

 private:
  std::string _templates;
};

}  // namespace Tessarin
