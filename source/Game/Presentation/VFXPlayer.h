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
  // One for each target except Root. Without them, the names in VFXUtils are used.
  List<VFXParentLookup> _lookups;
  bool _isVFXActiveOnSpawn = false;
};

// Plays effects on the joints of a character's model. Belongs on the object of the model. It searches the
// joints once, when it is created. An effect for a missing joint is played at the model's own position.
class VFXPlayer : public BridgedComponent, VFXPlayerFields {
 public:
  // Loads an instance. Passes the template, whether the instance has to be active, and its parent. The
  // VFXPlayerCollectionController subscribes when the player is created. Without a listener no effects are
  // played.
  Event<Task<Ref<SceneObject>>(AssetReference, bool, Ref<Transform>)> GetVFXAsyncTask;

  // Both determine which of the data's effects are played.
  void SetWeather(Ref<const WeatherScenario> scenario) { _weatherScenario = std::move(scenario); }
  void ProvideMobDatabase(Ref<const MobTagDatabase> database) { _database = std::move(database); }

  void PlayVFX(Ref<VFXPlayerData> data, std::optional<CharacterType> characterType = {}, Text mobId = {});
  // The tasks may outlive the player, so that an instance that arrives too late is returned to its pool. In
  // that case they return null.
  Task<Ref<SceneObject>> PlayVFXAsync(Ref<VFXPlayerData> data,
                                      std::optional<CharacterType> characterType = {}, Text mobId = {});
  Task<Ref<SceneObject>> SpawnVFXAsync(AssetReference reference, Ref<Transform> targetParent,
                                       FXAttachmentTypes attachmentType);

  // Creates the pools of all effects that may be played, by creating and destroying one instance of each.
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
