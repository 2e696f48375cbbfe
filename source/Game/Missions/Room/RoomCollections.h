/*
 * Keeps a typed list for each kind of component and offers all the lists as members of one object.
 * The constructor stores the dispatcher, and the member initializers then build the collections
 * through Add(), which hands each one the dispatcher and puts it into a common vector. That vector
 * owns the collections, while the public members are only references to them. Getters for a single
 * component read the first entry of a list, and getters for many return the list itself by
 * reference. Dispose() goes through the same vector, so a collection created with Add() is also
 * disposed.
 */
#pragma once
#include "Core/Bridge/BridgedComponentCollectionController.h"
#include "Game/Characters/SpeechBubbleBehaviour.h"
#include "Game/Missions/BossFight/BossFightController.h"
#include "Game/Missions/Encounters/EncounterCollections.h"
#include "Game/Missions/Interactive/InteractiveObject.h"
#include "Game/Missions/Interactive/SpawnerCollections.h"
#include "Game/Missions/Objectives/ObjectiveSpawnZone.h"
#include "Game/Missions/Room/CameraConfiner.h"
#include "Game/Missions/Room/Landmark.h"
#include "Game/Missions/Room/NavMeshBaker.h"
#include "Game/Missions/Room/ScriptedSequenceElement.h"
#include "Game/Missions/Room/ScriptedSequenceTargetedCamera.h"
#include "Game/Missions/Room/Shell.h"
#include "Game/Presentation/Cameras/CameraTriggerZones.h"
#include "Game/Presentation/MuzzleLightsManager.h"
#include "Game/Presentation/Weather/WeatherCollections.h"
#include "Game/Presentation/Widgets/Trackable.h"

// Lists of the components in a mission's room, so that nobody has to search the room. The returned lists
// belong to the collections. They are in the order in which the components were created, and change with the
// room.
namespace Tessarin {

// The common base of the collections in this file. Its constructors are inherited here and again
// in each derived struct, because Add() passes the dispatcher to the final type, and constructors
// are not inherited without such a line.
template <class T>
struct GenericCollectionController : BridgedComponentCollectionController<T> {
  using BridgedComponentCollectionController<T>::BridgedComponentCollectionController;

 protected:
  // For components that a room must have. An empty list leads to an exception whose text ends with
  // `what`, so "Shell" gives "the room has no Shell". If there are several components, the one
  // created first is returned.
  T& GetFirst(const std::string& what) const {
    // The `this->` is needed, because the base class depends on T and its members are not found by
    // their plain names.
    if (T* first = this->TryGetFirst()) return *first;
    throw NotFoundError("the room has no " + what);
  }
};

// A room may have no boss fight, so the getter returns null instead of using GetFirst(), and
// callers must check the result.
struct BossFightControllerCollectionController : GenericCollectionController<BossFightController> {
  using GenericCollectionController::GenericCollectionController;
  BossFightController* GetBossFightController() const { return TryGetFirst(); }
};

// Returns the collider of the first confiner and not the confiner itself. A call throws as long as
// no confiner is in the list.
struct CameraConfinerCollectionController : GenericCollectionController<CameraConfiner> {
  using GenericCollectionController::GenericCollectionController;
  const Ref<BoxCollider>& GetCameraConfiner() const { return GetFirst("CameraConfiner").GetCollider(); }
};

struct CameraTriggerZonesCollectionController : GenericCollectionController<CameraTriggerZones> {
  using GenericCollectionController::GenericCollectionController;
  const auto& GetCameraTriggerZones() const { return GetItems(); }
};

struct InteractiveObjectsCollectionController : GenericCollectionController<InteractiveObject> {
  using GenericCollectionController::GenericCollectionController;
  const auto& GetInteractiveObjects() const { return GetItems(); }
};

struct LandmarksCollectionController : GenericCollectionController<Landmark> {
  using GenericCollectionController::GenericCollectionController;
  const auto& GetLandmarks() const { return GetItems(); }
};

struct NavMeshBakerCollectionController : GenericCollectionController<NavMeshBaker> {
  using GenericCollectionController::GenericCollectionController;
  const auto& GetNavMeshBakers() const { return GetItems(); }
};

struct ScriptedSequenceElementCollectionController : GenericCollectionController<ScriptedSequenceElement> {
  using GenericCollectionController::GenericCollectionController;
};

struct ScriptedSequenceTargetedCameraCollectionController
    : GenericCollectionController<ScriptedSequenceTargetedCamera> {
  using GenericCollectionController::GenericCollectionController;
};

struct ShellCollectionController : GenericCollectionController<Shell> {
  using GenericCollectionController::GenericCollectionController;
  // Throws until the shell's component is in the list, so call it only after the shell has been
  // loaded.
  Shell& GetShell() const { return GetFirst("Shell"); }
};

struct SpeechBubbleBehavioursCollectionController : GenericCollectionController<SpeechBubbleBehaviour> {
  using GenericCollectionController::GenericCollectionController;
  const auto& GetSpeechBubbleBehaviours() const { return GetItems(); }
};

struct TrackedObjectsCollectionController : GenericCollectionController<Trackable> {
  using GenericCollectionController::GenericCollectionController;
  const auto& GetTrackedObjects() const { return GetItems(); }
  // Can be const, because it only calls the objects and doesn't change the list itself.
  void DestroyTrackables() const;
};

// All collections of a mission. Create it before the shell is loaded, because components that were created
// earlier are missing in the lists. A new collection needs one line here.
class RoomCollections final : public IDisposable {
  // Declared first, because the collections are created with them.
  Ref<BridgedComponentDispatcher> _dispatcher;
  // Owns the collections through their common interface, which is all that Dispose() needs. It
  // must stay above the references below, because their initializers already add to it.
  std::vector<std::shared_ptr<IDisposable>> _all;

