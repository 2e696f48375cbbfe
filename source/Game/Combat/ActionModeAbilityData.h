#pragma once
#include "Game/Combat/CombatTypes.h"
#include "GameData/Requirements.h"

namespace engine {
class BehaviorTree;
}

namespace Tessarin {

struct CameraShakeTemplate;
struct FXData;

// One ability of one character. Durations are seconds.
class ActionModeAbilityData {
 public:
  Event<> OnInterruptableCooldownUpdated;

  Text Id;
  AbilityTrigger Trigger = AbilityTrigger::Active;
  AbilityType Type = AbilityType::None;
  float Cooldown = 0;
  float WindDownTime = 0;
  float MinimumAttackRange = 0, MaximumAttackRange = 0;
  std::span<const Condition> Conditions;  // When they fail it affects nobody, but still fires.

  AbilityTargeting Targeting = AbilityTargeting::Self;
  std::vector<EffectDataPtr> EffectsToApply;
  std::vector<ProjectileDataPtr> ProjectilesData;

  Ref<engine::BehaviorTree> BehaviorTree;  // The tree with which the AI performs it.
  int BehaviourTreeIndex = -1;             // The index of that sub-tree in the character's tree.
  std::int32_t AIWeight = 0;

  const Tessarin::FXData* FXData = nullptr;  // Points into the ability database.
  float ForeshadowDisplayDuration = 0;
  bool IsTrackableOffscreen = false;
  Ref<CameraShakeTemplate> CameraShakeToTrigger;

  // The game time at which the running reload began.
  std::optional<float> GetInterruptableCooldownStartTimestamp() const {
    return _interruptableCooldownStartTimestamp;
  }
  void SetInterruptableCooldownStartTimestamp(std::optional<float> timestamp);

  // The longest burst among its projectiles, as they were when it was first asked.
  float GetMaxAbilityDurationTime() const;

 private:
  std::optional<float> _interruptableCooldownStartTimestamp;
  mutable std::optional<float> _maxDurationTime;
};

}  // namespace Tessarin
