#pragma once
#include "Game/Combat/CombatTypes.h"
#include "Game/Missions/BossFight/BossFightHazardBase.h"

namespace Tessarin {

class BossFightController;
class CameraScreenFX;

struct BlizzardVisualFields {
  float Duration = 0;  // How many seconds a blizzard with this look lasts.
  Ref<SceneObject> _vfxPrefab;
};

// A look of the blizzard. Its object follows the hero during the blizzard.
class BlizzardVisual : public Component, BlizzardVisualFields {
 public:
  using BlizzardVisualFields::Duration;

  void Initialize();  // Creates an instance of the effect as a child of its object.
  void Destroy();     // Destroys that instance.

 private:
  Ref<SceneObject> _vfxInstance;
};

enum class BlindingBlizzardState { Inactive, Resting, Active, RampingDown };

struct BlindingBlizzardHazardFields {
  List<Ref<BlizzardVisual>> _blizzardVisuals;         // If empty, there are neither blizzards nor warnings.
  float _minRestDuration = 5, _maxRestDuration = 10;  // Seconds.
  float _warningRampUpTime = 3;                       // Seconds from the warning to the blizzard.
  Text _onBlizzardStartSFX, _onBlizzardStopSFX;
};

// Starts when the hero has entered its zone and the boss is hit afterwards. From then on pauses and blizzards
// alternate. A blizzard blinds the boss, covers the screen, and prevents the hero from summoning.
class BlindingBlizzardHazard : public BossFightHazardBase, BlindingBlizzardHazardFields {
 public:
  static constexpr std::string_view kHazardId = "BlindingBlizzard";

  BlindingBlizzardState GetState() const { return _state; }
  // A running blizzard continues to its end. Then the hero has to trigger the hazard again.
  void Stop() override;

 protected:
  void onCreated() override;
  void onStart() override;
  void onUpdate() override;
  void onDestroyed() override;

 private:
  void HandleEnter(Collider& other);
  void HandleBossHit();

  void Rest();
  void UpdateRest();
  void StartBlizzard();
  void FollowHero() const;
  void SetState(BlindingBlizzardState state);
  void ShowWarning();
  void HideWarning();

  BossFightController* GetBossFight() const;
  CameraScreenFX* GetScreenFX() const;

  EffectDataPtr _blindEffectData;
  BlindingBlizzardState _state = BlindingBlizzardState::Inactive;
  Ref<BlizzardVisual> _activeVisual;
  bool _didHeroTriggerBlizzard = false, _wasBossHit = false, _isWarningActive = false;
  // The game times at which the blizzard and the pause end.
  float _blizzardActiveTime = 0, _blizzardRestTime = 0;
};

}  // namespace Tessarin
