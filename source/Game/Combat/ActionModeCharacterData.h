#pragma once
#include <limits>

#include "Data/Combat/CharacterType.h"
#include "Data/Models/SplinteredStates.h"
#include "Game/Combat/ConditionalAttribute.h"
#include "Game/Combat/TagSet.h"

namespace Tessarin {

class CharacterBase;
class EffectsController;

// A character's values in a fight. ActionModeDataLoader sets them from the content, and effects change them
// during the fight. Durations are in seconds, angles in degrees, and probabilities from 0 to 1.
//
// The character owns its data. Attacks and running effects share it, so that their strength doesn't change
// when the character no longer exists. All others use a Ref.
class ActionModeCharacterData : public Tracked, public std::enable_shared_from_this<ActionModeCharacterData> {
 public:
  explicit ActionModeCharacterData(Ref<CharacterBase> character = {}) : Character(std::move(character)) {}

  Event<float> OnAPChanged;
  // Passes the old and the new value, which are equal if only the maximum has changed.
  Event<float, float> OnEnduranceChanged;
  // These four are raised when their counter changes between 0 and another value.
  Event<bool> OnIsInvincibleChanged, OnIsCriticallyHitChanged, OnIsStunnedChanged, OnIsFearedChanged;

  // ---- The character
  Ref<CharacterBase> Character;
  Ref<Tessarin::EffectsController> EffectsController;  // Null without running effects.
  Text CharacterId;
  Text CharacterMaster;  // The id of the mastery that strengthens the character.
  std::int32_t CharacterLevel = 0, CharacterRank = 0, CharacterPower = 0;
  Tessarin::CharacterType CharacterType{};
  Tessarin::Faction Faction = Tessarin::Faction::Player;
  TagSet Tags;  // The tags of its definition and of its running effects.
  List<CharacterEquipmentData> Equipments;
  bool IsPartOfAnObjective = false;

  // ---- Movement
  float Acceleration = 60;
  float BaseSpeed = 3.4f;
  float SpeedRatio = 1;
  float WalkSpeedModifier = 0.8f, RunSpeedModifier = 1, SprintSpeedModifier = 1.4f;
  float SprintOnHitPenaltySpeedModifier = 0.7f;
  float SprintOnHitPenaltyDuration = 0.5f;
  float OrientationSpeedInDegreesPerSecond = 750;
  float DashSpeed = 7, DashDuration = 1, DashCooldown = 1;
  float LastMoveTimestamp = 0;  // Game time.

  // ---- Health
  std::int32_t BaseMaxHealth = 0;
  float MaxHealthRatio = 1;
  std::int32_t LowestReachableHealth = 0;
  // Per second. Negative values reduce the health.
  float HealthRegenFromMaxHPRatio = 0, HealthRegenFromValue = 0;
  float MinHealthRegen = std::numeric_limits<float>::lowest();
  float MaxHealthRegen = std::numeric_limits<float>::max();
  float HealRatio = 1;

  float GetMaxHealth() const { return MaxHealthRatio * static_cast<float>(BaseMaxHealth); }
  float GetHealthRegen() const;  // Per second.
  float GetCurrentHealth() const { return _currentHealth; }
  // The health of an invincible character doesn't fall. Health never falls below LowestReachableHealth: at
  // that limit the character becomes invincible until it is healed. This function raises no event; the
  // character does.
  void SetCurrentHealth(float health);

  // ---- Finding targets
  float DetectRange = 0, FollowRange = 0, OverrideRange = 0, TrackerRange = 0;
  float MeleeDetectionDistance = 1.5f;
  float MeleeDetectionMaxDegreeAngle = 65;  // Half the angle of the cone.
  float Threat = 0;

  // ---- Attack and defence; see DamageModule
  std::int32_t Attack = 0;
  float AttackRate = 0;
  float Accuracy = 0;  // 1 means no spread.
  float DamageRatio = 1, DamageRatioPerHealthPercentageLost = 0;
  float CriticalOdds = 0, CriticalRatio = 1, CriticalDamageRatio = 1;
  std::int32_t Defense = 0;
  float DefenseRatio = 1;
  float EvadeOdds = 0, EvadeRatio = 1, EvadeDamageRatio = 1;

