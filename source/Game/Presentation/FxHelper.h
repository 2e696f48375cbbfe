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

// Additional data for playing an effect. All of it is optional.
struct FXOptions {
  Ref<CharacterBase> Character;  // If null, the first character on the parent or above it.
  // These three determine the effect on a joint. Missing values are taken from the character.
  Ref<Tessarin::VFXPlayer> VFXPlayer;
  std::optional<Vec3> Forward;
  std::optional<Tessarin::CharacterType> CharacterType;
  Text CharacterId;
};

// Receives the objects of an effect, for callers that end the effect themselves. The list is shared, because
// an object may be loaded when the caller no longer exists.
using FXObjects = std::vector<Ref<SceneObject>>;

// Plays effects in fights, on the world map and on screens:
//
//   FxHelper::TriggerFX(ability.FXData, *character);
//   FxHelper::TriggerFX(projectile.ImpactFX, &hit.transform(), point, {.Forward = direction});
//
// The parts of an effect are played in this order, and each waits until the previous one is loaded:
// interactive object, effect on a joint, pooled effect, camera shake, bark, sound. If the pools exist,
// everything happens within the call. If there is an effect for a joint but no VFXPlayer, the later parts are
// skipped.
class FxHelper {
 public:
  // Set by a mission or the world map for its duration. Without pools nothing is spawned.
  static void SetReferences(Ref<AssetReferencePoolsController> assetReferencePoolsController,
                            Ref<CharactersController> charactersController = {},
                            Ref<LayoutController> layoutController = {},
                            Ref<ILocalizationProvider> localizationProvider = {});
  static void ClearReferences();

  // These log their errors. The first one uses the character's VFXPlayer. The parent of the second one may be
  // null.
  static void TriggerFX(const FXData& fxData, CharacterBase& character);
  static void TriggerFX(const FXData& fxData, Ref<Transform> parent, Vec3 position, FXOptions options = {});

  // The same, but an error makes the task fail.
  static Task<> TriggerFXAsync(FXData fxData, Ref<CharacterBase> character,
                               std::shared_ptr<FXObjects> fxGameObjects = {});
  static Task<> TriggerFXAsync(FXData fxData, Ref<Transform> parent, Vec3 position, FXOptions options = {},
                               std::shared_ptr<FXObjects> fxGameObjects = {});

  // Fills the pools in advance. Effects for joints are only loaded if a player is given.
  static Task<> PreloadFXAsync(FXData fxData, Ref<VFXPlayer> vfxPlayer = {},
                               std::optional<CharacterType> characterType = {}, Text characterId = {});

  // See AssetReferencePoolsController::SetupInstanceAsync(). Returns null without pools, or for an empty
  // reference.
  static Task<Ref<SceneObject>> SpawnObjectAsync(AssetReference reference, Ref<Transform> parent,
                                                 Vec3 position, std::optional<Vec3> forward = {});

  static void AddCameraShakePlayer(Ref<CameraShakePlayer> player);
  static bool RemoveCameraShakePlayer(const Ref<CameraShakePlayer>& player);
  static void TriggerCameraShake(const Ref<CameraShakeTemplate>& shake);  // Does nothing for null.

  // Does nothing for a blank name.
  static void TriggerSFX(const Text& eventName, const Ref<SceneObject>& target);
  static void TriggerSoundEvent(const Text& soundEvent, const Ref<SceneObject>& target);

 private:
  static Task<> SpawnInteractiveObjectAsync(AssetReference reference, Vec3 position,
                                            std::optional<Vec3> forward);
};

}  // namespace Tessarin
