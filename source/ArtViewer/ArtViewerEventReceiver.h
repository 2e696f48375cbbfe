#pragma once
#include "engine/assets/Operation.h"
#include "engine/scene/SceneObject.h"

namespace Tessarin {

struct FXEventData;
class VFXPlayer;

// On a model of the art viewer: plays the effects of its animations. The viewer adds it to models that have none.
class ArtViewerEventReceiver final : public Component {
 public:
  void PlayFX(const Ref<FXEventData>& data);  // Events of clips call it.
  void TriggerSoundEvent(const Text& soundEvent);

  // Things that an animation puts into the figure's hands. The same one is only made once for each parent.
  void SpawnAccessory(const SceneObject& accessory, SceneObject& parent);
  void ClearAccessories();                                  // They are hidden until they are spawned again.
  SceneObject& GetParentJoint(std::string_view jointName);  // The model itself when it has no such joint.

 protected:
  void onCreated() override;

 private:
  Task<Ref<SceneObject>> LoadVFXAsync(AssetReference reference, bool isActive, Ref<Transform> parent);

  Ref<VFXPlayer> _vfxPlayer;
  std::vector<Ref<SceneObject>> _animAccessories;
  std::vector<Operation<Ref<SceneObject>>> _loadedEffects;  // What they use stays in memory with them.
};

}  // namespace Tessarin
