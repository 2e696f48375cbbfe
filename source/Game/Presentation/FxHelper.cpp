/*
 * Plays the parts of an FXData in a fixed order: interactive object, effect on a VFXPlayer, pooled
 * effect, camera shake, bark and sound. The overload for a character takes the place from its
 * VFXPlayer and passes on to the one with a parent and a position, which does the work. Spawning
 * needs the pools from SetReferences; without them nothing is spawned from there, but shake, bark
 * and sound still follow. Shakes go to the players that were registered with AddCameraShakePlayer.
 */
#include "Game/Presentation/FxHelper.h"

#include "Core/Sound/AudioController.h"
#include "Game/Characters/CharacterBase.h"
#include "Game/Missions/Interactive/InteractiveObject.h"
#include "Game/Presentation/AssetReferencePoolsController.h"
#include "Game/Presentation/Cameras/CameraShakePlayer.h"
#include "Game/Presentation/VFXPlayer.h"
#include "engine/camera/Camera.h"
#include "engine/frame/Static.h"
#include "engine/text/Unicode.h"

namespace Tessarin {
namespace {

constexpr float kVFXGroundOffset = 0.001f;  // Metres above the floor, so that the floor doesn't hide it.

struct FxReferences {
  Ref<AssetReferencePoolsController> pools;
  Ref<CharactersController> charactersController;
  Ref<LayoutController> layoutController;
  Ref<ILocalizationProvider> localizationProvider;
};
Static<FxReferences> sFxReferences;
Static<std::vector<Ref<CameraShakePlayer>>> sCameraShakePlayers;

// Replaces the height instead of adding to it, so the floor is taken to be at 0: (3, 5, 2) becomes
// (3, 0.001, 2).
Vec3 OnGround(Vec3 position) { return {position.x, kVFXGroundOffset, position.z}; }

// Fills in only what the caller left open, so explicit options win. The character must be settled
// first, if need be by a search from the parent upwards, because the player, type and id are taken
// from it.
void CompleteFromCharacter(FXOptions& options, const Ref<Transform>& parent) {
  if (!options.Character && parent) options.Character = parent->object().findAbove<CharacterBase>();
  if (!options.Character) return;
  if (!options.VFXPlayer) options.VFXPlayer = options.Character->GetVFXPlayer();
  if (const CharacterDataPtr& data = options.Character->GetCharacterData()) {
    if (!options.CharacterType) options.CharacterType = data->CharacterType;
    if (isBlank(options.CharacterId)) options.CharacterId = data->CharacterId;
  }
}

void Speak(const FXData& fxData, const Ref<CharacterBase>& character) {
  // Ignore leaves a running bark alone, whereas a mode other than PlayBark stops it.
  if (!character || fxData.BarkMode == FXBarkMode::Ignore) return;
  if (fxData.BarkMode == FXBarkMode::PlayBark)
    character->PlayBark(fxData.PlayBarkData);
  else
    character->StopBark();
}

void Collect(const Ref<SceneObject>& effect, const std::shared_ptr<FXObjects>& fxGameObjects) {
  if (effect && fxGameObjects) fxGameObjects->push_back(effect);
}

// Prefers the spawned effect, then the parent, and uses the main camera only if no parent was
// given. For a parent that was lost while loading the result is null, so its sound doesn't move to
// the camera.
Ref<SceneObject> FindSoundTarget(const Ref<SceneObject>& effect, const Ref<Transform>& parent,
                                 bool hadParent) {
  if (effect) return effect;
  if (hadParent) return parent ? &parent->object() : nullptr;
  const Camera* camera = Camera::main();
  return camera ? &camera->object() : nullptr;
}

}  // namespace

void FxHelper::SetReferences(Ref<AssetReferencePoolsController> assetReferencePoolsController,
                             Ref<CharactersController> charactersController,
                             Ref<LayoutController> layoutController,
                             Ref<ILocalizationProvider> localizationProvider) {
  *sFxReferences = {std::move(assetReferencePoolsController), std::move(charactersController),
                    std::move(layoutController), std::move(localizationProvider)};
}

// The camera shake players stay registered; RemoveCameraShakePlayer takes them out one by one.
void FxHelper::ClearReferences() { *sFxReferences = {}; }

void FxHelper::TriggerFX(const FXData& fxData, CharacterBase& character) {
  // The task isn't awaited, so the caller goes on while the effect may still be loading.
  forget(TriggerFXAsync(fxData, &character));
}

void FxHelper::TriggerFX(const FXData& fxData, Ref<Transform> parent, Vec3 position, FXOptions options) {
  forget(TriggerFXAsync(fxData, std::move(parent), position, std::move(options)));
}

Task<> FxHelper::TriggerFXAsync(FXData fxData, Ref<CharacterBase> character,
                                std::shared_ptr<FXObjects> fxGameObjects) {
  FXOptions options{.Character = character};
  CompleteFromCharacter(options, nullptr);
  // A null character ends here as well, since it leaves the player unset.
  if (!options.VFXPlayer) throw NotFoundError("the character has no VFXPlayer to play an effect on");
  const Ref<Transform> place = &options.VFXPlayer->transform();
  co_await TriggerFXAsync(std::move(fxData), place, place->position(), std::move(options),
                          std::move(fxGameObjects));
}

// The parameters are taken by value, because the caller's objects may be gone when the coroutine
// resumes after an await.
Task<> FxHelper::TriggerFXAsync(FXData fxData, Ref<Transform> parent, Vec3 position, FXOptions options,
                                std::shared_ptr<FXObjects> fxGameObjects) {
  // Noted before the first await. Later a null parent alone wouldn't tell whether it was destroyed
  // while loading or never given.
  const bool hadParent = static_cast<bool>(parent);
  CompleteFromCharacter(options, parent);

  if (fxData.InteractiveObjectPrefab.valid())
    co_await SpawnInteractiveObjectAsync(fxData.InteractiveObjectPrefab, position, options.Forward);

  if (fxData.VFXPlayerDataToTrigger) {
    // The player can disappear during the await above. Without one, the rest is left out too,
    // including shake, bark and sound.
    if (!options.VFXPlayer) co_return;
    Collect(co_await options.VFXPlayer->PlayVFXAsync(fxData.VFXPlayerDataToTrigger, options.CharacterType,
                                                     options.CharacterId),
            fxGameObjects);
  }

  Ref<SceneObject> effect;
  const bool hasLostParent = hadParent && !parent;
  // An orphan is spawned at the position even if the parent has been lost. Other effects are
  // dropped in that case, but still appear if there was no parent from the start.
  if (fxData.VFXToTrigger.valid() && (fxData.IsFXOrphan || !hasLostParent))
    effect = co_await SpawnObjectAsync(fxData.VFXToTrigger, fxData.IsFXOrphan ? nullptr : parent,
                                       fxData.ShouldSpawnOnGround ? OnGround(position) : position,
                                       options.Forward);
  Collect(effect, fxGameObjects);

  TriggerCameraShake(fxData.CameraShake);
  Speak(fxData, options.Character);
  if (const Ref<SceneObject> target = FindSoundTarget(effect, parent, hadParent))
    TriggerSoundEvent(fxData.SoundEventToTrigger, target);
}

Task<> FxHelper::SpawnInteractiveObjectAsync(AssetReference reference, Vec3 position,
                                             std::optional<Vec3> forward) {
  // Drops the vertical part of the direction: (0.6, 0.8, 0) becomes (0.6, 0, 0), which isn't
  // scaled back to length 1.
  if (forward) forward->y = 0;
  const Ref<SceneObject> spawned = co_await SpawnObjectAsync(reference, nullptr, OnGround(position), forward);
  // The spawn may have given null, and the prefab may have no InteractiveObject; in both cases
  // there is nothing to initialise.
  if (InteractiveObject* interactive = spawned ? spawned->find<InteractiveObject>() : nullptr)
    interactive->Initialize({.Characters = sFxReferences->charactersController,
                             .Layout = sFxReferences->layoutController,
                             .Localization = sFxReferences->localizationProvider});
}

Task<> FxHelper::PreloadFXAsync(FXData fxData, Ref<VFXPlayer> vfxPlayer,
                                std::optional<CharacterType> characterType, Text characterId) {
  // The array holds copies that live through the awaits. The pools are tested again for each
  // reference, since ClearReferences can run in between.
  for (const AssetReference& reference : std::array{fxData.VFXToTrigger, fxData.InteractiveObjectPrefab})
    if (sFxReferences->pools && reference.valid()) co_await sFxReferences->pools->PreloadAsync(reference);
  if (fxData.VFXPlayerDataToTrigger && vfxPlayer)
    co_await vfxPlayer->PreloadVFXAsync(fxData.VFXPlayerDataToTrigger, characterType, characterId);
}

Task<Ref<SceneObject>> FxHelper::SpawnObjectAsync(AssetReference reference, Ref<Transform> parent,
                                                  Vec3 position, std::optional<Vec3> forward) {
  // Callers must expect null, which stands for missing pools as well as for an empty reference.
  if (!sFxReferences->pools || !reference.valid()) co_return nullptr;
  co_return co_await sFxReferences->pools->SetupInstanceAsync(reference, parent, position, forward);
}

void FxHelper::AddCameraShakePlayer(Ref<CameraShakePlayer> player) {
  sCameraShakePlayers->push_back(std::move(player));
}

// Removes the first match only, so a player that was added twice must be removed twice. Returns
// false if it wasn't registered.
bool FxHelper::RemoveCameraShakePlayer(const Ref<CameraShakePlayer>& player) {
  const auto found = std::ranges::find(*sCameraShakePlayers, player);
  if (found == sCameraShakePlayers->end()) return false;
  sCameraShakePlayers->erase(found);
  return true;
}

// Null means that the effect has no shake, so callers needn't test for it. Players that no longer
// exist are passed over but stay in the list.
void FxHelper::TriggerCameraShake(const Ref<CameraShakeTemplate>& shake) {
  if (!shake) return;
  for (const Ref<CameraShakePlayer>& player : *sCameraShakePlayers)
    if (player) player->Trigger(*shake);
}

void FxHelper::TriggerSFX(const Text& eventName, const Ref<SceneObject>& target) {
  // A blank name stands for no sound, so nothing is posted.
  if (!isBlank(eventName)) AudioController::PostEvent(eventName, target);
}

void FxHelper::TriggerSoundEvent(const Text& soundEvent, const Ref<SceneObject>& target) {
  TriggerSFX(soundEvent, target);
}

}  // namespace Tessarin