  // Works for a type that can be constructed from the dispatcher and converts to IDisposable. The
  // returned reference stays valid when the vector grows, because only the shared pointers move
  // and not the collections they point to.
  template <class Collection>
  Collection& Add() {
    const auto collection = std::make_shared<Collection>(_dispatcher);
    _all.push_back(collection);
    return *collection;
  }

 public:
  // The body is empty, because the initializers below do the work. Members are initialized in the
  // order of their declaration, so that order is also the one in which the collections are created
  // and later disposed.
  explicit RoomCollections(Ref<BridgedComponentDispatcher> dispatcher) : _dispatcher(std::move(dispatcher)) {}
  // Doesn't empty the vector, so the references below still point to existing collections
  // afterwards.
  void Dispose() override;  // Ends the updates of the lists.

  BossCharacterDropSpawnerCollectionController& BossDropSpawners =
      Add<BossCharacterDropSpawnerCollectionController>();
  BossFightControllerCollectionController& BossFightControllers =
      Add<BossFightControllerCollectionController>();
  CameraConfinerCollectionController& CameraConfiners = Add<CameraConfinerCollectionController>();
  CameraTriggerZonesCollectionController& CameraZones = Add<CameraTriggerZonesCollectionController>();
  CharacterDropSpawnerCollectionController& CharacterDropSpawners =
      Add<CharacterDropSpawnerCollectionController>();
  CrateSpawnerCollectionController& CrateSpawners = Add<CrateSpawnerCollectionController>();
  EncounterCollectionController& Encounters = Add<EncounterCollectionController>();
  EncounterMonitorCollectionController& EncounterMonitors = Add<EncounterMonitorCollectionController>();
  InteractiveObjectsCollectionController& InteractiveObjects = Add<InteractiveObjectsCollectionController>();
  LandmarksCollectionController& Landmarks = Add<LandmarksCollectionController>();
  MuzzleLightCollectionController& MuzzleLights = Add<MuzzleLightCollectionController>();
  NavMeshBakerCollectionController& NavMeshBakers = Add<NavMeshBakerCollectionController>();
  ObjectiveSpawnZoneCollectionController& ObjectiveSpawnZones = Add<ObjectiveSpawnZoneCollectionController>();
  OverdrawOperatorCollectionController& OverdrawOperators = Add<OverdrawOperatorCollectionController>();
  RoomContextOperatorCollectionController& RoomContextOperators =
      Add<RoomContextOperatorCollectionController>();
  ScriptedSequenceElementCollectionController& SequenceElements =
      Add<ScriptedSequenceElementCollectionController>();
  ScriptedSequenceTargetedCameraCollectionController& SequenceCameras =
      Add<ScriptedSequenceTargetedCameraCollectionController>();
  ShellCollectionController& Shells = Add<ShellCollectionController>();
  SpawnPointCollectionController& SpawnPoints = Add<SpawnPointCollectionController>();
  SpeechBubbleBehavioursCollectionController& SpeechBubbles =
      Add<SpeechBubbleBehavioursCollectionController>();
  TrackedObjectsCollectionController& TrackedObjects = Add<TrackedObjectsCollectionController>();
  WeatherScenarioContainerCollectionController& WeatherContainers =
      Add<WeatherScenarioContainerCollectionController>();
};

}  // namespace Tessarin
