#pragma once
#include "Data/Combat/FXData.h"
#include "engine/scene/SceneObject.h"
#include "framework/Names.h"

namespace Tessarin {

class AssetReferencePoolsController;
class CameraShakePlayer;
class CharacterBase;
class CharactersController;
class LayoutController;
class VFXPlayer;

// What an effect may know beside its place. All of it may be left out.
struct FXOptions {
  Ref<CharacterBase> Character;  // Null: the nearest one on or above the parent.
  // These three choose the effect on a joint. What is missing or blank is taken from the character.
  Ref<Tessarin::VFXPlayer> VFXPlayer;
  std::optional<Vec3> Forward;
  std::optional<Tessarin::CharacterType> CharacterType;
  Text CharacterId;
};

// Receives the objects that an effect spawns, for a caller that ends them itself. It is shared because they may
// arrive after a load, when the caller is gone.
using FXObjects = std::vector<Ref<SceneObject>>;

// Plays effect descriptions, for fights, the world map and screens alike:
//
//   FxHelper::TriggerFX(ability.FXData, *character);
//   FxHelper::TriggerFX(projectile.ImpactFX, &hit.transform(), point, {.Forward = direction});
//
// The parts of an effect come in this order, each after the one before it has loaded: interactive object, effect on
// a joint, pooled effect, camera shake, bark, sound. With warm pools all is done inside the call. An effect for a
// joint ends there, without its later parts, when there is no VFXPlayer.
class FxHelper {
 public:
  // A mission or the world map sets these for as long as it runs. Without pools nothing is spawned.
  static void SetReferences(Ref<AssetReferencePoolsController> assetReferencePoolsController,
                            Ref<CharactersController> charactersController = {},
                            Ref<LayoutController> layoutController = {},
                            Ref<ILocalizationProvider> localizationProvider = {});
  static void ClearReferences();

  // These log their errors. The first plays at the character's VFXPlayer; the parent of the second may be null.
  static void TriggerFX(const FXData& fxData, CharacterBase& character);
  static void TriggerFX(const FXData& fxData, Ref<Transform> parent, Vec3 position, FXOptions options = {});

  // The same, but an error fails the task.
  static Task<> TriggerFXAsync(FXData fxData, Ref<CharacterBase> character,
                               std::shared_ptr<FXObjects> fxGameObjects = {});
  static Task<> TriggerFXAsync(FXData fxData, Ref<Transform> parent, Vec3 position, FXOptions options = {},
                               std::shared_ptr<FXObjects> fxGameObjects = {});

  // Warms the pools. The effects for a joint are loaded only when a player is given.
  static Task<> PreloadFXAsync(FXData fxData, Ref<VFXPlayer> vfxPlayer = {},
                               std::optional<CharacterType> characterType = {}, Text characterId = {});

  // See AssetReferencePoolsController::SetupInstanceAsync. None without pools, or for an empty reference.
  static Task<Ref<SceneObject>> SpawnObjectAsync(AssetReference reference, Ref<Transform> parent,
                                                 Vec3 position, std::optional<Vec3> forward = {});

  static void AddCameraShakePlayer(Ref<CameraShakePlayer> player);
  static bool RemoveCameraShakePlayer(const Ref<CameraShakePlayer>& player);
  static void TriggerCameraShake(const Ref<CameraShakeTemplate>& shake);  // Null does nothing.

  // A blank name does nothing.
  static void TriggerSFX(const Text& eventName, const Ref<SceneObject>& target);
  static void TriggerSoundEvent(const Text& soundEvent, const Ref<SceneObject>& target);

 private:
  static Task<> SpawnInteractiveObjectAsync(AssetReference reference, Vec3 position,
                                            std::optional<Vec3> forward);
};

}  // namespace Tessarin
