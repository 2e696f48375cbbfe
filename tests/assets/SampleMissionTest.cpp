#include "Game/Missions/Interactive/InteractiveObject.h"
#include "Game/Missions/Interactive/InteractiveObjectsController.h"
#include "Game/Missions/Objectives/ObjectivesController.h"
#include "GameData/GameContent.h"
#include "engine/scene/Scenes.h"
#include "support/Pictures.h"
#include "support/PlayedMissionTest.h"

namespace Tessarin {
namespace {

struct MissionStory {
  const char *MissionId, *Story;
};

class SampleMissionTest : public PlayedMissionTest, public testing::WithParamInterface<MissionStory> {};

// He is put from place to place and nobody shoots: this is about what follows from what.
TEST_P(SampleMissionTest, ItsWavesAreDefeatedAndItsObjectivesCompleted) {
  Begin(GetParam().MissionId);
  std::string story;
  objectives->OnMissionObjectiveContributed.add(&log, [&](const Objective& objective, int, int) {
    story += std::string(objective.id.view().substr(10)) + " ";
  });
  objectives->OnAllMandatoryObjectivesCompleted.add(&log, [&] { story += "won "; });
  const auto isOptional = [&](const std::string& name) {
    return std::ranges::any_of(GetMonitor().GetEncounters(), [&](const Ref<Encounter>& each) {
      return each->IsOptional && each->object().name() == name;
    });
  };
  GetMonitor().OnEncounterCompleted.add(&log, [&](const std::string& name, bool isLast) {
    if (!isOptional(name)) story += name + (isLast ? "! " : " ");
  });

  for (const Ref<Encounter>& encounter : GetMonitor().GetEncounters()) {
    if (encounter->IsOptional) continue;
    Visit(encounter->transform().position() - Vec3::forward * 3);
    savePictureIfAsked(std::string(GetParam().MissionId) + encounter->object().name());
    Defeat(*encounter);
  }
  exit.OnTriggered.add(&log, [&](bool) { story += "left "; });
  // The main objective comes first, and using its object ends the mission.
  std::set<const Objective*> done;
  for (const Ref<IObjective>& each : std::views::reverse(objectives->GetCurrentObjectives())) {
    if (!done.insert(each->GetMissionObjective()).second) continue;
    Use(*each->GetInteractiveObject());
    savePictureIfAsked(GetParam().MissionId + std::string(each->GetMissionObjective()->id.view()));
  }
  frames(90, 1.f / 30);
  EXPECT_EQ(story, GetParam().Story);
}

class SampleDropsTest : public PlayedMissionTest {};

TEST_F(SampleDropsTest, DefeatedEnemiesLeaveWhatTheyCarry) {
  Begin("Mission_Harbour_02");
  const auto drops = std::make_shared<InteractiveObjectsController>(
      assetLoader,
      InteractiveObjectsController::Spawners{.CharacterDrops = &collections->CharacterDropSpawners},
      GetDatabases().PickUpItemDatabase, localization.get(), nullptr);
  Await(drops->LoadAsync());
  const auto info = reflect::fromJson<MissionInfo>(
      R"({"interactiveObjects": [{"id": "Drop_Experience", "possibleRewards": [{"type": "currency", "id": "DinoXP",
         "itemSpecificData": {"groupId": "Experience", "rewardUniqueId": "a"}}]}]})");
  drops->SetupInteractiveObjects(
      {&info, mission->GetDifficulty()->interactiveObjectsArrayId, nullptr, layout.get()}, *characters,
      rewards.get(), 0);
  std::string found;
  drops->OnInteractiveObjectPickedUp.add(&log, [&](const Text& id, const Text&) { found += id; });
  for (const Ref<Encounter>& encounter : GetMonitor().GetEncounters()) {
    if (encounter->IsOptional) continue;
    Visit(encounter->transform().position() - Vec3::forward * 3);
    Defeat(*encounter);
    frames(30, 1.f / 30);
    for (const InteractiveObject* each : Scenes::findAll<InteractiveObject>())
      if (each->object().name().starts_with("Experience")) {
        savePictureIfAsked("SampleMissionDrop");
        Visit(each->transform().position());
        frames(30, 1.f / 30);
        break;
      }
  }
  EXPECT_EQ(found, "DinoXP");
}

INSTANTIATE_TEST_SUITE_P(
    , SampleMissionTest,
    testing::Values(MissionStory{"Mission_Tutorial", "Bridgehead Fight Clear won Guards! left "},
                    MissionStory{"Mission_Harbour_01", "Bridgehead Fight Fight Clear won Guards! left "},
                    MissionStory{"Mission_Harbour_02", "Fight Fight Jailers! Crates Rescue won left "},
                    MissionStory{"Mission_Harbour_03", "Fight Fight Capture won Staff! left "},
                    MissionStory{"Mission_Harbour_04", "Watch Fight Fight Guards! Crates Lamp won left "},
                    MissionStory{"Mission_Marsh_02", "Fight Fight Clear won Guards! Crates left "},
                    MissionStory{"Mission_Marsh_03", "Hold won Assault! left "},
                    MissionStory{"Mission_Hunt_01", "Watch Fight Fight Hunt won Drones! left "},
                    MissionStory{"Mission_Marsh_04", "Watch Fight Fight Clear won Guards! Crates left "}),
    [](const auto& info) { return info.param.MissionId; });

}  // namespace
}  // namespace Tessarin
