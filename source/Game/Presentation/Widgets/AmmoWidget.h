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
  Ref<WorldSpaceTransformFollower> _worldSpaceTransformFollower;  // Null: the one on its own object.
  Ref<ProgressBarWidget> _reloadWidget;
  Ref<SceneObject> _missFire;  // May be null.
  Ref<Picture> _burstCountImage;
  // A clip of this many shots shows their number instead of its bursts.
  std::int32_t _minAmmoToShowAmmoCount = 0;
  Ref<SceneObject> _ammoCountContainer;
  Ref<Label> _ammoCountText;
};

// Floats beside the hero while the hero lives. Its own bar shows the shots that are left; it also has a gauge for the
// reload, and flashes when a shot is refused.
class AmmoWidget : public ProgressBarWidget, AmmoWidgetFields {
 public:
  void Initialize(Ref<const ILocalizationProvider> localizationProvider,
                  ShootingBehaviour& shootingBehaviour);
  void BindShootingBehaviour(Ref<ShootingBehaviour> shootingBehaviour);  // Null only unbinds.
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
  float _missFireTimestamp = 0;  // Of the last one, in game time.
};

}  // namespace Tessarin
