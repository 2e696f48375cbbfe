/*
 * Holds the current weather and mob database and hands them to the players, both when a value
 * changes and when a player awakes, so it doesn't matter which comes first. Between awaking and
 * destruction, a player's requests for instances are answered from the pools.
 */
#include "Game/Presentation/VFXPlayerCollectionController.h"

#include "Game/Presentation/AssetReferencePoolsController.h"

namespace Tessarin {

void VFXPlayerCollectionController::SetWeatherScenarioForVFX(Ref<const WeatherScenario> scenario) {
  _currentVFXWeatherScenario = std::move(scenario);
  for (const Ref<VFXPlayer>& player : GetItems())
    if (player) player->SetWeather(_currentVFXWeatherScenario);
}

void VFXPlayerCollectionController::SetDatabaseForVFX(Ref<const MobTagDatabase> database) {
  _currentDatabase = std::move(database);
  for (const Ref<VFXPlayer>& player : GetItems())
    if (player) player->ProvideMobDatabase(_currentDatabase);
}

Task<Ref<SceneObject>> VFXPlayerCollectionController::GetVFX(AssetReference reference, bool isActiveOnSpawn,
                                                             Ref<Transform> parent) {
  // The zero local position is only a starting point. The player applies the final attachment once
  // the instance has arrived.
  return _assetReferencePoolsController->GetInstanceAsync(reference, {.InitialCount = 4,
                                                                      .GrowPoolBy = 1,
                                                                      .IsActiveOnSpawn = isActiveOnSpawn,
                                                                      .Parent = std::move(parent),
                                                                      .LocalPosition = Vec3{}});
}

void VFXPlayerCollectionController::OnComponentAwake(VFXPlayer& player) {
  BridgedComponentCollectionController::OnComponentAwake(player);
  // A player that awakes after the setters were called would otherwise miss the current values.
  player.SetWeather(_currentVFXWeatherScenario);
  player.ProvideMobDatabase(_currentDatabase);
  player.GetVFXAsyncTask.add(this, &VFXPlayerCollectionController::GetVFX);
}

void VFXPlayerCollectionController::OnComponentDestroy(VFXPlayer& player) {
  // Unsubscribes while the player still exists, as the counterpart to the subscription in
  // OnComponentAwake().
  player.GetVFXAsyncTask.remove(this);
  BridgedComponentCollectionController::OnComponentDestroy(player);
}

}  // namespace Tessarin
