/*
 * Fills content and databases in memory and loads characters from them with the game's own loader.
 * The fixture's constructor finishes before the members of a derived fixture are initialized, so
 * their initializers may already call Load. The effect tags stay within reach as references, which
 * lets a test change a tag that is already in the database. Dummy is for the tests that need
 * something damageable in a scene but no character data.
 */
#pragma once
#include "Data/Combat/EffectTagTemplate.h"
#include "Data/Templates/Databases.h"
#include "Data/Templates/TemplateTest.h"
#include "Game/Combat/AbilitiesController.h"
#include "Game/Combat/ActionModeCharacterData.h"
#include "Game/Combat/ActionModeCharacterLoadingParameters.h"
#include "Game/Combat/ActionModeDataLoader.h"
#include "Game/Combat/DamageableBase.h"
#include "Game/Combat/EffectsController.h"
#include "GameData/GameContent.h"
#include "engine/maths/Random.h"

namespace Tessarin {

// An object that only has health.
class Dummy : public DamageableBase {
 public:
  Faction GetFaction() const override { return faction; }
  float GetHealth() const override { return health; }
  float GetMaxHealth() const override { return 100; }
  Transform* GetHealthBarAnchor() const override { return nullptr; }
  Transform* GetFloatingCombatTextAnchor() const override { return nullptr; }
  bool StaysValidTargetWhenKilled() const override { return staysValid; }
  void FixateOn(DamageableBase& enemy) override { fixation = &enemy; }

  // Raises the event even when the value stays the same, so a test can report a health of 0 twice
  // in a row.
  void SetHealth(float value) {
    health = value;
    OnHealthChanged({});
  }

  Faction faction = Faction::Mob;
  float health = 100;
  bool staysValid = false;
  Ref<DamageableBase> fixation;
};

// Base of tests for the rules of fights, which need no scene. The content has the characters "Hero" and "Mob"
// with 100 health each. Add everything else before loading a character.
class CombatRulesTest : public TemplateTest {
 protected:
  using Fighter = ActionModeDataLoader::LoadedCharacter;

  CombatRulesTest() {
    // With a fixed seed each test draws the same random numbers in every run, whichever tests came
    // before it.
    Random::global() = Random(1);
    for (const char* type : {"Hero", "Mob"})
      content.Characters[type] = {.id = type, .type = type, .baseMaxHealth = 100, .maxEndurance = 100};
    databases.EffectTagDatabase =
        &MakeDatabase<EffectTagDatabase, EffectTagTemplate>({&stunTag, &slowTag, &pushTag});
  }

  std::shared_ptr<ActionModeDataLoader> MakeLoader() const {
    return std::make_shared<ActionModeDataLoader>(content, databases, mission);
  }
  Fighter Load(const ActionModeCharacterLoadingParameters& parameters) const {
    return MakeLoader()->LoadCharacterData({}, parameters);
  }
  static EffectDataPtr Share(ActionModeEffectData effect) {
    return std::make_shared<ActionModeEffectData>(std::move(effect));
  }
  // Gives slope * x + offset. For example, Line(-0.5f, 1.5f) turns 1, 2 and 3 into 1, 0.5 and 0.
  static Formula Line(float slope, float offset) {
    return {.type = "Linear", .param1 = slope, .param2 = offset};
  }

  GameContent content;
  MissionFacts mission;
  Databases& databases = Asset::create<Databases>("Databases");
  EffectTagTemplate& stunTag = Make<EffectTagTemplate>("Stun");
  EffectTagTemplate& slowTag = Make<EffectTagTemplate>("Slow");
  EffectTagTemplate& pushTag = Make<EffectTagTemplate>("Push");
};

}  // namespace Tessarin
