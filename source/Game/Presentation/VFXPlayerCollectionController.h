#pragma once
#include "Core/Bridge/BridgedComponentCollectionController.h"
#include "Game/Presentation/VFXPlayer.h"

namespace Tessarin {

class AssetReferencePoolsController;

// Provides the VFXPlayers of a mission with the weather and the mobs, which determine their effects, and with
// instances from the pools. Also handles players that are created later.
class VFXPlayerCollectionController : public BridgedComponentCollectionController<VFXPlayer> {
 public:
  VFXPlayerCollectionController(Ref<BridgedComponentDispatcher> dispatcher,
                                std::shared_ptr<AssetReferencePoolsController> assetReferencePoolsController)
      : BridgedComponentCollectionController(std::move(dispatcher)),
        _assetReferencePoolsController(std::move(assetReferencePoolsController)) {}

  void SetWeatherScenarioForVFX(Ref<const WeatherScenario> scenario);
  void SetDatabaseForVFX(Ref<const MobTagDatabase> database);
  Task<Ref<SceneObject>> GetVFX(AssetReference reference, bool isActiveOnSpawn, Ref<Transform> parent);

  void OnComponentAwake(VFXPlayer& player) override;
  void OnComponentDestroy(VFXPlayer& player) override;

 private:
  std::shared_ptr<AssetReferencePoolsController> _assetReferencePoolsController;
  Ref<const WeatherScenario> _currentVFXWeatherScenario;
  Ref<const MobTagDatabase> _currentDatabase;
};

}  // namespace Tessarin
