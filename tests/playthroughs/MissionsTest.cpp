#include <fmt/format.h>
#include <unistd.h>

#include <fstream>

#include "Core/VantorGameDefinitionDataController.h"
#include "Data/Player/UserDataController.h"
#include "Data/Rules/UserDataUtils.h"
#include "GameData/GameDefinitions.h"
#include "State/Mission/MissionCompletedState.h"
#include "State/WorldMap/WorldMapState.h"
#include "backend/game/Characters.h"
#include "engine/device/MemoryUse.h"
#include "engine/display/Display.h"
#include "engine/display/Window.h"
#include "engine/maths/Random.h"
#include "player/Battlefield.h"
#include "playthroughs/PersonAtPlay.h"
#include "playthroughs/ReadNumber.h"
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

class MissionsTest : public PersonAtPlay {
 protected:
  void SetUp() override {
    backend.documents().publish(
        "1.0.0.2-1",
        {{"gameContent", MissionDoor::withOpenMissions(*backend.documents().find("gameContent")).toText()}});
    launch();
    ASSERT_TRUE(playToTheEnd());
  }

  static const GameContent& content() { return services().gameDefinitionDataController->GetGameContent(); }

  // He has trained everybody whom he owns to the level that the mission expects, and their equipment a little.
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
          ++(UserDataUtils::IsAtCurrentMaxLevel(definition, character, player.content)
                 ? character.data.rank
                 : character.data.level);
        for (CharacterEquipmentData& piece : character.data.equipments) piece.level = 1 + level / 4;
      }
    });
    relaunch();
    ASSERT_TRUE(playToTheEnd());
  }

  static bool isEnemyNear() {
    const auto enemies = player::Battlefield::enemies();
    return !enemies.empty() && enemies.front().place.length() < 7;
  }

  virtual void onFrame(int /*number*/) {}

  // Whether he has won. A mission that doesn't end fails the test. A coward stands still once an enemy is near.
  bool play(const std::string& missionId, int seed, bool isCoward = false) {
    Random::global() = Random(seed);
    const auto& characters = services().userDataController->GetOwnedCharacters();
    MissionDoor::lead(content(), missionId, characters.at("Hero_Mara"));
    for (const Text& id : companions_) MissionDoor::launch.Companions.emplace_back(characters.at(id));
    enter<MissionDoor>();
    const double start = Loop::exactRealTime();
    float health = 1;
    const auto isOver = [&, frame = 0]() mutable {
      if (++frame % 30 == 0) health = std::min(player::Battlefield::heroHealth().value_or(health), health);
      if (const int period = readNumber("PICTURES_EVERY", 0); period && frame % period == 0)
        savePicture(fmt::format("{}_{}_{:05}", missionId, seed, frame));
      onFrame(frame);
      return isIn<WorldMapState>();
    };
    constexpr double longest = 900;
    if (isCoward) {
      EXPECT_TRUE(playUntil(&isEnemyNear));
      EXPECT_TRUE(waitUntil(&isIn<MissionCompletedState>, longest));
    }
    const Result ends = playUntil(isOver, longest);
    if (!ends) {
      ADD_FAILURE() << "seed " << seed << ": " << ends.message();
      return false;
    }
    const bool isWon =
        machine().GetState<WorldMapState>()->GetArrival().LastPlayedMissionData->WasMissionSuccessful;
    fmt::print("{} seed {}: {} after {:.0f} s with {:.0f} % health\n", missionId, seed,
               isWon ? "won" : "LOST", Loop::exactRealTime() - start, health * 100);
    std::fflush(stdout);
    return isWon;
  }

 private:
  std::vector<Text> companions_;
};

class EachMissionTest : public MissionsTest, public testing::WithParamInterface<std::string> {};

TEST_P(EachMissionTest, IsWonWithTheTeamThatItIsMadeFor) {
  const int seeds = readNumber("SEEDS", 3), only = readNumber("SEED", 0);
  prepareTeam(GetParam());
  for (int seed = only ? only : 1; seed <= (only ? only : seeds); ++seed) {
    EXPECT_TRUE(play(GetParam(), seed)) << "seed " << seed;
    ASSERT_TRUE(waitUntil([] { return !machine().IsRunningExitTasks(); }));
    if (isIn<MissionState>()) return;
  }
}

