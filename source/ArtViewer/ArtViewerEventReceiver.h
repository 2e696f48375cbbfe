#pragma once
#include "engine/assets/Operation.h"
#include "engine/scene/SceneObject.h"

namespace Tessarin {

struct FXEventData;
class VFXPlayer;

// Stands on a model of the art viewer and plays the effects of its animations. The viewer adds it to models
// that have none.
class ArtViewerEventReceiver final : public Component {
 public:
  void PlayFX(const Ref<FXEventData>& data);  // Called by events of clips.
  void TriggerSoundEvent(const Text& soundEvent);

  // These are for objects that an animation puts into the figure's hands. Each is created only once for the
  // same parent.
  void SpawnAccessory(const SceneObject& accessory, SceneObject& parent);
  void ClearAccessories();  // Hides them until they are spawned again.
  // Returns the model itself when it has no such joint.
  SceneObject& GetParentJoint(std::string_view jointName);

 protected:
  void onCreated() override;

 private:
  Task<Ref<SceneObject>> LoadVFXAsync(AssetReference reference, bool isActive, Ref<Transform> parent);

  Ref<VFXPlayer> _vfxPlayer;
  std::vector<Ref<SceneObject>> _animAccessories;
  std::vector<Operation<Ref<SceneObject>>> _loadedEffects;  // Keeps the assets of the effects in memory.
};

}  // namespace Tessarin
