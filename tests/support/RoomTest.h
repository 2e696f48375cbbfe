#pragma once
#include "Game/Missions/MissionController.h"
#include "Game/Missions/Objectives/ObjectiveTrackersController.h"
#include "Game/Missions/Room/LayoutController.h"
#include "Game/Missions/Room/NavMeshArea.h"
#include "Game/Missions/Room/RoomCollections.h"
#include "Game/Presentation/AssetReferencePoolsController.h"
#include "engine/assets/AssetUse.h"
#include "engine/scene/Instantiate.h"
#include "framework/AddressableAssets/LoadingTest.h"
#include "support/SmallContent.h"

namespace Tessarin {

class AudioController;
class CulledVfxCollectionController;
class ObjectivesController;

struct Reach {
  NavMeshAgentId Agent = NavMeshAgentId::MediumCharacter;
  float Distance = 0.1f;  // The distance at which the goal counts as reached.
  std::uint32_t FurtherAreas = 0;
};

// Base of tests that prepare a mission's room as the game does, with the sample game's content and assets.
// Before Launch() a test may write() its own files below "test/", and replace the content.
//
//   Launch("Mission_Marsh_01");
//   PrepareRoom(/*seed=*/3);
//   LookAt({0, 0, 15});
//   savePicture("Marsh");
class RoomTest : public AssetTest {
 protected:
  RoomTest();
  ~RoomTest() override;

  void UseSampleContent();
  // Creates the controllers for a mission at its first difficulty. The mission may be one of the content or
  // another one.
  void Launch(const Text& missionId);
  void Launch(Mission definition);
  // Loads the shell, the layout with its set pieces, and the room's own objects, and updates the navigation
  // meshes.
  void PrepareRoom(std::int64_t seed);
  List<Tag> GetMissionTags() const;  // Includes those of the mission's objectives.
  std::shared_ptr<ObjectivesController> PlaceObjectives();
  void SetWeather(const std::string& scenarioId);
  void ReleaseRoom();

  // Creates an object from JSON.
  template <class T>
  T& Make(const std::string& json) {
    const std::string file = "test/Made" + std::to_string(_made.size()) + ".json";
    write(file, json);
    return instantiate(*_made.emplace_back(AssetUse::of(file)).get<T>());
  }

  // The path starts at the hero's spawn point. All gates are open.
  static void ExpectReachable(const SceneObject& goal, const Reach& reach = {});
  template <class T>
  std::vector<T*> FindAllInRoom() const {
    return collections->Shells.GetShell().object().findAllBelow<T>(Search::All);
  }

  void LookAt(Vec3 place);  // Shows what the player sees when the hero is at that place.
  void LookFromAbove();     // Shows the whole room, with the hero's spawn point on the left.

  static void Await(const Task<>& task);  // Runs frames until the task has ended, and throws its error.

  const std::shared_ptr<SmallContent> definitions = std::make_shared<SmallContent>();
  const std::shared_ptr<AddressablesController> addressables = std::make_shared<AddressablesController>();
  const std::shared_ptr<AssetLoaderController> assetLoader =
      std::make_shared<AssetLoaderController>(addressables);
  const std::shared_ptr<SceneController> sceneLoader;
  const std::shared_ptr<BridgedComponentDispatcher> dispatcher =
      std::make_shared<BridgedComponentDispatcher>();
  const std::shared_ptr<AssetReferencePoolsController> pools =
      std::make_shared<AssetReferencePoolsController>(assetLoader);
  const Ref<SceneObject> uiCamera = &SceneObject::create("UICamera"),
                         audioListener = &SceneObject::create("Listener");

  // Created anew by each Launch().
  std::unique_ptr<RoomCollections> collections;
  std::shared_ptr<ObjectiveTrackersController> trackers;
  std::shared_ptr<LayoutController> layout;
  std::shared_ptr<MissionController> mission;
  std::shared_ptr<Random> random;  // Null before PrepareRoom().

 private:
  void Launch(const MissionChoice& choice);
  const TagObjectives& GetGoals() const;
  std::vector<std::pair<const MissionObjectives*, const Objective*>> GetObjectives() const;

  Aldoran::AddressableAssets::TestDownloadController _downloads;
  std::shared_ptr<AudioController> _audio;
  std::shared_ptr<CulledVfxCollectionController> _ambientEffects;
  AssetUse _weather;
  std::vector<AssetUse> _made;
  Mission _definition;  // For a mission that is not in the content.
};

}  // namespace Tessarin
