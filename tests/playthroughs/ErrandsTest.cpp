#include "Errands.h"
#include "backend/game/Deed.h"
#include "backend/game/Missions.h"
#include "backend/game/Player.h"

namespace Tessarin {
namespace {

// Each errand by itself, for somebody who has got as far as it needs.
class ErrandsTest : public Errands {
 protected:
  void SetUp() override {
    launch();
    ASSERT_TRUE(playToTheEnd());
    backend.withPlayer(userId(), [](backend::game::Player& player) {
      for (const char* mission : {"Mission_Harbour_01", "Mission_Harbour_02", "Mission_Harbour_03"}) {
        backend::game::markAsWon(player, mission);
        backend::game::report(player, {"missionFinished", {{"missionState", "Successful"}}});
      }
      for (auto& [id, character] : player.record.characters) character.data.level = 6;
    });
    ASSERT_TRUE(comeBackLater(0));
  }
};

TEST_F(ErrandsTest, TheShop) {
  ASSERT_NO_FATAL_FAILURE(takeTheFreeOffer());
  ASSERT_NO_FATAL_FAILURE(buy("Offer_Coins"));
  ASSERT_NO_FATAL_FAILURE(buy("Offer_Amber"));
  ASSERT_NO_FATAL_FAILURE(openACrate());
  ASSERT_NO_FATAL_FAILURE(buy("Offer_Opening_Years"));
  ASSERT_NO_FATAL_FAILURE(openACrate());
  ASSERT_NO_FATAL_FAILURE(earnAtTheOfferWall());
  ASSERT_NO_FATAL_FAILURE(joinTheClub());
  expectWhatTheBackendKnows();
}

TEST_F(ErrandsTest, Gifts) {
  ASSERT_NO_FATAL_FAILURE(claimTheDaysGifts());
  ASSERT_NO_FATAL_FAILURE(claimTheTasks());
  ASSERT_NO_FATAL_FAILURE(claimTheAchievements());
  ASSERT_NO_FATAL_FAILURE(claimTheMessages());
  ASSERT_NO_FATAL_FAILURE(claimACode());
  ASSERT_NO_FATAL_FAILURE(readTheNews());
  expectWhatTheBackendKnows();
}

TEST_F(ErrandsTest, TheSettings) {
  ASSERT_NO_FATAL_FAILURE(changeTheSettings());
  ASSERT_NO_FATAL_FAILURE(changeHisName());
}

TEST_F(ErrandsTest, ASquad) {
  ASSERT_NO_FATAL_FAILURE(sendASquad());
  expectWhatTheBackendKnows();
}

TEST_F(ErrandsTest, TheStorm) {
  ASSERT_NO_FATAL_FAILURE(playTheStorm());
  ASSERT_NO_FATAL_FAILURE(claimThePrizeOfTheStorm());
  expectWhatTheBackendKnows();
}

}  // namespace
}  // namespace Tessarin
