#include "Game/AI/AICharacter.h"
#include "Game/AI/Behaviours/MovementBehaviour.h"
#include "Game/Missions/Interactive/InteractPromptBase.h"
#include "Game/Missions/Interactive/InteractiveObject.h"
#include "Game/Missions/Objectives/ObjectivesController.h"
#include "GameData/GameContent.h"
#include "engine/canvas/Button.h"
#include "support/MissionCastTest.h"
#include "support/Pictures.h"
#include "support/Touches.h"

namespace Tessarin {
namespace {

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
  const std::shared_ptr<ObjectivesController> objectives = PlaceObjectives();
  const TagObjectives& goals = mission->GetMission().tagObjectives.front();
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
