#pragma once
#include "Game/Characters/CharacterBase.h"

namespace Tessarin {

class CompanionFormationBehaviour;
class MeleeingBehaviour;
class MovementController;
class ShootingBehaviour;

// Links that are null are searched on the hero's own object. Only the movement controller is required.
struct HeroFields {
  Ref<ShootingBehaviour> _shootingBehaviour;
  Ref<MeleeingBehaviour> _meleeingBehaviour;
  Ref<MovementController> _movementController;
  Ref<CompanionFormationBehaviour> _companionFormationBehaviour;
  Ref<FXEventData> _onSummonFX;
  Ref<Transform> _ammoWidgetAnchor;
};

// The player's character, which is controlled by sticks and buttons instead of a behaviour tree. The screen
// shows its condition: it flashes at each hit, and loses its colours when health is low.
class Hero : public CharacterBase, HeroFields {
 public:
  Event<> OnInteractionWithWorldStarted;
  // These two are about the player's active ability. The first one passes the remaining seconds in each
  // frame.
  Event<float> OnAbilityCooldownTickEvent;
  Event<> OnAbilityCooldownFinishedEvent;

  const Ref<ShootingBehaviour>& GetShootingBehaviour() const { return _shootingBehaviour; }
  const Ref<MeleeingBehaviour>& GetMeleeingBehaviour() const { return _meleeingBehaviour; }
  const Ref<MovementController>& GetMovementController() const { return _movementController; }
  const Ref<CompanionFormationBehaviour>& GetCompanionFormationBehaviour() const {
    return _companionFormationBehaviour;
  }
  const Ref<FXEventData>& GetOnSummonFX() const { return _onSummonFX; }
  Transform* GetAmmoWidgetAnchor() const { return _ammoWidgetAnchor.get(); }

  bool IsMainAbilityReady() const;
  // Not the ability points that the screen shows and that summons cost: those are in the character's data.
  int GetCurrentAbilityPoints() const { return _currentAbilityPoints; }
  void SetCurrentAbilityPoints(int points);

  void ResetEndurance();
  void InteractWithWorld() { OnInteractionWithWorldStarted(); }
  void TriggerVictory();

  void LoadCharacterData(const ActionModeCharacterLoadingParameters& loadingParameters,
                         const CharacterSurroundings& surroundings,
                         std::span<const AnimationClipSelector> spawningClips) override;
  void Activate() override;
  void Deactivate() override;
  void SetIsActive(bool isActive) override;
  void SetIsControlledByScriptedSequence(bool isControlled) override;
  void Interrupt() override;
  void RegisterHit(CharacterBase* hitSource, const EffectDataPtr& attackingEffect) override;

 protected:
  void HandleHealthChanged(const HealthChangeEventData& healthChange) override;
  void validate() override;
  void onUpdate() override;

 private:
  void SetWeaponsEnabled(bool isEnabled);
  void UpdateScreenHealthEffect();
  void HandleIsInvincibleChanged(bool) { UpdateScreenHealthEffect(); }
  void HandleIsStunnedChanged(bool isStunned);
  void HandleAbilityCooldownFinished(const AbilityDataPtr& ability);

  int _currentAbilityPoints = 0;
};

}  // namespace Tessarin
