#include "Game/AI/Behaviours/MovementBehaviour.h"
#include "Game/Missions/Interactive/InteractPromptBase.h"
#include "Game/Missions/Interactive/InteractiveObject.h"
#include "Game/Missions/Objectives/ObjectivesController.h"
#include "Game/Missions/Room/NavMeshArea.h"
#include "GameData/GameContent.h"
#include "engine/canvas/Button.h"
#include "engine/navigation/Navigation.h"
#include "support/MissionCastTest.h"
#include "support/Pictures.h"
#include "support/Touches.h"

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

// The hero is put from place to place and nobody shoots: this is about what follows from what.
class SampleMissionTest : public MissionCastTest {
 protected:
  void Visit(Vec3 place) {
    GetHero().GetMovementBehaviour()->Warp(place);
    frames(20, 1.f / 30);
  }
  void DefeatAllOf(const Encounter& encounter) {
    std::vector<Ref<WaveSpawn>> spawns;
    encounter.FillSpawnsList(spawns);
    EXPECT_TRUE(SimulateUntil([&] {
      for (const Ref<WaveSpawn>& spawn : spawns)
        if (AICharacter* mob = spawn->GetAICharacter().get(); mob && mob->IsAlive()) mob->Kill();
      return encounter.GetStatus() == EncounterStatus::Completed;
    }));
  }
  void Use(const InteractiveObject& object, const std::string& picture) {
    Visit(object.transform().position() + Vec3{0.5f, 0, -1.5f});
    // The packs that hounds have called belong to no wave, and would keep a chest shut.
    for (const Ref<CharacterBase>& each : std::vector(characters->GetAllCharacters()))
      if (each && each->GetFaction() == Faction::Mob && each->IsAlive()) each->Kill();
    frames(2, 1.f / 30);
    tap(object.GetPrompt()->object().findBelow<Button>()->object());
    frames(5, 1.f / 30);
    savePictureIfAsked(picture);
  }
};

TEST_F(SampleMissionTest, ItsWavesAreDefeatedItsBeaconIsLitAndAChestIsOpened) {
  CreateController("Mission_Marsh_02");
  PrepareRoom(/*seed=*/1);
  const auto objectives = std::make_shared<ObjectivesController>(nullptr);
  const TagObjectives& goals = mission->GetMission().tagObjectives.front();
  ObjectivesController::Setup setup{assetLoader, collections->ObjectiveSpawnZones.GetObjectiveSpawnZones()};
  for (const MissionObjectives& each : goals.missionObjectives)
    setup.Objectives.push_back(ObjectiveToLoad::Of(GetContent().Objectives.at(each.objectiveId), each));
  Await(objectives->InitializeObjectives(std::move(setup), *random));
  GetMonitor().AddEncounters(collections->Encounters.GetEncounters());
  GetMonitor().InitializeRandomSpawnersWithWarpoints(
      {*random, goals.missionTags, GetContent(), mission->GetDifficulty()->playerProgressionLevel},
      mission->GetDifficulty()->enemyPower);
  LoadCharacters();
  EXPECT_GE(characters->GetMobCharacters().size(), 6u);
  for (const Ref<InteractiveObject>& each : collections->InteractiveObjects.GetInteractiveObjects())
    each->Initialize(
        {.Characters = &*characters, .Layout = layout.get(), .Localization = localization.get()});

  std::string story;
  objectives->OnMissionObjectiveContributed.add(
      &log, [&](const Objective& objective, int, int) { story += objective.id + " "; });
  objectives->OnAllMandatoryObjectivesCompleted.add(&log, [&] { story += "won "; });
  GetMonitor().OnEncounterCompleted.add(
      &log, [&](const std::string& name, bool isLast) { story += name + (isLast ? "! " : " "); });
  GetMonitor().InitializeEncounters();
  for (const Ref<Encounter>& encounter : GetMonitor().GetEncounters()) {
    Visit(encounter->transform().position() - Vec3::forward * 4);
    savePictureIfAsked("Mission" + encounter->object().name());
    DefeatAllOf(*encounter);
  }

  InteractiveObject& beacon = *objectives->GetCurrentObjectives().front()->GetInteractiveObject();
  Use(beacon, "MissionBeacon");
  EXPECT_EQ(beacon.GetCurrentState()->GetName(), "Interacted");
  Use(*objectives->GetCurrentObjectives().back()->GetInteractiveObject(), "MissionChest");
  EXPECT_EQ(story, "Fight Fight Objective_Clear won Guards! Objective_Crates ");
}

}  // namespace
}  // namespace Tessarin
