#pragma once
#include "Core/Bridge/BridgedComponent.h"
#include "Data/Combat/VFXPlayerData.h"
#include "engine/scene/SceneObject.h"

namespace Tessarin {

struct VFXParentLookup {
  VFXTargets VFXTarget = VFXTargets::Root;
  Text Lookup;  // The name of the joint's object.
  Ref<Transform> VFXParent;
};

struct VFXPlayerFields {
  List<VFXParentLookup> _lookups;  // One for each target but Root; otherwise the names of VFXUtils count.
  bool _isVFXActiveOnSpawn = false;
};

// Stands on a character's figure and plays effects on its joints. It finds the joints once, when it is created; an
// effect for a joint that is missing plays on the figure itself.
class VFXPlayer : public BridgedComponent, VFXPlayerFields {
 public:
  // Where instances come from: given the template, whether the instance is to be active, and its parent. The
  // VFXPlayerCollectionController subscribes when the player is created. Without a provider nothing plays.
  Event<Task<Ref<SceneObject>>(AssetReference, bool, Ref<Transform>)> GetVFXAsyncTask;

  // Both take part in choosing among the data's effects.
  void SetWeather(Ref<const WeatherScenario> scenario) { _weatherScenario = std::move(scenario); }
  void ProvideMobDatabase(Ref<const MobTagDatabase> database) { _database = std::move(database); }

  void PlayVFX(Ref<VFXPlayerData> data, std::optional<CharacterType> characterType = {}, Text mobId = {});
  // The tasks outlive the player, so that an instance which comes too late goes back to its pool. They give none then.
  Task<Ref<SceneObject>> PlayVFXAsync(Ref<VFXPlayerData> data,
                                      std::optional<CharacterType> characterType = {}, Text mobId = {});
  Task<Ref<SceneObject>> SpawnVFXAsync(AssetReference reference, Ref<Transform> targetParent,
                                       FXAttachmentTypes attachmentType);

  // Takes one instance of each effect that could be chosen, which makes its pool, and destroys that instance.
  Task<> PreloadVFXAsync(Ref<VFXPlayerData> data, std::optional<CharacterType> characterType = {},
                         Text mobId = {});

 protected:
  void onCreated() override;

 private:
  void FindJoints();
  Transform& GetTargetParent(VFXTargets target) const;
  const List<WeightedGORef>& GetChoices(const VFXPlayerData& data, std::optional<CharacterType> characterType,
                                        const Text& mobId) const;
  Task<Ref<SceneObject>> GetInstanceAsync(const AssetReference& reference, Ref<Transform> parent) const;
  static Task<> PreloadEachAsync(Ref<VFXPlayer> player, List<WeightedGORef> choices, VFXTargets target);

  std::map<VFXTargets, Ref<Transform>> _cachedLookups;
  Ref<const WeatherScenario> _weatherScenario;
  Ref<const MobTagDatabase> _database;
};

}  // namespace Tessarin
