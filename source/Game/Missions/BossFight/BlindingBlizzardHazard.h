#pragma once
#include "Game/Combat/CombatTypes.h"
#include "Game/Missions/BossFight/BossFightHazardBase.h"

namespace Tessarin {

class BossFightController;
class CameraScreenFX;

struct BlizzardVisualFields {
  float Duration = 0;  // Seconds that a blizzard with this look lasts.
  Ref<SceneObject> _vfxPrefab;
};

// One look of a blizzard. Its object follows the hero while the blizzard lasts.
class BlizzardVisual : public Component, BlizzardVisualFields {
 public:
  using BlizzardVisualFields::Duration;

  void Initialize();  // Puts an instance of the effect below its object.
  void Destroy();     // Destroys that instance.

 private:
  Ref<SceneObject> _vfxInstance;
};

enum class BlindingBlizzardState { Inactive, Resting, Active, RampingDown };

struct BlindingBlizzardHazardFields {
  List<Ref<BlizzardVisual>> _blizzardVisuals;         // Without any, it rests for ever and gives no warning.
  float _minRestDuration = 5, _maxRestDuration = 10;  // Seconds.
  float _warningRampUpTime = 3;                       // Seconds from the warning to the blizzard.
  Text _onBlizzardStartSFX, _onBlizzardStopSFX;
};

// Once the hero has entered its zone and the boss is hit after that, rests and blizzards take turns. A blizzard blinds
// the boss, covers the screen, and keeps the hero from summoning.
class BlindingBlizzardHazard : public BossFightHazardBase, BlindingBlizzardHazardFields {
 public:
  static constexpr std::string_view kHazardId = "BlindingBlizzard";

  BlindingBlizzardState GetState() const { return _state; }
  void Stop() override;  // A blizzard that is blowing plays out. The hero has to arm the hazard anew.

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
  float _blizzardActiveTime = 0, _blizzardRestTime = 0;  // The game times at which each ends.
};

}  // namespace Tessarin
