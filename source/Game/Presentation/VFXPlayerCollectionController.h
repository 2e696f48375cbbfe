#pragma once
#include "Core/Bridge/BridgedComponentCollectionController.h"
#include "Game/Presentation/VFXPlayer.h"

namespace Tessarin {

class AssetReferencePoolsController;

// Serves the VFXPlayers of a mission, also those that are created later: it tells them the weather and the mobs, by
// which they choose their effects, and gives them instances from the pools.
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