  // Returns false for an effect that changes no conditional attribute, or that was added already.
  bool AddConditionalAttribute(const EffectDataPtr& effect);
  bool RemoveConditionalAttribute(const EffectDataPtr& effect);
  std::span<const ConditionalAttribute> TryGetConditionalAttributes(ConditionalAttribute::Name name) const;
  void ClearConditionalAttributes() { _conditionalAttributes = {}; }

  // ---- Abilities
  std::vector<AbilityDataPtr> Abilities;
  AbilityDataPtr HeroMainAbility, HeroActiveAbility, MeleeAbility;  // Null except for heroes.
  ProjectileModifier ProjectileModifiers = ProjectileModifier::None;
  float WindDownTime = 0;  // The AI's pause after an ability.

  float GetCurrentAbilityPoints() const { return _currentAbilityPoints; }
  void SetCurrentAbilityPoints(float points);  // The value is clamped between 0 and the game's maximum.

  // ---- Endurance. It is restored after a rest ("natural"). Once it is used up, it can only be used again
  // when it has been restored to the ratio below ("forced").
  float NaturalEnduranceReplenishmentSpeed = 10, SecondsToWaitForNaturalEnduranceReplenishment = 3;
  float ForcedEnduranceReplenishmentSpeed = 10, SecondsToWaitForForcedEnduranceReplenishment = 5;
  float RatioOfMaxEnduranceToExitForcedEnduranceReplenishment = 1;
  float DashEnduranceCost = 25, SprintEnduranceCost = 10, SprintEnduranceCostPerSecond = 10;

  float GetEndurance() const { return _endurance; }
  void SetEndurance(float endurance);  // Does nothing while the endurance is infinite.
  float GetMaxEndurance() const { return _maxEndurance; }
  // Doesn't change the endurance, even if it is above the new maximum.
  void SetMaxEndurance(float maxEndurance);

  // ---- States. Each call that increases a counter needs one that decreases it. Counters never become
  // negative.
  bool IsStunned() const { return _isStunnedCounter > 0; }
  bool IsFeared() const { return _isFearedCounter > 0; }
  bool IsInvincible() const { return _isInvincibleCounter > 0; }
  bool IsCriticallyHit() const { return _isCriticallyHitCounter > 0; }
  bool IsImmuneToEffects() const { return _isImmuneToEffectsCounter > 0; }
  bool IsImmuneToCrowdControls() const { return _isImmuneToCrowdControlsCounter > 0; }

  int GetIsStunnedCounter() const { return _isStunnedCounter; }
  int GetIsFearedCounter() const { return _isFearedCounter; }
  int GetIsInvincibleCounter() const { return _isInvincibleCounter; }
  int GetIsCriticallyHitCounter() const { return _isCriticallyHitCounter; }
  int GetIsImmuneToEffectsCounter() const { return _isImmuneToEffectsCounter; }
  int GetIsImmuneToCrowdControlsCounter() const { return _isImmuneToCrowdControlsCounter; }
  int GetHasInfiniteEnduranceCounter() const { return _hasInfiniteEnduranceCounter; }

  void SetIsStunnedCounter(int count);
  void SetIsFearedCounter(int count);
  void SetIsInvincibleCounter(int count);
  void SetIsCriticallyHitCounter(int count);
  void SetIsImmuneToEffectsCounter(int count) { _isImmuneToEffectsCounter = std::max(count, 0); }
  void SetIsImmuneToCrowdControlsCounter(int count) { _isImmuneToCrowdControlsCounter = std::max(count, 0); }
  void SetHasInfiniteEnduranceCounter(int count) { _hasInfiniteEnduranceCounter = std::max(count, 0); }

 private:
  float _currentHealth = 0;
  float _currentAbilityPoints = 0;
  float _endurance = 0, _maxEndurance = 100;
  int _isStunnedCounter = 0, _isFearedCounter = 0, _isInvincibleCounter = 0, _isCriticallyHitCounter = 0;
  int _isImmuneToEffectsCounter = 0, _isImmuneToCrowdControlsCounter = 0, _hasInfiniteEnduranceCounter = 0;
  std::array<std::vector<ConditionalAttribute>, 4> _conditionalAttributes;  // By name.
};

}  // namespace Tessarin
