#pragma once
#include "Game/Combat/CombatTypes.h"
#include "Utilities/Widgets/ProgressBarWidget.h"
#include "framework/Names.h"

namespace engine {
class Label;
}

namespace Tessarin {

class ShootingBehaviour;
class WorldSpaceTransformFollower;
struct HealthChangeEventData;

struct AmmoWidgetFields {
  Ref<WorldSpaceTransformFollower> _worldSpaceTransformFollower;  // If null, the one on the same object.
  Ref<ProgressBarWidget> _reloadWidget;
  Ref<SceneObject> _missFire;  // May be null.
  Ref<Picture> _burstCountImage;
  // Weapons with at least this many shots show their number instead of the bursts.
  std::int32_t _minAmmoToShowAmmoCount = 0;
  Ref<SceneObject> _ammoCountContainer;
  Ref<Label> _ammoCountText;
};

// Shown beside the hero while he is alive. Its own bar shows the remaining shots. Another bar shows the
// progress of reloading, and it flashes when a shot is refused.
class AmmoWidget : public ProgressBarWidget, AmmoWidgetFields {
 public:
  void Initialize(Ref<const ILocalizationProvider> localizationProvider,
                  ShootingBehaviour& shootingBehaviour);
  void BindShootingBehaviour(Ref<ShootingBehaviour> shootingBehaviour);  // Null only ends the connection.
  void UnbindShootingBehaviour();

  void UpdateAmmoWidget();
  void UpdateReloadWidget();
  void HandleMissFire();
  void HandleHealthChanged(const HealthChangeEventData&);

 protected:
  void validate() override;
  void onEnabled() override;

 private:
  int GetTotalShots() const;
  Steps ShowReload(float startTimestamp, float cooldown);
  Task<> HideMissFireWhenOver();

  Ref<const ILocalizationProvider> _localizationProvider;
  Ref<ShootingBehaviour> _shootingBehaviour;
  AbilityDataPtr _mainAbility;
  ProjectileDataPtr _projectileData;
  std::shared_ptr<Routine> _reloadRoutine;
  std::optional<Task<>> _missFireTask;
  float _missFireDurationInSeconds = 0.1f;
  float _missFireTimestamp = 0;  // In game time.
};

}  // namespace Tessarin
