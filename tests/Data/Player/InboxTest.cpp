/*
 * Drives the player's inbox through server updates, deletions and a refresh request. Messages are
 * known by the time they were received, so an update with a known time changes that message and
 * any other adds one. The tests follow their order, how many are new, what survives a partial
 * update and which time stamp the next refresh asks from.
 */
#include "Data/Player/MessageDataController.h"
#include "Data/Rules/InboxUtils.h"
#include "support/PlayerDataTest.h"

namespace Tessarin {
namespace {

class InboxTest : public PlayerDataTest {
 protected:
  MessageDataController& inbox = userData->GetMessageDataController();
};

TEST_F(InboxTest, TheLatestMessageComesFirst) {
  Update(R"("messages": [{"received": 2}, {"received": 1}])");
  // Message 1 is sent again and must not appear twice; message 3 has to move ahead of the older
  // ones.
  Update(R"("messages": [{"received": 1, "flag": "READ"}, {"received": 3}])");
  EXPECT_EQ(inbox.GetMessageUniqueIdentifiers(), (std::vector<std::int64_t>{3, 2, 1}));
}

TEST_F(InboxTest, AMessageIsNewUntilItIsReadOrDisappears) {
  // An unknown flag counts as new, so messages 1 and 3 make two. The offset hides message 3 early,
  // 1000 - 100 = 900 seconds from now, and at exactly 900 it is already hidden.
  Update(R"("messages": [{"received": 1, "flag": "unheard of"}, {"received": 2, "flag": "READ"},
      {"received": 3, "flag": "NEW", "expireAt": NOW+1000, "gameSpecificData": {"visibilityOffsetDuration": 100}}])");
  const auto expiring = inbox.GetAllMessages().at(0);
  EXPECT_EQ(inbox.GetNewMessageCount(), 2);
  EXPECT_NEAR(expiring->GetSecondsUntilVisibilityExpiration(userData->GetTime()), 900, 0.5);
  EXPECT_TRUE(expiring->ShouldBeDisplayed(kNow + 899));
  EXPECT_FALSE(expiring->ShouldBeDisplayed(kNow + 900));
  Wait(901);
  // The passing of time alone does not recount; this call does, and it drops the message that has
  // just disappeared.
  inbox.UpdateNewMessageCountAndNotification();
  EXPECT_EQ(inbox.GetNewMessageCount(), 1);

  // Message 9 is unknown and is passed over, so only the removed message 1 is listed as updated.
  // Message 3 stays in the list although it is no longer displayed.
  Delete(R"("messages": [{"received": 1, "flag": "ARCHIVED"}, {"received": 9}])");
  EXPECT_EQ(inbox.GetNewMessageCount(), 0);
  EXPECT_EQ(inbox.GetMessageUniqueIdentifiers(), (std::vector<std::int64_t>{3, 2}));
  ASSERT_EQ(inbox.GetLastUpdatedMessages().size(), 1);
  EXPECT_EQ(inbox.GetLastUpdatedMessages()[0]->Status, InboxMessage::StatusFlag::Archived);
}

TEST_F(InboxTest, AnUpdateKeepsTheTargetAndTheRewardThatItLacks) {
  Update(
      R"("messages": [{"received": 1, "message": {"body": "long", "claimable": {"data": [{"id": "SC", "amount": 5}]}},
      "gameSpecificData": {"goToData": {"location": "Shop"}, "messagePreview": "short", "localizationParameters": ["key", 1500, 2.5, true]}}])");
  const auto message = inbox.GetAllMessages().at(0);
  texts->texts["key"] = "Text";
  // Texts are looked up as localization keys, whole numbers get thousands separators, fractions
  // two decimals, and a boolean stays as it is.
  EXPECT_EQ(message->GetLocalizedParameters(*texts), (List<Json>{"Text", "1,500", "2.50", true}));
  EXPECT_EQ(message->GetSummaryLocalizationKey(), "short");

  Update(R"("messages": [{"received": 1, "message": {"body": "long"}, "gameSpecificData": {}}])");
  EXPECT_EQ(inbox.GetAllMessages().size(), 1);
  // The object fetched before the update shows the new state, so messages are updated in place.
  // Target and reward are kept, but the preview is not, and the summary falls back to the body.
  EXPECT_EQ(message->GetGoToData()->location, "Shop");
  EXPECT_EQ(AmountsOf(message->GetReward()->data), "SC 5");
  EXPECT_EQ(message->GetSummaryLocalizationKey(), "long");
}

TEST_F(InboxTest, ARefreshAsksForWhatIsNewerThanTheLatestThatIsNotArchived) {
  AnswerWith(
      "/inbox/getAllMessages",
      R"({"updatedData": {"messages": [{"received": 17}, {"received": 42, "flag": "Archived"}, {"received": 30}]}})");
  // The first request comes from an empty inbox and asks from 0. Its answer brings 17, 30 and an
  // archived 42, so the second asks from 30.
  for (const char* filter : {R"({"messageFilterTimestamp":0})", R"({"messageFilterTimestamp":30})"}) {
    resultOf(InboxUtils::UpdateMessagesAsync(backendCore.get(), userData.get()));
    EXPECT_EQ(server.requests().back().body, filter);
  }
}

}  // namespace
}  // namespace Tessarin
