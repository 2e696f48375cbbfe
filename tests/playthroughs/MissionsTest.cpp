#include <fmt/format.h>
#include <unistd.h>

#include <fstream>

#include "Core/VantorGameDefinitionDataController.h"
#include "Data/Player/UserDataController.h"
#include "Data/Rules/PowerRatingUtils.h"
#include "Data/Rules/UserDataUtils.h"
#include "GameData/GameDefinitions.h"
#include "State/Mission/MissionCompletedState.h"
#include "State/WorldMap/WorldMapState.h"
#include "View/Mission/ShootButton.h"
#include "backend/game/Characters.h"
#include "engine/device/MemoryUse.h"
#include "engine/display/Display.h"
#include "engine/display/Window.h"
#include "engine/maths/Random.h"
#include "engine/text/Unicode.h"
#include "player/Battlefield.h"
#include "player/Screen.h"
#include "playthroughs/HeavyBlows.h"
#include "playthroughs/PersonAtPlay.h"
#include "playthroughs/ReadNumber.h"
#include "playthroughs/ReadSkill.h"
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
    Json gameContent = MissionDoor::withOpenMissions(*backend.documents().find("gameContent"));
    if (const char* damage = std::getenv("DAMAGE")) strengthenEnemies(gameContent, std::atof(damage));
    backend.documents().publish("1.0.0.2-1", {{"gameContent", gameContent.toText()}});
    launch();
    ASSERT_TRUE(playToTheEnd());
  }

  // To try out by how much they may hit harder than their level says.
  static void strengthenEnemies(Json& gameContent, double factor) {
    Map<Json>& content = gameContent.object()["result"].object();
    content["Formulas"].object()["Growth_Trial"] =
        Json::parse(fmt::format(R"({{"id": "Growth_Trial", "type": "Linear", "param1": {}, "param2": {}}})",
                                0.1 * (factor - 1), 0.9 * (factor - 1)));
    content["Effects"].object()["Effects_Trial"] =
        Json::parse(R"({"effects": {"Trial_Damage": {"effectId": "Trial_Damage", "mode": "ModifyAttribute",
          "maxStack": 1, "cycles": 1, "effectValue": "Growth_Trial", "affectedAttribute": "DamageRatio",
          "duration": -1, "isProgressive": true, "progressionType": "Level"}}})");
    for (auto& [id, group] : content["ChapterGroups"].object())
      for (Json& chapter : group.object()["chapters"].list())
        for (Json& mission : chapter.object()["missions"].list())
          for (Json& difficulty : mission.object()["difficulties"].list())
            difficulty.object()["enemyEffectsArrayId"] = "Effects_Trial";
  }

  static const GameContent& content() { return services().gameDefinitionDataController->GetGameContent(); }

  // He has trained everybody whom he owns to the level that the mission expects, and their equipment a little.
  void prepareTeam(const std::string& missionId) {
    const Mission& mission = *content().TryGetChapterFromMissionId(missionId)->TryGetMission(missionId);
    const std::int32_t level = readNumber("LEVEL", mission.difficulties.front().playerProgressionLevel);
    if (const char* hero = std::getenv("HERO")) hero_ = hero;
    companions_ = {"Dino_Raptor"};
    if (level > 2) companions_.emplace_back("Dino_Ankylosaur");
    if (level > 4) companions_.emplace_back("Dino_Dimetrodon");
    if (const char* team = std::getenv("TEAM")) {
      companions_.clear();
      for (const std::string_view id : split(team, ",")) companions_.emplace_back(id);
    }
    backend.withPlayer(userId(), [&](backend::game::Player& player) {
      if (hero_ != "Hero_Mara") backend::game::addCharacter(player, hero_);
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
    backend.withPlayer(userId(), [&](backend::game::Player& player) {
      const std::int32_t power = PowerRatingUtils::GetPowerRating(
          player.content, player.record.characters.find(hero_), nullptr, player, nullptr, FactionTag::None);
      fmt::print("{}: his power is {}, of {} that players read\n", missionId, power,
                 mission.difficulties.front().GetShownPower());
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
    backend.give(userId(), {{"currency", 20, "Stamina"}});
    const auto& characters = services().userDataController->GetOwnedCharacters();
    MissionDoor::lead(content(), missionId, characters.at(hero_));
    for (const Text& id : companions_) MissionDoor::launch.Companions.emplace_back(characters.at(id));
    enter<MissionDoor>();
    const double start = Loop::exactRealTime();
    last_ = {};
    heavyBlows_.startFight();
    float health = 1;
    const auto isOver = [&, frame = 0]() mutable {
      heavyBlows_.look();
      if (++frame % 15 == 0)
        if (const auto now = player::Battlefield::heroHealth()) {
          last_.healthLost += std::max(health - *now, 0.f);
          health = *now;
          last_.lowestHealth = std::min(last_.lowestHealth, health);
          const bool isScene = player::Screen::findWidgets<ShootButton>().empty();
          last_.looks += !isScene;
          last_.looksWithoutEnemies += !isScene && player::Battlefield::enemies().empty();
        }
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
    fmt::print(
        "{} seed {}: {} after {:.0f} s; {:.0f} % of his health left at worst, {:.0f} % lost in all, {:.0f} % "
        "of "
        "the time without an enemy in sight\n",
        missionId, seed, isWon ? "won" : "LOST", Loop::exactRealTime() - start, last_.lowestHealth * 100,
        last_.healthLost * 100, 100. * last_.looksWithoutEnemies / std::max(last_.looks, 1));
    std::fflush(stdout);
    return isWon;
  }

  struct Course {
    float lowestHealth = 1, healthLost = 0;  // Of the hero; 1 is all that he has.
    int looks = 0, looksWithoutEnemies = 0;  // While he can fight.
  };
  Course last_;  // The last fight.
  HeavyBlows heavyBlows_;

 private:
  Text hero_ = "Hero_Mara";
  std::vector<Text> companions_;
};

class EachMissionTest : public MissionsTest, public testing::WithParamInterface<std::string> {};

// A fight can be lost, but not every time.
TEST_P(EachMissionTest, IsWonWithTheTeamThatItIsMadeFor) {
  const int only = readNumber("SEED", 0), last = only ? only : readNumber("SEEDS", 10);
  prepareTeam(GetParam());
  bool isWon = false;
  for (int seed = only ? only : 1; seed <= last && !isWon; ++seed) {
    isWon = play(GetParam(), seed);
    ASSERT_TRUE(waitUntil([] { return !machine().IsRunningExitTasks(); }));
    if (isIn<MissionState>()) return;
  }
  EXPECT_TRUE(isWon);
}

TEST_F(MissionsTest, TheFirstOneIsLostByStandingStill) {
  prepareTeam("Mission_Harbour_01");
  for (int seed = 1; seed <= 3; ++seed) EXPECT_FALSE(play("Mission_Harbour_01", seed, /*isCoward=*/true));
}

// How hard the game is for people, who react late, hesitate and overlook things.
class PeopleTest : public MissionsTest {
 protected:
  void measure(const std::string& missionId, int attempts) {
    ASSERT_NO_FATAL_FAILURE(prepareTeam(missionId));
    const int first = readNumber("FIRST_SEED", 1);
    for (int seed = first; seed < first + attempts; ++seed, ++fights_) {
      victories_ += play(missionId, seed);
      healthLost_ += last_.healthLost;
      looks_ += last_.looks;
      looksWithoutEnemies_ += last_.looksWithoutEnemies;
      ASSERT_TRUE(waitUntil([] { return !machine().IsRunningExitTasks(); }));
    }
  }

  int fights_ = 0, victories_ = 0, looks_ = 0, looksWithoutEnemies_ = 0;
  float healthLost_ = 0;  // In all of them; 1 is all that the hero has.
};

class EachMissionForPeopleTest : public PeopleTest, public testing::WithParamInterface<std::string> {};

TEST_P(EachMissionForPeopleTest, IsWonAfterAFewAttempts) {
  skill = readSkill(player::averagePlayer);
  measure(GetParam(), readNumber("SEEDS", 10));
  EXPECT_GE(2 * victories_, fights_);
}

TEST_F(PeopleTest, TheFirstMissionForgivesABeginner) {
  skill = player::beginner;
  measure("Mission_Harbour_01", 10);
  EXPECT_GE(victories_, 9);
}

// What they may lose in a fight on average, of all their health, and how many fights of ten they win. The seeds are
// always the same, but each change of the game deals them anew: the limits leave room for that, some three times the
// spread of 30 fights against bosses.
struct Limits {
  float leastLost, mostLost, victoriesOfTen, mostVictoriesOfTen = 10;
};
struct People {
  std::string_view who;
  Limits easy, medium, hard, bosses;
};
constexpr People people[] = {
    {"beginner", {0.42f, 1.05f, 5}, {0.5f, 1.1f, 4}, {0.6f, 1.2f, 3.5f, 9.5f}, {0.82f, 1.3f, 2.5f, 7.7f}},
    {"average", {0.23f, 0.85f, 7.5f}, {0.37f, 0.92f, 6.5f}, {0.48f, 1.02f, 5.7f}, {0.5f, 1, 5.7f}},
    {"skilled", {0.17f, 0.75f, 8}, {0.26f, 0.8f, 8}, {0.33f, 0.85f, 7.5f}, {0.33f, 0.85f, 7.8f}}};

std::string nameOf(const People& who) { return std::string(who.who); }

class LimitsTest : public PeopleTest {
 protected:
  // Whoever sees a heavy blow coming has the time to react and to leave.
  void expectWarnings() const {
    for (const auto& [blow, seconds] : heavyBlows_.shortestWarnings()) {
      fmt::print("{} is seen {:.2f} s before it lands\n", blow.view(), seconds);
      EXPECT_GE(seconds, 0.6f) << blow.view();
    }
  }

  void expectWithin(const Limits& limits, const std::string& where) const {
    expectWarnings();
    const auto fights = static_cast<float>(fights_), victories = static_cast<float>(victories_);
    fmt::print("{}: {} of {} fights won, {:.0f} % of his health lost in each\n", where, victories_, fights_,
               healthLost_ / fights * 100);
    EXPECT_GE(victories, limits.victoriesOfTen * fights / 10) << "too hard";
    EXPECT_LE(healthLost_, limits.mostLost * fights) << "too hard";
    EXPECT_LE(victories, limits.mostVictoriesOfTen * fights / 10) << "too easy";
    EXPECT_GE(healthLost_, limits.leastLost * fights) << "too easy";
    EXPECT_LT(looksWithoutEnemies_, 0.3 * looks_) << "too little happens";
  }
};

class EachChapterForPeopleTest : public LimitsTest,
                                 public testing::WithParamInterface<std::tuple<std::string, People>> {};

TEST_P(EachChapterForPeopleTest, IsNeitherTooHardNorTooEasy) {
  const auto& [chapterId, who] = GetParam();
  skill = findSkill(who.who);
  std::vector<std::string> missions;
  for (const Mission& mission : content().TryGetChapterFromId(chapterId)->missions)
    if (mission.bossFightId.empty()) missions.emplace_back(mission.identifier.view());
  for (const std::string& mission : missions)
    ASSERT_NO_FATAL_FAILURE(measure(mission, readNumber("SEEDS", 5)));
  expectWithin(chapterId.ends_with("Easy")     ? who.easy
               : chapterId.ends_with("Medium") ? who.medium
                                               : who.hard,
               fmt::format("{} in {}", who.who, chapterId));
}

class BossesForPeopleTest : public LimitsTest, public testing::WithParamInterface<People> {};

TEST_P(BossesForPeopleTest, AreNeitherTooHardNorTooEasy) {
  skill = findSkill(GetParam().who);
  for (const char* boss : {"Mission_Harbour_05", "Mission_Marsh_05", "Mission_Harbour_Medium_05",
                           "Mission_Marsh_Medium_05", "Mission_Harbour_Hard_05", "Mission_Marsh_Hard_05"})
    ASSERT_NO_FATAL_FAILURE(measure(boss, readNumber("SEEDS", 5)));
  expectWithin(GetParam().bosses, nameOf(GetParam()) + " against bosses");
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
INSTANTIATE_TEST_SUITE_P(, BossesForPeopleTest, testing::ValuesIn(people),
                         [](const auto& info) { return nameOf(info.param); });
INSTANTIATE_TEST_SUITE_P(
    , EachChapterForPeopleTest,
    testing::Combine(testing::Values("Chapter_Harbour_Easy", "Chapter_Marsh_Easy", "Chapter_Harbour_Medium",
                                     "Chapter_Marsh_Medium", "Chapter_Harbour_Hard", "Chapter_Marsh_Hard"),
                     testing::ValuesIn(people)),
    [](const auto& info) { return std::get<0>(info.param) + "_" + nameOf(std::get<1>(info.param)); });

}  // namespace
}  // namespace Tessarin
