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
  float Distance = 0.1f;  // How near he has to come.
  std::uint32_t FurtherAreas = 0;
};

// Base of tests that prepare a mission's room as the game does, with the sample game's content and assets. A test may
// write() files of its own below "test/", and replace the content, before it launches.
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
  // Makes the controllers of an attempt at the first difficulty of a mission of the content, or of any other one.
  void Launch(const Text& missionId);
  void Launch(Mission definition);
  // The shell, the layout with its set pieces, and the room's own objects. The navigation meshes are up to date.
  void PrepareRoom(std::int64_t seed);
  List<Tag> GetMissionTags() const;  // With those of its objectives.
  std::shared_ptr<ObjectivesController> PlaceObjectives();
  void SetWeather(const std::string& scenarioId);
  void ReleaseRoom();

  // A copy of an object that is written in place.
  template <class T>
  T& Make(const std::string& json) {
    const std::string file = "test/Made" + std::to_string(_made.size()) + ".json";
    write(file, json);
    return instantiate(*_made.emplace_back(AssetUse::of(file)).get<T>());
  }

  // From the hero's start, with all gates open.
  static void ExpectReachable(const SceneObject& goal, const Reach& reach = {});
  template <class T>
  std::vector<T*> FindAllInRoom() const {
    return collections->Shells.GetShell().object().findAllBelow<T>(Search::All);
  }

  void LookAt(Vec3 place);  // The main camera shows what the player sees when the hero stands there.
  void LookFromAbove();     // It shows the whole room, with the hero's start on the left.

  static void Await(const Task<>& task);  // Turns the loop until it has ended, and throws its error.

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

  // These are new after each Launch().
  std::unique_ptr<RoomCollections> collections;
  std::shared_ptr<ObjectiveTrackersController> trackers;
  std::shared_ptr<LayoutController> layout;
  std::shared_ptr<MissionController> mission;
  std::shared_ptr<Random> random;  // From PrepareRoom() on.

 private:
  void Launch(const MissionChoice& choice);
  const TagObjectives& GetGoals() const;
  std::vector<std::pair<const MissionObjectives*, const Objective*>> GetObjectives() const;

  Aldoran::AddressableAssets::TestDownloadController _downloads;
  std::shared_ptr<AudioController> _audio;
  std::shared_ptr<CulledVfxCollectionController> _ambientEffects;
  AssetUse _weather;
  std::vector<AssetUse> _made;
  Mission _definition;  // Of a mission that the content doesn't have.
};

}  // namespace Tessarin
