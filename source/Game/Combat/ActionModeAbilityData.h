#pragma once
#include "Game/Combat/CombatTypes.h"
#include "GameData/Requirements.h"

namespace engine {
class BehaviorTree;
}

namespace Tessarin {

struct CameraShakeTemplate;
struct FXData;

// The data of one ability of a character. Durations are in seconds.
class ActionModeAbilityData {
 public:
  Event<> OnInterruptableCooldownUpdated;

  Text Id;
  AbilityTrigger Trigger = AbilityTrigger::Active;
  AbilityType Type = AbilityType::None;
  float Cooldown = 0;
  float WindDownTime = 0;
  float MinimumAttackRange = 0, MaximumAttackRange = 0;
  // If they are not met, the ability affects nobody but fires all the same.
  std::span<const Condition> Conditions;

  AbilityTargeting Targeting = AbilityTargeting::Self;
  std::vector<EffectDataPtr> EffectsToApply;
  std::vector<ProjectileDataPtr> ProjectilesData;

  Ref<engine::BehaviorTree> BehaviorTree;  // The tree by which the AI performs it.
  int BehaviourTreeIndex = -1;             // The index of that tree in the character's tree.
  std::int32_t AIWeight = 0;

  const Tessarin::FXData* FXData = nullptr;  // Points into the ability database.
  float ForeshadowDisplayDuration = 0;
  bool IsTrackableOffscreen = false;
  Ref<CameraShakeTemplate> CameraShakeToTrigger;

  // The game time at which the current reload started.
  std::optional<float> GetInterruptableCooldownStartTimestamp() const {
    return _interruptableCooldownStartTimestamp;
  }
  void SetInterruptableCooldownStartTimestamp(std::optional<float> timestamp);

  // Returns the longest burst duration of its projectiles, calculated at the first call.
  float GetMaxAbilityDurationTime() const;

 private:
  std::optional<float> _interruptableCooldownStartTimestamp;
  mutable std::optional<float> _maxDurationTime;
};

}  // namespace Tessarin
