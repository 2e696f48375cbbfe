/*
 * Fills the inbox with made-up messages, presses its buttons and compares the events it raises
 * with the expected ones. The fixture writes each event down as a word and the message's title,
 * and takeHeard returns the list, so each check covers what came since the last one. The view asks
 * before it deletes, and the fixture shows that question as a popup. Opening the inbox or deleting
 * a message also selects one, which counts as reading it.
 */
#include "View/Inbox/InboxView.h"

#include "Data/Player/MessageDataController.h"
#include "Data/Popups/InformationPopupTemplate.h"
#include "View/Popups/InformationPopup.h"
#include "View/ScreenTest.h"

namespace Tessarin {
namespace {

class InboxViewTest : public SessionScreenTest {
 protected:
  InboxViewTest() {
    load<InformationPopup>();
    view.OnMessageRead.add(this, [this](const auto& message) { Hear("read", message); });
    view.OnMessageDeleted.add(this, [this](const auto& message) { Hear("deleted", message); });
    view.OnMessageClaimed.add(this, [this](const auto& message) { Hear("claimed", message); });
    view.OnGoToRequested.add(this, [this](const auto& message) { Hear("left for", message); });
    // The view only hands out the popup's template. Without this handler and the popup loaded
    // above, no question would appear and the tests could not press btn_Delete.
    view.OnDeleteRequested.add(this, [this](const Ref<InformationPopupTemplate>& popup) {
      popups->ShowPopup<InformationPopup>(popup->GetPopupData());
    });
  }
  void Hear(const char* what, const InboxView::Message& message) {
    heard.push_back(std::string(what) + " " + std::string(message->GetTitleLocalizationKey()));
  }
  static InboxMessageData Make(std::int64_t received, const char* title) {
    return {.received = received, .message = {title, "The text."}};
  }
  // Puts the messages in place before the view is shown. The one received last comes first and is
  // read at once.
  void Open(const List<InboxMessageData>& messages) {
    session.userData->GetMessageDataController().UpdateData(messages);
    ui->ShowView<InboxView>({});
    finishAnimations();
  }

  InboxView& view = load<InboxView>();
};

TEST_F(InboxViewTest, TheNextMessageTakesThePlaceOfADeletedOne) {
  InboxMessageData picture = Make(3, "First");
  // Only the first message has a picture, so choosing another one must hide the header.
  picture.gameSpecificData = MessageGameSpecificData{.headerImageLink = "Inbox_Daily_Header"};
  Open({picture, Make(2, "Second"), Make(1, "Third")});
  EXPECT_EQ(takeHeard(), Words{"read First"});
  const SceneObject& header = *Ref(view.object().findChild("Header"));
  EXPECT_TRUE(header.activeSelf());

  press("Third");
  EXPECT_EQ(takeHeard(), Words{"read Third"});
  EXPECT_FALSE(header.activeSelf()) << "that was the picture of another message";
  tap(*view.object().findChild("Delete"));
  press("btn_Delete");
  // Third was the last in the list, so no message comes after it, and the one before takes its
  // place and is read.
  EXPECT_EQ(takeHeard(), (Words{"deleted Third", "read Second"}));
  EXPECT_FALSE(showsText("Third"));
}

TEST_F(InboxViewTest, OnlyWhatWasReadGoesWithTheOthers) {
  view.OnReadMessagesDeleted.add(this, [this](const auto& messages) {
    for (const auto& message : messages) Hear("deleted", message);
  });
  List<InboxMessageData> messages;
  for (const auto& [received, title] : {std::pair{3, "First"}, {2, "Second"}, {1, "Third"}}) {
    messages.push_back(Make(received, title));
    messages.back().gameSpecificData = MessageGameSpecificData{.isDeleteable = true};
  }
  Open(messages);
  press("Third");
  // First was read by opening the inbox and Third by the press above; Second is still unread. So
  // the first two go, and only then is Second selected and read.
  press("inbox_delete_read");
  // Drops the events of reading, so that the next check begins with the deletion.
  takeHeard();
  press("btn_Delete");
  EXPECT_EQ(takeHeard(), (Words{"deleted First", "deleted Third", "read Second"}));
  EXPECT_TRUE(showsText("Second"));
}

// A button with a reward must not lead out of the game instead.
TEST_F(InboxViewTest, ARewardIsClaimedBeforeALinkIsFollowed) {
  InboxMessageData gift = Make(2, "Gift");
  // The gift carries both a reward and a link, while the second message has the same link alone.
  // The claim must be reported for the first, and leaving the game only for the second.
  gift.message.claimable = MessageReward{"rewards", {{{"SC", 5, "currency"}}}};
  gift.gameSpecificData = MessageGameSpecificData{.goToData = GoToData{"https://example.com", "", true}};
  InboxMessageData link = Make(1, "Link");
  link.gameSpecificData = gift.gameSpecificData;
  Open({gift, link});
  press("btn_Claim");
  press("Link");
  press("inbox_go");
  EXPECT_EQ(takeHeard(), (Words{"read Gift", "claimed Gift", "read Link", "left for Link"}));
}

TEST_F(InboxViewTest, LettersKeepTheirRoomHoweverManyGiftsAreClaimed) {
  InboxMessageData gift = Make(3, "Gift");
  gift.message.claimable = MessageReward{"rewards", {{{"SC", 5, "currency"}}}};
  InboxMessageData other = gift;
  other.received = 2;
  other.message.title = "Other";
  Open({gift, other, Make(1, "Letter")});
  const Rectangle& letter = Rectangle::of(*view.object().findChild("Letter"));
  // Chooses a message, waits two frames for the layout to settle and returns the height left for
  // the letter.
  const auto roomBeside = [&](const char* message) {
    press(message);
    frames(2);
    return letter.size().y;
  };
  // Both heights are measured before anything is claimed and serve as the standard for the loop
  // below. The reward takes some of the room, so the letter is lower beside it.
  const float withGift = roomBeside("Gift");
  const float alone = roomBeside("Letter");
  EXPECT_GT(alone, withGift);
  for (const char* message : {"Gift", "Other"}) {
    press(message);
    press("btn_Claim");
    // Nothing else answers the claim here, so the test ends the request itself. The room is then
    // measured beside the claimed gift and beside the plain letter, for each gift in turn, so that
    // a small loss on every claim would show too.
    view.CompleteClaimRequest();
    EXPECT_FLOAT_EQ(roomBeside(message), withGift);
    EXPECT_FLOAT_EQ(roomBeside("Letter"), alone);
  }
}

TEST_F(InboxViewTest, NoMessageVanishesWhileThePlayerReads) {
  InboxMessageData brief = Make(1, "Brief");
  brief.expireAt = static_cast<std::int64_t>(SampleSession::kNow) + 30;
  Open({brief});
  EXPECT_TRUE(showsText("Brief"));
  // One frame of 60 seconds carries the message past its end after 30. The new data no longer
  // contains it either, yet it stays on show until InitializeData rebuilds the list.
  Loop::frame(60);
  session.userData->GetMessageDataController().UpdateData({Make(2, "Later")});
  frames(2);
  EXPECT_TRUE(showsText("Brief"));
  view.InitializeData();
  frames(2);
  EXPECT_FALSE(showsText("Brief"));
  EXPECT_TRUE(showsText("Later"));
}

}  // namespace
}  // namespace Tessarin
