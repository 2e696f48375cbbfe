/*
 * Plays what a model's animations ask for in the art viewer: effects, sounds and objects held in
 * the hands. On creation it finds or adds a VFXPlayer and binds LoadVFXAsync to it as the way to
 * get an effect. PlayFX then hands the effect data of an event to that player and the sound to
 * TriggerSoundEvent. SpawnAccessory and ClearAccessories share one list, in which hidden
 * accessories wait to be shown again.
 */
#include "ArtViewer/ArtViewerEventReceiver.h"

#include "ArtViewer/CharacterUtils.h"
#include "Core/Sound/AudioController.h"
#include "Data/Animation/AnimationEventData.h"
#include "Game/Presentation/VFXPlayer.h"
#include "engine/assets/AssetSystem.h"
#include "engine/reflection/Class.h"
#include "engine/rendering/Renderer.h"
#include "engine/scene/Callable.h"
#include "engine/scene/Instantiate.h"

template struct reflect::Class<Tessarin::ArtViewerEventReceiver, engine::Component>;
template struct engine::Callable<&Tessarin::ArtViewerEventReceiver::PlayFX>;

namespace Tessarin {

void ArtViewerEventReceiver::onCreated() {
  auto* player = object().find<VFXPlayer>();
  if (!player) player = &object().add<VFXPlayer>();
  player->GetVFXAsyncTask.add(this, &ArtViewerEventReceiver::LoadVFXAsync);
  _vfxPlayer = player;
}

// There are no pools here, so each effect is a new copy, which is destroyed with the model.
Task<Ref<SceneObject>> ArtViewerEventReceiver::LoadVFXAsync(AssetReference reference, bool isActive,
                                                            Ref<Transform> parent) {
  const auto locations = AssetSystem::locations<SceneObject>({reference.runtimeKey()}, MergeMode::UseFirst);
  co_await locations.ended();
  if (locations.result().empty()) co_return nullptr;
  const auto load = AssetSystem::load<SceneObject>(locations.result().front());
  // Stored before the wait, so that the operation is held while it loads and after this task has
  // ended.
  _loadedEffects.push_back(load);
  co_await load.ended();
  // The parent is tested only now, because it may have gone during the waits.
  if (load.status() == OperationStatus::Failed || !parent) co_return nullptr;
  SceneObject& effect = instantiate(*load.result(), &parent->object());
  effect.setActive(isActive);
  co_return &effect;
}

void ArtViewerEventReceiver::PlayFX(const Ref<FXEventData>& data) {
  if (!data) return;
  if (data->Data.VFXPlayerDataToTrigger && _vfxPlayer) _vfxPlayer->PlayVFX(data->Data.VFXPlayerDataToTrigger);
  TriggerSoundEvent(data->Data.SoundEventToTrigger);
}

void ArtViewerEventReceiver::TriggerSoundEvent(const Text& soundEvent) {
  if (!soundEvent.empty()) AudioController::PostEvent(soundEvent, &object());
}

void ArtViewerEventReceiver::ClearAccessories() {
  for (const Ref<SceneObject>& accessory : _animAccessories)
    if (accessory) accessory->setActive(false);
}

void ArtViewerEventReceiver::SpawnAccessory(const SceneObject& accessory, SceneObject& parent) {
  // The search relies on copies that carry the template's name with this suffix: "Sword" is looked
  // for as "Sword(Clone)".
  const std::string name = accessory.name() + "(Clone)";
  for (const Ref<SceneObject>& earlier : _animAccessories) {
    // Name and parent must both match, so the same object in the left and in the right hand makes
    // two copies.
    if (!earlier || earlier->name() != name || earlier->parent() != &parent) continue;
    earlier->setActive(true);
    return;
  }
  SceneObject& copy = instantiate(accessory, &parent);
  copy.transform().setLocalPosition({});
  copy.transform().setLocalRotation({});
  for (Renderer* renderer : copy.findAllBelow<Renderer>()) renderer->receivesShadows = false;
  _animAccessories.emplace_back(&copy);
}

SceneObject& ArtViewerEventReceiver::GetParentJoint(std::string_view jointName) {
  SceneObject* joint = jointName.empty() ? nullptr : CharacterUtils::GetCharacterJoint(&object(), jointName);
  return joint ? *joint : object();
}

}  // namespace Tessarin
