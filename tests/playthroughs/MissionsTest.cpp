#include <fmt/format.h>

#include "Core/VantorGameDefinitionDataController.h"
#include "Data/Player/UserDataController.h"
#include "Data/Rules/UserDataUtils.h"
#include "GameData/GameDefinitions.h"
#include "State/Mission/MissionHelper.h"
#include "State/WorldMap/WorldMapState.h"
#include "backend/game/Characters.h"
#include "engine/maths/Random.h"
#include "player/Battlefield.h"
#include "Game/Characters/Hero.h"
#include "Game/Combat/ActionModeCharacterData.h"
#include "engine/scene/Scenes.h"
#include "support/GameTest.h"
#include "support/MissionDoor.h"
#include "support/Pictures.h"
#include "support/SampleContent.h"

// Every mission of the content is won by touches, with the team that a player has when he comes to it.
namespace Tessarin {
namespace {

std::vector<std::string> findMissions() {
  GameDefinitions definitions;
  definitions.Read(sampleDocument);
  std::vector<std::string> found;
  for (const auto& [id, group] : definitions.GetGameContent().ChapterGroups)
    for (const Chapter& chapter : group.chapters)
      for (const Mission& mission : chapter.missions) found.emplace_back(mission.identifier.view());
  return found;
}

class MissionsTest : public GameTest, public testing::WithParamInterface<std::string> {
 protected:
  void SetUp() override {
    backend.documents().publish(
        "1.0.0.2-1",
        {{"gameContent", MissionDoor::withOpenMissions(*backend.documents().find("gameContent")).toText()}});
    launch();
    ASSERT_TRUE(playToTheEnd());
  }

  static const GameContent& content() { return services().gameDefinitionDataController->GetGameContent(); }

  // He has trained everybody whom he owns to the level that the mission expects.
  void prepareTeam(const std::string& missionId) {
    const Mission& mission = *content().TryGetChapterFromMissionId(missionId)->TryGetMission(missionId);
    const std::int32_t level = mission.difficulties.front().playerProgressionLevel;
    companions_ = {"Dino_Raptor"};
    if (level > 2) companions_.emplace_back("Dino_Ankylosaur");
    if (level > 4) companions_.emplace_back("Dino_Dimetrodon");
    backend.withPlayer(userId(), [&](backend::game::Player& player) {
      for (const Text& id : companions_) backend::game::addCharacter(player, id);
      for (auto& [id, character] : player.record.characters) {
        const Character& definition = player.content.Characters.at(character.data.definitionId);
        while (character.data.level < level)
          ++(UserDataUtils::IsAtCurrentMaxLevel(definition, character, player.content) ? character.data.rank
                                                                                       : character.data.level);
      }
    });
    relaunch();
    ASSERT_TRUE(playToTheEnd());
  }

  // Whether he has won. A mission that doesn't end fails the test.
  bool play(const std::string& missionId, int seed, bool isAnybodyThere = true) {
    Random::global() = Random(seed);
    const auto& characters = services().userDataController->GetOwnedCharacters();
    MissionDoor::lead(content(), missionId, characters.at("Hero_Mara"));
    for (const Text& id : companions_) MissionDoor::launch.Companions.emplace_back(characters.at(id));
    enter<MissionDoor>();
    const double start = Loop::exactRealTime();
    float health = 1;
    std::map<std::string, float> blows; Ref<Hero> followed; Tracked own;
    const auto isOver = [&, frame = 0]() mutable {
      if (!followed && std::getenv("BLOWS")) { const auto h = Scenes::findAll<Hero>(); if (!h.empty()) { followed = h[0];
        followed->OnHealthChanged.add(&own, [&](const auto& change) { if (change.EffectResult.DamageDealt > 0) blows[change.EffectResult.SourceCharacterData ? std::string(change.EffectResult.SourceCharacterData->CharacterId.view()) : "?"] += change.EffectResult.DamageDealt / followed->GetMaxHealth() * 100; }); } }
      if (++frame % 30 == 0) {health = std::min(player::Battlefield::heroHealth().value_or(health), 1.f); if (std::getenv("DBG")) fmt::print("{} {:.0f} %\n", frame / 30, health * 100);}
      if (const char* period = std::getenv("PICTURES_EVERY"); period && frame % std::atoi(period) == 0)
        savePicture(fmt::format("{}_{}_{:05}", missionId, seed, frame));
      return isIn<WorldMapState>();
    };
    constexpr double longest = 900;
    const Result ends = isAnybodyThere ? playUntil(isOver, longest) : waitUntil(isOver, longest);
    if (!ends) {
      ADD_FAILURE() << "seed " << seed << ": " << ends.message();
      return false;
    }
    const bool isWon =
        machine().GetState<WorldMapState>()->GetArrival().LastPlayedMissionData->WasMissionSuccessful;
    fmt::print("{} seed {}: {} after {:.0f} s with {:.0f} % health\n", missionId, seed,
               isWon ? "won" : "LOST", Loop::exactRealTime() - start, health * 100);
    for (auto& [id, sum] : blows) fmt::print("   {} {:.0f}%", id, sum);
    fmt::print("\n");
    std::fflush(stdout);
    return isWon;
  }

 private:
  std::vector<Text> companions_;
};

TEST_P(MissionsTest, IsWonWithTheTeamThatItIsMadeFor) {
  const char* asked = std::getenv("SEEDS");
  const int seeds = asked ? std::atoi(asked) : 3;
  prepareTeam(GetParam());
  for (int seed = 1; seed <= seeds; ++seed) {
    EXPECT_TRUE(play(GetParam(), seed)) << "seed " << seed;
    ASSERT_TRUE(waitUntil([] { return !machine().IsRunningExitTasks(); }));
    if (isIn<MissionState>()) return;
  }
}

INSTANTIATE_TEST_SUITE_P(, MissionsTest, testing::ValuesIn(findMissions()),
                         [](const auto& info) { return info.param; });

}  // namespace
}  // namespace Tessarin
