#include "Game/Missions/Interactive/InteractiveObject.h"
#include "Game/Missions/Objectives/ObjectivesController.h"
#include "Game/Missions/Room/NavMeshArea.h"
#include "GameData/GameContent.h"
#include "engine/navigation/Navigation.h"
#include "support/Pictures.h"
#include "support/RoomTest.h"

namespace Tessarin {
namespace {

struct RoomWithObjectives {
  const char* MissionId;
  int Seed;
};

class SampleObjectivesTest : public RoomTest, public testing::WithParamInterface<RoomWithObjectives> {
 protected:
  static void ExpectReachable(const SceneObject& goal) {
    const Vec3 place = goal.transform().position();
    NavPath path;
    Navigation::findPath({}, place, {.areaMask = NavMeshAreas::kReachable}, path);
    EXPECT_TRUE(path.complete() && (path.corners.back() - place).length() < 0.1f)
        << goal.name() << " at " << place.x << ", " << place.z;
  }
};

TEST_P(SampleObjectivesTest, TheRoomHasAReachablePlaceForTheGuardsAndForEachCrate) {
  UseSampleContent();
  Launch(GetParam().MissionId);
  PrepareRoom(GetParam().Seed);
  const Map<Objective>& content = definitions->GetGameContent().Objectives;
  const auto objectives = std::make_shared<ObjectivesController>(nullptr);
  Await(objectives->InitializeObjectives(
      {.AssetLoader = assetLoader,
       .SpawnZones = collections->ObjectiveSpawnZones.GetObjectiveSpawnZones(),
       .Objectives = {{&content.at("Objective_Clear")}, {&content.at("Objective_Crates")}}},
      *random));

  ASSERT_EQ(objectives->GetCurrentObjectives().size(), 4u);
  for (const Ref<IObjective>& each : objectives->GetCurrentObjectives()) {
    ExpectReachable(each->GetInteractiveObject()->object());
    for (const WaveSpawn* spawn : each->GetSceneObject().findAllBelow<WaveSpawn>())
      ExpectReachable(spawn->object());
  }

  objectives->GetCurrentObjectives().front()->GetInteractiveObject()->object().setActive(true);
  for (const int z : {10, 49}) {
    LookAt({0, 0, static_cast<float>(z)});
    savePictureIfAsked(std::string("Objectives") + GetParam().MissionId + '_' + std::to_string(z));
  }
}

INSTANTIATE_TEST_SUITE_P(, SampleObjectivesTest,
                         testing::Values(RoomWithObjectives{"Mission_Harbour_01", 1},
                                         RoomWithObjectives{"Mission_Harbour_02", 1},
                                         RoomWithObjectives{"Mission_Marsh_01", 3},
                                         RoomWithObjectives{"Mission_Marsh_02", 1}),
                         [](const auto& info) { return info.param.MissionId; });

}  // namespace
}  // namespace Tessarin