TEST_F(MissionsTest, TheFirstOneIsLostByStandingStill) {
  prepareTeam("Mission_Harbour_01");
  for (int seed = 1; seed <= 3; ++seed) EXPECT_FALSE(play("Mission_Harbour_01", seed, /*isCoward=*/true));
}

// How hard the game is for people, who react late, hesitate and overlook things.
class PeopleTest : public MissionsTest {
 protected:
  int countVictories(const std::string& missionId, const player::Skill& whose) {
    skill = whose;
    prepareTeam(missionId);
    int victories = 0;
    for (int seed = 1; seed <= attempts; ++seed) {
      victories += play(missionId, seed);
      EXPECT_TRUE(waitUntil([] { return !machine().IsRunningExitTasks(); }));
    }
    return victories;
  }

  static constexpr int attempts = 10;
};

class EachMissionForPeopleTest : public PeopleTest, public testing::WithParamInterface<std::string> {};

TEST_P(EachMissionForPeopleTest, IsWonByAnAveragePlayerAfterAFewAttempts) {
  EXPECT_GE(countVictories(GetParam(), player::averagePlayer), attempts / 2);
}

TEST_F(PeopleTest, TheFirstMissionForgivesABeginner) {
  EXPECT_GE(countVictories("Mission_Harbour_01", player::beginner), attempts - 1);
}

// Somebody plays all evening, in one process. On a desktop the game has its window, whose memory counts too.
class LastingTest : public MissionsTest {
 protected:
  LastingTest() {
    if (std::getenv("DISPLAY")) window_.emplace("Tessarin", 1280, 720);
  }

  // What the process holds of the machine's memory, in megabytes, with the map on the screen. The local backend is a
  // part of it, as it is in the program; what the test has recorded is not.
  double measureMemory() {
    server.forgetRequests();
    documents.forgetRequests();
    std::erase_if(log.lines, [](const LogRecorder::Line& line) { return line.type == LogType::Log; });
    for (int i = 0; i < 2; ++i) display_.draw();  // Its cache reaches back to the last picture.
    returnFreeMemory();
    std::int64_t pages = 0, residentPages = 0;
    std::ifstream("/proc/self/statm") >> pages >> residentPages;
    return static_cast<double>(residentPages * sysconf(_SC_PAGESIZE)) / 1e6;
  }

 private:
  void onFrame(int frame) override {
    constexpr int framesBetweenPictures = 15;  // To draw them all would take longer than everything else.
    if (frame % framesBetweenPictures != 0) return;
    display_.draw();
    if (!window_) return;
    window_->takeInput();
    window_->show(display_);
  }

  std::optional<Window> window_;
  Display display_;
};

TEST_F(LastingTest, FiftyMissionsNeedNoMoreMemoryThanFive) {
  const int count = readNumber("MISSIONS", 50);
  const std::vector<std::string> missions = findMissions();
  prepareTeam("Mission_Marsh_Hard_05");
  double afterFive = 0, now = 0;
  for (int played = 1; played <= count; ++played) {
    const std::string& mission = missions[static_cast<std::size_t>(7 * played) % missions.size()];
    backend.give(userId(), {{"currency", 20, "Stamina"}});
    (void)play(mission, played);
    ASSERT_TRUE(returnToTheMap()) << mission;
    now = measureMemory();
    if (played == 5) afterFive = now;
    tell(fmt::format("after {} missions: {:.1f} MB, of which {:.1f} are in use on the heap", played, now,
                     static_cast<double>(readMemoryUse().allocated) / 1e6));
  }
  EXPECT_LT(now, 1.1 * afterFive);
  EXPECT_LT(now, 300);
}

INSTANTIATE_TEST_SUITE_P(, EachMissionTest, testing::ValuesIn(findMissions()),
                         [](const auto& info) { return info.param; });
INSTANTIATE_TEST_SUITE_P(, EachMissionForPeopleTest, testing::ValuesIn(findMissions()),
                         [](const auto& info) { return info.param; });

}  // namespace
}  // namespace Tessarin
