#include "support/PlayedMissionTest.h"

#include "Game/AI/AICharacter.h"
#include "Game/AI/Behaviours/MeleeingBehaviour.h"
#include "Game/AI/Behaviours/MovementBehaviour.h"
#include "Game/AI/Behaviours/ShootingBehaviour.h"
#include "Game/Missions/Interactive/InteractPromptBase.h"
#include "Game/Missions/Interactive/InteractiveObject.h"
#include "Game/Missions/Objectives/ObjectivesController.h"
#include "Utilities/Scene/MathUtils.h"
#include "engine/canvas/Button.h"
#include "engine/navigation/Navigation.h"
#include "support/Touches.h"

namespace Tessarin {

void PlayedMissionTest::Begin(const char* missionId, int seed) {
  CreateController(missionId);
  const MissionDifficulty& difficulty = *mission->GetDifficulty();
  player->Own("Hero_Mara", difficulty.playerProgressionLevel);
  std::vector<const CharacterSplinteredState*> creatures;
  for (const char* id : {"Dino_Raptor", "Dino_Ankylosaur", "Dino_Dimetrodon"}) {
    player->Own(id, difficulty.playerProgressionLevel);
    creatures.push_back(player->characters.find(id));
  }
  assets->SetCompanionsToLoad(creatures);

  PrepareRoom(seed);
  objectives = PlaceObjectives();
  GetMonitor().AddEncounters(collections->Encounters.GetEncounters());
  GetMonitor().InitializeRandomSpawnersWithWarpoints(
      {*random, GetMissionTags(), GetContent(), difficulty.playerProgressionLevel}, difficulty.enemyPower);
  characters->SetBossFightController(collections->BossFightControllers.GetBossFightController());
  LoadCharacters();
  for (const Ref<InteractiveObject>& each : collections->InteractiveObjects.GetInteractiveObjects())
    each->Initialize(
        {.Characters = &*characters, .Layout = layout.get(), .Localization = localization.get()});
  GetMonitor().InitializeEncounters();

  for (const Ref<ScriptedSequenceManager>& manager : _sequences.GetItems()) {
    manager->Init({.charactersController = &*characters,
                   .scriptedSequenceUICollection = &_hiddenParts,
                   .room = *collections,
                   .exitController = &exit,
                   .objectivesController = objectives.get(),
                   .dialogOverrides = mission->GetMission().dialogOverrides});
    const Task<> intro = manager->PlayEnterRoomSequenceAsync();
    EXPECT_TRUE(SimulateUntil([&] { return intro.done(); }, 10));
  }
}

void PlayedMissionTest::Visit(Vec3 place) {
  GetHero().GetMovementBehaviour()->Warp(place);
  frames(20, 1.f / 30);
}

bool PlayedMissionTest::IsEverybodyDefeated(const Encounter& encounter) const {
  return encounter.GetStatus() == EncounterStatus::Completed;
}

void PlayedMissionTest::Defeat(const Encounter& encounter) {
  std::vector<Ref<WaveSpawn>> spawns;
  encounter.FillSpawnsList(spawns);
  EXPECT_TRUE(SimulateUntil(
      [&] {
        for (const Ref<WaveSpawn>& spawn : spawns)
          if (AICharacter* mob = spawn->GetAICharacter().get(); mob && mob->IsAlive()) mob->Kill();
        return IsEverybodyDefeated(encounter);
      },
      30))
      << encounter.object().name();
}

void PlayedMissionTest::Use(InteractiveObject& object) {
  Visit(object.transform().position() + Vec3{0.5f, 0, -1.5f});
  // The packs that hounds have called belong to no wave, and would keep a chest shut.
  for (const Ref<CharacterBase>& each : std::vector(characters->GetAllCharacters()))
    if (each && each->GetFaction() == Faction::Mob && each->IsAlive()) each->Kill();
  frames(2, 1.f / 30);
  tap(object.GetPrompt()->object().findBelow<Button>()->object());
  frames(5, 1.f / 30);
  EXPECT_EQ(object.GetCurrentState()->GetName(), "Interacted") << object.object().name();
}

void PlayedMissionTest::FightOn(Vec3 goal) {
  constexpr float kSight = 16, kRange = 6;
  Hero& hero = GetHero();
  const Vec3 place = hero.transform().position();
  const auto distanceTo = [&](const Ref<AICharacter>& mob) {
    const bool isIn = mob && mob->IsActive() && mob->IsAlive();
    return isIn ? distanceBetween(mob->transform().position(), place) : kSight;
  };
  const auto& mobs = characters->GetMobCharacters();
  const auto nearest = std::ranges::min_element(mobs, {}, distanceTo);
  const float distance = nearest == mobs.end() ? kSight : distanceTo(*nearest);
  if (distance < kSight) goal = (*nearest)->transform().position();

  Vec3 heading;
  if (distance > kRange + 2) {
    const NavFilter filter{.areaMask = NavMeshAreas::kReachable};
    NavPath path;  // What he has to use may stand in the middle of the fight.
    Navigation::findPath(place, Navigation::nearestPoint(goal, 3, filter).value_or(goal), filter, path);
    if (path.corners.size() > 1) heading = path.corners[1] - place;
  } else {
    const Vec3 ahead = (goal - place).normalized();
    heading = Vec3{ahead.z, 0, -ahead.x} + ahead * ((distance - kRange) / kRange);
  }
  hero.GetMovementBehaviour()->SetMovementInputs(MathUtils::XZ(heading.normalized()));
  hero.GetShootingBehaviour()->PressShooting();
  hero.GetMeleeingBehaviour()->EnableMeleeing();
  for (int i = 0; i < 3; ++i) static_cast<void>(characters->GetCompanionsController().Spawn(i));
  frames(1, 1.f / 30);
}

}  // namespace Tessarin
