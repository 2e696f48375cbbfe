/*
 * Plays a mission's room as a player would, but with shortcuts: the hero is warped to places and
 * mobs are killed directly. Begin() has to come first, since it launches the mission, fills the
 * room and plays its intro. After it, Visit(), Defeat() and Use() can be called in the order that
 * the mission asks for, each running the frames that its effect needs.
 */
#include "support/PlayedMissionTest.h"

#include "Game/AI/AICharacter.h"
#include "Game/AI/Behaviours/MovementBehaviour.h"
#include "Game/Combat/ActionModeCharacterData.h"
#include "Game/Missions/Interactive/InteractPromptBase.h"
#include "Game/Missions/Interactive/InteractiveObject.h"
#include "Game/Missions/Objectives/ObjectivesController.h"
#include "engine/canvas/Button.h"
#include "support/Touches.h"

namespace Tessarin {

void PlayedMissionTest::Begin(const char* missionId, int seed) {
  // Launches the mission, so its difficulty can be read only after this.
  CreateController(missionId);
  const MissionDifficulty& difficulty = *mission->GetDifficulty();
  // The base class gave her level 3. Here she gets the level that the mission is made for, like
  // her companions.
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
  // The random spawners pick their mobs here, before LoadCharacters() loads the assets. That is
  // why it is called without any ids.
  GetMonitor().InitializeRandomSpawnersWithWarpoints(
      {*random, GetMissionTags(), GetContent(), difficulty.playerProgressionLevel}, difficulty.enemyPower);
  // The boss fight belongs to the prepared room, so it couldn't be passed to CreateController()
  // above.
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
    // Each intro may take 10 simulated seconds, or 300 frames. The next one starts only after that
    // wait.
    EXPECT_TRUE(SimulateUntil([&] { return intro.done(); }, 10));
  }
  GetHero().GetCharacterData()->SetIsInvincibleCounter(1);  // He doesn't fight back.
}

void PlayedMissionTest::Visit(Vec3 place) {
  GetHero().GetMovementBehaviour()->Warp(place);
  // Two thirds of a second, in which the room can react to his arrival.
  frames(20, 1.f / 30);
}

bool PlayedMissionTest::IsEverybodyDefeated(const Encounter& encounter) const {
  return encounter.GetStatus() == EncounterStatus::Completed;
}

void PlayedMissionTest::Defeat(const Encounter& encounter) {
  std::vector<Ref<WaveSpawn>> spawns;
  encounter.FillSpawnsList(spawns);
  // Kills on every check and not just once, because later waves appear only while the frames run.
  // A spawn without a living mob is skipped. The limit is 30 simulated seconds.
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
  // Stands a little beside and in front of the object rather than inside it.
  Visit(object.transform().position() + Vec3{0.5f, 0, -1.5f});
  // The packs that hounds have called belong to no wave, and would keep a chest shut.
  for (const Ref<CharacterBase>& each : std::vector(characters->GetAllCharacters()))
    if (each && each->GetFaction() == Faction::Mob && each->IsAlive()) each->Kill();
  frames(2, 1.f / 30);
  // Goes through the prompt's button on the screen, so this also tests that the prompt is there
  // and can be touched.
  tap(object.GetPrompt()->object().findBelow<Button>()->object());
  frames(5, 1.f / 30);
  EXPECT_EQ(object.GetCurrentState()->GetName(), "Interacted") << object.object().name();
}

}  // namespace Tessarin
