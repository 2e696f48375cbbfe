/*
 * Checks how a mission controller resolves a chapter, mission and difficulty by name, and how it
 * then tracks the mission's outcome and shell scene. The lookup tests construct controllers
 * directly, some of them with generated missions that bypass the content. The others define a
 * mission, launch it by name and work on the launched controller, so the definition must come
 * first.
 */
#include "Game/Missions/MissionController.h"

#include "Game/Missions/Interactive/InteractiveObjectsController.h"
#include "GameData/GameContent.h"
#include "engine/scene/Scenes.h"
#include "support/RoomTest.h"

namespace Tessarin {
namespace {

class MissionControllerTest : public RoomTest {
 protected:
  // One chapter with the mission "Raid", which has these members.
  const GameContent& Define(const std::string& members) {
    return definitions->DefineContent(
        R"("BossFights": {"Duel": {}}, "ChapterGroups": {"Story": {"identifier": "Story", "chapters": [
      {"identifier": "One", "missions": [{"identifier": "Raid", )" +
        members + "}]}]}}");
  }
  // The scene file is test/Cave whatever the argument, so another name gives a shell that cannot
  // be loaded. The second location has no scene file, so picking it instead of the first would
  // make the load fail.
  void LaunchIn(const std::string& shell) {
    write("test/Cave.json", R"({"/Cave": {"Shell": {}}})");
    Define(R"("biomeLocations": [{"shellId": ")" + shell + R"("}, {"shellId": "Unused"}])");
    Launch("Raid");
  }
};

TEST_F(MissionControllerTest, ItFindsWhatWasChosen) {
  const GameContent& content = Define(R"("bossFightId": "Duel",
    "difficulties": [{"id": "Easy"}, {"id": "Hard", "enemyPower": 9, "interactiveObjectsArrayId": "Loot"}])");
  const MissionController hard(content, sceneLoader, {"One", "Raid", "Hard"}, {});
  EXPECT_EQ(hard.GetChapterGroup()->identifier, "Story");
  EXPECT_EQ(hard.GetFacts().Difficulty->enemyPower, 9);
  EXPECT_EQ(hard.GetInteractiveObjectsMission(nullptr).InteractiveObjectsArrayId, "Loot");
  EXPECT_EQ(hard.GetInteractiveObjectsMission(nullptr).BossFight, &content.BossFights.at("Duel"));
  // Identifiers are matched with their case: "hard" finds no difficulty, which is tolerated, while
  // an unknown mission or chapter throws.
  EXPECT_FALSE(MissionController(content, sceneLoader, {"One", "Raid", "hard"}, {}).GetDifficulty());

  EXPECT_THROW(MissionController(content, sceneLoader, {"One", "Other", ""}, {}), NotFoundError);
  EXPECT_THROW(MissionController(content, sceneLoader, {"Two", "Raid", ""}, {}), NotFoundError);

  const Mission generated{.identifier = "Raid"};
  for (const char* chapter : {"One", "Two"}) {
    // The content has its own Raid with a boss fight under "One", and no chapter "Two". The
    // generated mission must win in the first case and make the chapter irrelevant in the second.
    const MissionController attempt(content, sceneLoader, {chapter, "Raid", ""}, {}, {{"Raid", &generated}});
    EXPECT_EQ(&attempt.GetMission(), &generated);
    EXPECT_FALSE(attempt.GetBossFight());
  }
}

TEST_F(MissionControllerTest, TheFirstParticularFactionCounts) {
  const auto faction = [](int mask, const char* type = "Include") {
    return Tag{.tagSetType = "FactionsTags", .maskType = type, .mask = mask};
  };
  // A mask of 0 or -1 yields to a particular faction in a later entry, as -1 does to 4. Within one
  // entry the 4 behind a -1 is not reached, so that case stays -1. An Exclude tag contributes
  // nothing.
  const std::pair<std::vector<List<Tag>>, int> cases[] = {{{}, 0},
                                                          {{{faction(0)}, {faction(8)}}, 8},
                                                          {{{faction(8)}, {faction(16)}}, 8},
                                                          {{{faction(-1)}, {faction(4)}}, 4},
                                                          {{{faction(-1), faction(4)}, {}}, -1},
                                                          {{{faction(4, "Exclude")}}, 0}};
  for (const auto& [entries, expected] : cases) {
    Mission raid;
    for (const List<Tag>& tags : entries) raid.tagObjectives.push_back({.missionTags = tags});
    const MissionController attempt({}, sceneLoader, {"", "Raid", ""}, {}, {{"Raid", &raid}});
    EXPECT_EQ(static_cast<int>(attempt.GetMissionFaction()), expected);
  }
}

TEST_F(MissionControllerTest, AnAbandonedMissionIsNeverWon) {
  LaunchIn("test/Cave");
  EXPECT_EQ(mission->GetProgressionState(), MissionProgressionState::InProgress);
  mission->FinishMission(true);
  EXPECT_EQ(mission->GetProgressionState(), MissionProgressionState::Succeeded);
  mission->FinishMission(false);
  EXPECT_EQ(mission->GetProgressionState(), MissionProgressionState::Failed);
  // A finished mission may still change from success to failure, but abandoning it is final, so
  // the success that follows is ignored.
  mission->AbandonMission();
  mission->FinishMission(true);
  EXPECT_EQ(mission->GetProgressionState(), MissionProgressionState::Abandoned);
}

TEST_F(MissionControllerTest, TheShellIsTheActiveSceneUntilItIsUnloaded) {
  LaunchIn("test/Cave");
  Await(mission->LoadShellAsync());
  EXPECT_EQ(Scenes::active().name(), "Cave");
  const Ref<Shell> shell = &collections->Shells.GetShell();

  Await(mission->UnloadShellAsync());
  frames();
  EXPECT_FALSE(shell);
  EXPECT_FALSE(mission->GetShellLoadRequest());
  EXPECT_THROW(collections->Shells.GetShell(), NotFoundError);
}

TEST_F(MissionControllerTest, AShellThatIsStillLoadingDoesNotStayBehind) {
  LaunchIn("test/Cave");
  // Not awaited, so that the unload arrives while the load is under way. The extra frames leave
  // time for a late shell to appear.
  const Task<> load = mission->LoadShellAsync();
  Await(mission->UnloadShellAsync());
  frames(5);
  EXPECT_FALSE(Scenes::find<Shell>());
}

TEST_F(MissionControllerTest, AFailedShellLeavesNothingToUnload) {
  LaunchIn("test/Nowhere");
  try {
    Await(mission->LoadShellAsync());
    ADD_FAILURE();
  } catch (const Error& error) {
    EXPECT_NE(std::string(error.what()).find("test/Nowhere"), std::string::npos) << error.what();
  }
  ReleaseRoom();
  EXPECT_FALSE(mission->GetShellLoadRequest());
}

TEST_F(MissionControllerTest, AMissionWithoutALocationHasNoShell) {
  Define(R"("biomeLocations": [])");
  Launch("Raid");
  // An empty location list is not an error: both tasks are complete on return, and no request is
  // made.
  EXPECT_TRUE(mission->LoadShellAsync().done());
  EXPECT_FALSE(mission->GetShellLoadRequest());
  EXPECT_TRUE(mission->UnloadShellAsync().done());
}

}  // namespace
}  // namespace Tessarin
