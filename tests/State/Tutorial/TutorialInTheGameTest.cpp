#include "State/Tutorial/FTUEController.h"
#include "backend/game/Player.h"
#include "player/RunningGame.h"
#include "support/GameTest.h"
#include "support/Pictures.h"
#include "support/Touches.h"

namespace Tessarin {
namespace {

// The sample game's tutorial, in the language of the parameter.
class TutorialInTheGameTest : public GameTest, public testing::WithParamInterface<const char*> {};

TEST_P(TutorialInTheGameTest, AHintIsReadLineByLineAndNeverComesAgain) {
  Device::facts().language = GetParam();
  launch();
  ASSERT_TRUE(playToTheEnd());
  backend.give(userId(), {{"currency", 30, "DNA_Raptor"}, {"currency", 500, "SC"}});
  relaunch();
  ASSERT_TRUE(waitUntil(&player::RunningGame::hasReachedTheEnd));
  FTUEEvents::SendContextualEvent("queue-contextual");
  EXPECT_FALSE(services().ftueController->IsAnyContextualSequenceReadyToPlay()) << "Sprig's level is too low";

  backend.withPlayer(userId(), [](backend::game::Player& player) {
    player.record.characters.at("Dino_Raptor").data.level = 10;
  });
  relaunch();
  ASSERT_TRUE(waitUntil(&player::RunningGame::hasReachedTheEnd));
  FTUEEvents::SendContextualEvent("queue-contextual");
  FTUEEvents::SendContextualEvent("start-contextual");
  for (const char* line : {"RankUp_1_1", "RankUp_1_2"}) {
    ASSERT_TRUE(waitUntil([&] { return shows(line); }, 5));
    wait(1);
    savePictureIfAsked(format("tutorial/{0}-{1}", line, GetParam()));
    tapAt({20, 20});
  }
  wait(1);
  EXPECT_FALSE(shows("RankUp_1_2"));

  relaunch();
  ASSERT_TRUE(waitUntil(&player::RunningGame::hasReachedTheEnd));
  EXPECT_TRUE(services().ftueController->IsSequenceCompleted("FTUE_RankUp"));
  FTUEEvents::SendContextualEvent("queue-contextual");
  EXPECT_FALSE(services().ftueController->IsAnyContextualSequenceReadyToPlay());
}
INSTANTIATE_TEST_SUITE_P(Languages, TutorialInTheGameTest, testing::Values("en-US", "de-DE"),
                         [](const auto& each) { return std::string(each.param, 2); });

}  // namespace
}  // namespace Tessarin
