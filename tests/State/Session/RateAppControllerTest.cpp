/*
 * Checks when the player is asked for a review, by counting how often the phone's prompt was
 * launched. An ordinary try needs a victory, a certain mission in the player's history and the end
 * of a cooldown, while a bypassing try is held back only by a yearly limit.
 */
#include "State/Session/RateAppController.h"

#include "Core/VantorGameDefinitionDataController.h"
#include "Data/Player/UserDataController.h"
#include "GameData/GameContent.h"
#include "engine/services/Phone.h"
#include "engine/services/ReviewPrompt.h"
#include "support/SessionTest.h"

namespace Tessarin {
namespace {

class RateAppControllerTest : public SessionTest {
 protected:
  // How often the shop has been asked until now.
  int askAndCount(bool bypassesRequirements = false) {
    // The result is a running total, so a try that is turned down returns the same number as the
    // one before.
    controller().TryToTriggerRateAppFlow(bypassesRequirements);
    wait(1);
    return phone<ReviewPrompt>().timesLaunched;
  }
  void passDays(int days) { passTime(days * 86'400.0); }
  static RateAppController& controller() { return *services().rateAppController; }

  // Takes the id from the game's constants and hands in the completed mission as a server
  // response, the way real progress arrives.
  static void winRequiredMission() {
    const Text& id = services()
                         .gameDefinitionDataController->GetGameContent()
                         .GetGameConstants()
                         .rateAppRequiredClearedMissionId;
    MissionHistorySplinteredState won{.objectId = id};
    won.data.missionHistories["0"].difficultyHistories = {{.difficultyCompleted = true}};
    services().userDataController->GetServerDataDispatcher().ProcessServerResponse(
        {.updatedData = {.missionHistories = {won}}});
  }
};

TEST_F(RateAppControllerTest, AsksAfterAVictoryAndThenNotUntilTheCooldownIsOver) {
  EXPECT_EQ(askAndCount(), 0);
  controller().HandleMissionCleared();
  EXPECT_EQ(askAndCount(), 0) << "not this early in the story";
  winRequiredMission();
  EXPECT_EQ(askAndCount(), 1);

  // 12 days are too few, but 12 + 2 = 14 are enough.
  passDays(12);
  EXPECT_EQ(askAndCount(), 1);
  passDays(2);
  EXPECT_EQ(askAndCount(), 2);
}

TEST_F(RateAppControllerTest, ThreeTimesAYearAreEnough) {
  // No mission is won and no time passes between these tries; the fourth meets the limit.
  for (int times = 1; times <= 3; ++times) EXPECT_EQ(askAndCount(true), times);
  EXPECT_EQ(askAndCount(true), 3);
  passDays(366);
  EXPECT_EQ(askAndCount(true), 4);
}

}  // namespace
}  // namespace Tessarin
